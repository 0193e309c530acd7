import { createState, type State } from '@/data/state';
import { savedText, withNewPictures } from '../editor/new-pictures';
import type { NewPictures } from '../page/messages';
import type { NoteStore } from '../store/note-store';

type ShownText = {
  /** The text as the editor last showed it, if it has pictures that aren't stored yet, or `base` is given. */
  text: string;
  pictures: NewPictures;
  /** The note's text, as long as `text` differs from it only in new pictures and their empty lines. */
  base?: string;
};

/** What is shown of each open note. It outlives the screen, since pictures may be stored only later. */
const all = new WeakMap<NoteStore, State<ShownText>>();

export function shownTextOf(store: NoteStore): State<ShownText> {
  const known = all.get(store) ?? createState<ShownText>({ text: '', pictures: {} });
  all.set(store, known);
  return known;
}

const hasNewPicture = (text: string) => text.includes(' src="pasted:');
const withoutEmptyLines = (text: string) => text.replaceAll('<p></p>', '');

/** Call with each text of the editor. Until a new picture is a photo, it alone changes nothing: that may fail. */
export function takeText(store: NoteStore, text: string, textNumber: number): void {
  const state = shownTextOf(store);
  const { text: before, pictures } = state.get();
  const { richContent } = store.get().content;
  const next = savedText(text, pictures);
  const isSame =
    [before, text].some(hasNewPicture) && withoutEmptyLines(next) === withoutEmptyLines(richContent);
  state.set({ text: isSame || hasNewPicture(text) ? text : '', base: isSame ? richContent : undefined });
  if (!isSame) store.editText(next, textNumber);
}

export const textWith = (saved: string, { text, pictures, base }: ShownText): string =>
  text && saved !== base ? withNewPictures(saved, text, pictures) : text || saved;

/** Tells what has become of a picture. Its photo takes its place in the text, whether or not an editor shows that. */
export function settle(store: NoteStore, source: string, photo: string | null): void {
  const state = shownTextOf(store);
  const text = textWith(store.get().content.richContent, state.get());
  state.set(({ pictures }) => ({ pictures: { ...pictures, [source]: photo } }));
  if (photo && text.includes(`"${source}"`)) store.editText(savedText(text, state.get().pictures));
}
