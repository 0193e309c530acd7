import type { Id } from '@/data/records';
import { plainLines } from '../html/plain-lines';
import { EMPTY_BODY } from '../rules/content';
import { noteStore, showNote } from './open-notes';

/**
 * Adds what somebody has typed to the end of a note that was there already. Fails where that isn't possible. Then the
 * note has it, and `report` tells of a save that failed.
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
