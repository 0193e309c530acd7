import { currentSession, type Session } from '@/data/session';
import { createState, type State } from '@/data/state';
import { createUnsent } from '@/data/unsent';
import type { ChatAttachment, ChatImage } from '../delivery/pending-comment';

/** What is being written. */
export type Draft = { text: string; images: readonly ChatImage[]; document: ChatAttachment | null };

export const NO_DRAFT: Draft = { text: '', images: [], document: null };

export const isEmpty = ({ text, images, document }: Draft): boolean =>
  text.trim() === '' && images.length === 0 && document === null;

const unsentTexts = createUnsent<string>('message');

/** One user's drafts, one for each place. They outlast their screen; the texts survive a restart too. */
function createDrafts() {
  const drafts = new Map<string, State<Draft>>();
  const texts = unsentTexts();
  const keep = (place: string, text: string) => (text ? texts.set(place, text) : texts.delete(place));

  return {
    /** Await this before the first call of `of`. */
    ready: texts.ready,

    /** The draft for this place. Without one, a new draft begins with `text`. */
    of(place: string, text = ''): State<Draft> {
      const known = drafts.get(place);
      if (known) return known;
      const draft = createState({ ...NO_DRAFT, text: texts.get(place) ?? text });
      draft.subscribe(() => keep(place, draft.get().text));
      drafts.set(place, draft);
      return draft;
    },

    forget(place: string): void {
      drafts.delete(place);
      texts.delete(place);
    },
  };
}

export type Drafts = ReturnType<typeof createDrafts>;

let latest: { session: Session; drafts: Drafts } | null = null;

/** The drafts of whoever is signed in now. */
export function currentDrafts(): Drafts {
  const session = currentSession();
  if (latest?.session !== session) latest = { session, drafts: createDrafts() };
  return latest.drafts;
}
