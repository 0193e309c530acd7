import { perSignIn } from '@/data/session';
import { createState, type State } from '@/data/state';
import { createUnsent } from '@/data/unsent';
import { type Attached, createDraftFiles } from './draft-files';

export type Draft = Attached & { text: string };

export const NO_DRAFT: Draft = { text: '', images: [], document: null };

export const isEmpty = ({ text, images, document }: Draft): boolean =>
  text.trim() === '' && images.length === 0 && document === null;

const unsentTexts = createUnsent<string>('message');

/**
 * One user's drafts, one for each place: a thread, or a message that is being edited. They survive their
 * screen and a restart.
 */
function createDrafts() {
  const drafts = new Map<string, State<Draft>>();
  const texts = unsentTexts();
  const files = createDraftFiles();

  /** The draft for this place. Without one, a new draft begins with these. */
  function of(place: string, text = '', attached: Attached = NO_DRAFT): State<Draft> {
    const known = drafts.get(place);
    if (known) return known;
    const draft = createState({ ...attached, text: texts.get(place) ?? text });
    let { images, document } = draft.get();
    draft.subscribe(() => {
      const now = draft.get();
      if (now.text) texts.set(place, now.text);
      else texts.delete(place);
      // Not with each letter.
      if (now.images === images && now.document === document) return;
      ({ images, document } = now);
      files.keep(place, { images, document });
    });
    drafts.set(place, draft);
    return draft;
  }

  return {
    of,

    /** Reads what was left at this place. Await this before the first call of `of`. */
    async open(place: string): Promise<true> {
      await texts.ready;
      if (!drafts.has(place)) of(place, '', await files.read(place));
      return true;
    },

    forget(place: string): void {
      drafts.delete(place);
      texts.delete(place);
    },
  };
}

export type Drafts = ReturnType<typeof createDrafts>;

/** The drafts of whoever is signed in now. */
export const currentDrafts = perSignIn(createDrafts);
