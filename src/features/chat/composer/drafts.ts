import { currentSession, type Session } from '@/data/session';
import { createState, type State } from '@/data/state';
import type { ChatAttachment, ChatImage } from '../delivery/pending-comment';

/** What is being written. */
export type Draft = { text: string; images: readonly ChatImage[]; document: ChatAttachment | null };

export const NO_DRAFT: Draft = { text: '', images: [], document: null };

export const isEmpty = ({ text, images, document }: Draft): boolean =>
  text.trim() === '' && images.length === 0 && document === null;

let session: Session | null = null;
let drafts = new Map<string, State<Draft>>();

/** What the user has begun to write somewhere. It waits while they search, edit or look elsewhere. */
export function draftOf(place: string, text = ''): State<Draft> {
  if (session !== currentSession()) {
    session = currentSession();
    drafts = new Map();
  }
  const draft = drafts.get(place) ?? createState({ ...NO_DRAFT, text });
  drafts.set(place, draft);
  return draft;
}

export const forgetDraft = (place: string): void => void drafts.delete(place);
