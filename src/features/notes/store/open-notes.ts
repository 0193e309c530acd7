import { watchComingBack } from '@/data/connection/coming-back';
import { serverIdOf } from '@/data/offline';
import type { Id } from '@/data/records';
import { perSignIn } from '@/data/session';
import { watchAppState } from '@/platform/app-state';
import { after } from '@/platform/clock';
import { createNoteStore, type NoteSource, type NoteStore } from './note-store';

/**
 * The editor's page may deliver the last letters this late. Until then a note that is opened again gets the
 * same store: typing in another one would overwrite them.
 */
const LATE_LETTERS_MS = 3000;

type OpenNote = {
  store: NoteStore;
  /** How many screens show it. */
  users: number;
  /** How many show it, or were left so recently that they may still deliver letters. */
  sources: number;
};

/** The notes of each sign-in that are shown, were left only just now, or still have something to save. */
const notesNow = perSignIn(() => new Set<OpenNote>());

function storesOf(id: Id | null): NoteStore[] {
  const isSame = (known: Id | null) => known !== null && id !== null && serverIdOf(known) === serverIdOf(id);
  return [...notesNow()].map(({ store }) => store).filter((store) => isSame(store.get().id));
}

/** The one store of a note, however many screens show it. Notes opened from the trash have their own. */
export function noteStore(source: NoteSource, report: (error: unknown) => void): NoteStore {
  const { id, isTrash } = source;
  const open = isTrash ? undefined : storesOf(id)[0];
  if (open) return open;
  const store = createNoteStore(source, report);
  if (!isTrash) notesNow().add({ store, users: 0, sources: 0 });
  return store;
}

/**
 * Call when a screen shows the note. Returns a function to call when the screen is left: it saves what isn't
 * saved yet, as leaving the app does. Failed saves are tried again whenever the app or the connection comes back.
 */
export function showNote(store: NoteStore): () => void {
  const notes = notesNow();
  const open = [...notes].find((each) => each.store === store) ?? { store, users: 0, sources: 0 };
  if (!store.isTrash) notes.add(open);
  open.users += 1;
  open.sources += 1;
  store.setLeft(false);
  const save = () => {
    // After another sign-in, a save could be sent in somebody else's name.
    if (notes === notesNow()) void store.retry().then(forget);
  };
  const stops = [
    store.watchQueue(),
    watchComingBack(save),
    watchAppState((state) => state === 'background' && save()),
  ];

  let isInUse = true;
  async function forget() {
    await store.settled();
    if (isInUse || store.hasWork()) return;
    for (const stop of stops) stop();
    if (open.sources === 0) notes.delete(open);
  }
  return () => {
    open.users -= 1;
    if (open.users === 0) store.setLeft(true);
    after(LATE_LETTERS_MS, () => {
      isInUse = false;
      open.sources -= 1;
      void forget();
    });
  };
}
