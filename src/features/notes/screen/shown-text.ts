import { createState, type State } from '@/data/state';
import { savedText, withNewPictures } from '../editor/new-pictures';
import type { NewPictures } from '../page/messages';
import type { NoteStore } from '../store/note-store';

type ShownText = {
  /** The text as the editor last showed it, if it has pictures that aren't stored yet. */
  text: string;
  pictures: NewPictures;
};

/** What is shown of each open note. It outlives the screen, since pictures may be stored only later. */
const all = new WeakMap<NoteStore, State<ShownText>>();

export function shownTextOf(store: NoteStore): State<ShownText> {
  const known = all.get(store) ?? createState<ShownText>({ text: '', pictures: {} });
  all.set(store, known);
  return known;
}

/** Call with each text of the editor. */
export function takeText(store: NoteStore, text: string, textNumber: number): void {
  const state = shownTextOf(store);
  state.set({ text: text.includes(' src="pasted:') ? text : '' });
  store.editText(savedText(text, state.get().pictures), textNumber);
}

export const textWith = (saved: string, { text, pictures }: ShownText): string =>
  text ? withNewPictures(saved, text, pictures) : saved;

/** Tells what has become of a picture. Its photo takes its place in the text, whether or not an editor shows that. */
export function settle(store: NoteStore, source: string, photo: string | null): void {
  const state = shownTextOf(store);
  const text = textWith(store.get().content.richContent, state.get());
  state.set(({ pictures }) => ({ pictures: { ...pictures, [source]: photo } }));
  if (photo && text.includes(`"${source}"`)) store.editText(savedText(text, state.get().pictures));
}
