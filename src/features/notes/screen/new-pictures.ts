import { createState, type State } from '@/data/state';
import { IMAGE } from '../html/parse';
import { haveSameWords } from '../html/same-words';
import { changesBetween, placeAfter } from '../page/changes';
import type { NewPictures } from '../page/messages';
import type { NoteStore } from '../store/note-store';

const EMPTY_LINE = '<p></p>';

const sourceOf = (image: string) => / src="(pasted:\d+)"/.exec(image)?.[1];

/** The text as it is saved: with the photos that have come of new pictures, and without the other new pictures. */
export const savedText = (shown: string, pictures: NewPictures): string =>
  shown.replace(IMAGE, (image) => {
    const source = sourceOf(image);
    const photo = source && pictures[source];
    return photo ? image.replace(source, photo) : source ? '' : image;
  });

/** Behind the line that goes on at this place, or the place itself if none does: a picture needs a line of its own. */
function betweenLines(html: string, place: number): number {
  const tags = /<(\/?)(?:p|h\d|pre)\b[^>]*>/g;
  tags.lastIndex = place;
  return tags.exec(html)?.[1] ? tags.lastIndex : place;
}

/** A saved text, with the pictures that aren't stored yet where they are in the text that the editor has shown. */
export function withNewPictures(saved: string, shown: string, pictures: NewPictures): string {
  const before = savedText(shown, pictures);
  if (before === saved) return shown;
  const changes = changesBetween(before, saved);
  let html = saved;
  for (const { 0: image, index } of [...shown.matchAll(IMAGE)].reverse()) {
    const source = sourceOf(image);
    if (!source || pictures[source] || pictures[source] === null) continue;
    const place = placeAfter(changes, savedText(shown.slice(0, index), pictures).length);
    const end = betweenLines(saved, place);
    // The caret may be in the empty line below.
    const isAbove = shown.startsWith(EMPTY_LINE, index + image.length) && !saved.startsWith(EMPTY_LINE, end);
    html = html.slice(0, end) + image + (isAbove ? EMPTY_LINE : '') + html.slice(end);
  }
  return html;
}

type ShownText = {
  /** The text as the editor last showed it, if it has pictures that aren't stored yet, or `sameAs` is given. */
  text: string;
  pictures: NewPictures;
  /** The note's text, as long as `text` differs from it only in new pictures and their empty lines. */
  sameAs?: string;
  /** The new pictures that the editor has shown so far. The others are still on their way to its page. */
  known: string;
};

/** What is shown of each open note. It outlives the screen, since pictures may be stored only later. */
const all = new WeakMap<NoteStore, State<ShownText>>();

export function shownTextOf(store: NoteStore): State<ShownText> {
  const known = all.get(store) ?? createState<ShownText>({ text: '', pictures: {}, known: '' });
  all.set(store, known);
  return known;
}

const newPicturesIn = (text: string) => (text.match(/ src="pasted:\d+"/g) ?? []).join('');

const linesIn = (text: string) => text.replaceAll(EMPTY_LINE, '').split(/<\/(?:p|h\d|pre)>/).length;

export const textWith = (saved: string, { text, pictures, sameAs }: ShownText): string =>
  text && saved !== sameAs ? withNewPictures(saved, text, pictures) : text || saved;

/** Call with each text of the editor. Until a new picture is a photo, it alone changes nothing: that may fail. */
export function takeText(store: NoteStore, text: string, textNumber: number): void {
  const state = shownTextOf(store);
  const { text: shown, pictures, known } = state.get();
  const { richContent } = store.get().content;
  const next = savedText(text, pictures);
  const isOther = newPicturesIn(text) !== newPicturesIn(shown);
  // Of a note that was written in a task, the editor makes other HTML.
  const isJoined = linesIn(text) < linesIn(shown);
  const isSame = isOther && !isJoined && haveSameWords(next, richContent);
  state.set({
    text: isSame || newPicturesIn(text) ? text : '',
    sameAs: isSame ? richContent : undefined,
    known: isOther ? known + newPicturesIn(text) : known,
  });
  if (!isSame) store.editText(next, textNumber);
}

/** Tells what has become of a picture. Its photo takes its place in the text, whether or not an editor shows that. */
export function setPhoto(store: NoteStore, source: string, photo: string | null): void {
  const state = shownTextOf(store);
  const text = textWith(store.get().content.richContent, state.get());
  state.set(({ pictures }) => ({ pictures: { ...pictures, [source]: photo } }));
  // The phone may have ended the editor's page, and the note may be left before that is back.
  const isNews = !state.get().known.includes(`"${source}"`);
  const whole = isNews ? `${text}<img src="${source}">${EMPTY_LINE}` : text;
  if (photo && whole.includes(`"${source}"`)) store.editText(savedText(whole, state.get().pictures));
}
