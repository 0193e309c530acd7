import { createTurns } from '@/data/concurrency/in-turn';
import { currentSession, type Session } from '@/data/session';
import { createState, type State } from '@/data/state';
import { after } from '@/platform/clock';
import type { ChatAttachment, ChatImage } from '../delivery/pending-comment';
import { readTexts, storeTexts, type Texts } from './stored-texts';

/** What is being written. */
export type Draft = { text: string; images: readonly ChatImage[]; document: ChatAttachment | null };

export const NO_DRAFT: Draft = { text: '', images: [], document: null };

export const isEmpty = ({ text, images, document }: Draft): boolean =>
  text.trim() === '' && images.length === 0 && document === null;

// Not each letter by itself. What was sent lies in the outbox by then.
const STORED_AFTER_MS = 400;

/** What one user has begun to write somewhere. It waits while they look elsewhere, its text also for the next start. */
function createDrafts(session: Session) {
  const drafts = new Map<string, State<Draft>>();
  const inTurn = createTurns();
  let userId = '';
  let texts: Texts = {};
  let isStoring = false;

  async function load(): Promise<true> {
    try {
      userId = await session.userId();
      texts = await readTexts(userId);
    } catch (error) {
      console.error('Mesaj taslakları okunamadı:', error);
    }
    return true;
  }

  function store(): void {
    isStoring = false;
    if (!userId) return;
    void inTurn(() => storeTexts(userId, texts)).catch((error) =>
      console.error('Mesaj taslağı saklanamadı:', error),
    );
  }

  function keep(place: string, text: string): void {
    if ((texts[place] ?? '') === text) return;
    const { [place]: _old, ...others } = texts;
    texts = text ? { ...others, [place]: text } : others;
    if (!isStoring) after(STORED_AFTER_MS, store);
    isStoring = true;
  }

  return {
    /** To be waited for before the first draft is asked for. */
    ready: load(),

    /** `text` is what a new draft begins with. */
    of(place: string, text = ''): State<Draft> {
      const known = drafts.get(place);
      if (known) return known;
      const draft = createState({ ...NO_DRAFT, text: texts[place] ?? text });
      draft.subscribe(() => keep(place, draft.get().text));
      drafts.set(place, draft);
      return draft;
    },

    forget(place: string): void {
      drafts.delete(place);
      keep(place, '');
    },
  };
}

export type Drafts = ReturnType<typeof createDrafts>;

let latest: { session: Session; drafts: Drafts } | null = null;

/** Those of whoever is signed in now. */
export function currentDrafts(): Drafts {
  const session = currentSession();
  if (latest?.session !== session) latest = { session, drafts: createDrafts(session) };
  return latest.drafts;
}
