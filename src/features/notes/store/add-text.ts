import type { Id } from '@/data/records';
import { plainLines } from '../html/plain-lines';
import { EMPTY_BODY } from '../rules/content';
import { noteStore, showNote } from './open-notes';

/**
 * Appends text to an existing note. Rejects if the note can't be loaded or edited. Once the text is in the
 * note, a failed save is passed to `report` instead.
 */
export async function addTextToNote(
  noteId: Id,
  text: string,
  report: (error: unknown) => void,
): Promise<void> {
  const store = noteStore({ id: noteId, origin: { fallbackTitle: '' } }, report);
  const leave = showNote(store);
  try {
    await store.load();
    const { content, mayEdit } = store.get();
    if (!mayEdit) throw new Error();
    const body = content.richContent === EMPTY_BODY ? '' : content.richContent;
    store.edit({ richContent: body + plainLines(text) });
  } finally {
    leave();
  }
  await store.settled();
}
