import { watchComingBack } from '@/data/connection/coming-back';
import { serverIdOf } from '@/data/offline';
import { currentSession } from '@/data/session';
import { after } from '@/platform/clock';
import { LATE_MESSAGES_MS } from '@/platform/web-page/late-messages';
import { createNoteStore, type NoteSource, type NoteStore } from './note-store';

type OpenNote = { store: NoteStore; users: number };

/** The notes of each sign-in that are shown somewhere, or that still have something to save. */
const openNotes = new WeakMap<object, Set<OpenNote>>();

function notesNow(): Set<OpenNote> {
  const { signIn } = currentSession();
  const notes = openNotes.get(signIn) ?? new Set<OpenNote>();
  openNotes.set(signIn, notes);
  return notes;
}

/** The one store of a note, however many screens show it. One from the trash stands for itself. */
export function noteStore(source: NoteSource, report: (error: unknown) => void): NoteStore {
  const { id, isTrash } = source;
  const isSame = ({ store }: OpenNote) => {
    const known = store.get().id;
    return known !== null && id !== null && serverIdOf(known) === serverIdOf(id);
  };
  const open = isTrash ? undefined : [...notesNow()].find(isSame);
  if (open) return open.store;
  const store = createNoteStore(source, report);
  if (!isTrash) notesNow().add({ store, users: 0 });
  return store;
}

/**
 * Shows a note on a screen. Returns a function that leaves it: then whatever isn't saved yet is. What can't be saved
 * is tried again whenever the app or the connection comes back.
 */
export function showNote(store: NoteStore): () => void {
  const notes = notesNow();
  const open = [...notes].find((each) => each.store === store) ?? { store, users: 0 };
  if (!store.isTrash) notes.add(open);
  open.users += 1;
  store.setLeft(false);
  const stopChoices = store.watchChoices();
  const stopComingBack = watchComingBack(() => {
    // Nobody else who signs in may save it.
    if (notes === notesNow()) void store.retry().then(forget);
  });

  let isShown = true;
  function forget() {
    if (isShown || store.hasWork()) return;
    stopComingBack();
    if (open.users === 0) notes.delete(open);
  }
  return () => {
    isShown = false;
    stopChoices();
    open.users -= 1;
    if (open.users === 0) store.setLeft(true);
    // The last letters may still be on their way from the editor's page.
    const isOver = store.get().phase !== 'ready';
    after(isOver ? 0 : LATE_MESSAGES_MS, () => void store.settled().then(forget));
  };
}
