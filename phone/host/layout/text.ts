import { fileURLToPath } from 'node:url';
import type { DrawnView } from '../screen.ts';
import { type Font, readFont } from './font.ts';

type Props = DrawnView['props'];
type Letter = { text: string; width: number };
export type Written = { letters: Letter[]; lineHeight: number; padding: number };

const packages = new URL('../../../node_modules/', import.meta.url);
const icons = '@expo/vector-icons/build/vendor/react-native-vector-icons/Fonts/Ionicons.ttf';
const fonts = new Map<string, Font>();

/** The font of a face such as `Inter_400Regular`. The phone's own font is about as wide as that. */
function fontOf(face: unknown): Font {
  const name = /^((Inter|Outfit)_|ionicons)/.test(String(face)) ? String(face) : 'Inter_400Regular';
  const [family = '', style] = name.split('_');
  const path = style ? `@expo-google-fonts/${family.toLowerCase()}/${style}/${name}.ttf` : icons;
  const font = fonts.get(name) ?? readFont(fileURLToPath(new URL(path, packages)));
  fonts.set(name, font);
  return font;
}

/** Three pixels make a point. Android rounds letters up to whole pixels. */
const onPixel = (points: number) => Math.ceil(points * 3 - 0.001) / 3;

/** By how much Android enlarges this text, if the person wants letters of this scale. */
function growthOf({ allowFontScaling, maxFontSizeMultiplier: most }: Props, scale: number): number {
  if (allowFontScaling === false) return 1;
  return typeof most === 'number' && most >= 1 ? Math.min(scale, most) : scale;
}

/** All letters of a text and of those within, as Android measures them. */
export function lettersOf(view: DrawnView, scale: number, around: Props = {}): Written {
  const own = Object.entries(view.props).filter(([, value]) => value != null);
  const style: Props = { ...around, ...Object.fromEntries(own) };
  const growth = growthOf(style, scale);
  const size = onPixel(Number(style.fontSize ?? 14) * growth);
  const font = fontOf(style.fontFamily);
  const isPadded = !style.lineHeight && style.includeFontPadding !== false;
  const written: Written = {
    letters: [],
    lineHeight: onPixel(Number(style.lineHeight ?? 0) * growth) || (font.ascent + font.descent) * size,
    padding: isPadded ? Math.max(0, font.top + font.bottom - font.ascent - font.descent) * size : 0,
  };
  const spacing = Number(style.letterSpacing ?? 0) * growth;
  const text = view.kind === 'RCTRawText' ? String(view.props.text) : '';
  for (const letter of style.textTransform === 'uppercase' ? text.toUpperCase() : text) {
    const isSeen = !/\n|\p{Cf}|\p{M}/u.test(letter);
    written.letters.push({ text: letter, width: isSeen ? font.widthOf(letter) * size + spacing : 0 });
  }
  for (const child of view.children) {
    const isText = child.kind.endsWith('Text');
    const inner = isText ? lettersOf(child, scale, style) : null;
    written.letters.push(...(inner?.letters ?? [{ text: '-', width: Number(child.props.width ?? 0) }]));
    written.lineHeight = Math.max(written.lineHeight, inner?.lineHeight ?? 0);
    written.padding = Math.max(written.padding, inner?.padding ?? 0);
  }
  return written;
}

const isSpace = ({ text }: Letter) => /\s/.test(text);
const widthOf = (letters: readonly Letter[]) => letters.reduce((sum, { width }) => sum + width, 0);
const shownWidth = (word: readonly Letter[]) =>
  widthOf(word.slice(0, word.findLastIndex((letter) => !isSpace(letter)) + 1));

/** The words, each with the spaces behind it. A line may also end after a hyphen. */
function wordsOf(letters: readonly Letter[]): Letter[][] {
  const words: Letter[][] = [[]];
  for (const [place, letter] of letters.entries()) {
    const before = letters[place - 1];
    const mayBreak = before && (isSpace(before) || /[-–—]/.test(before.text)) && !isSpace(letter);
    if (mayBreak || before?.text === '\n') words.push([]);
    words.at(-1)!.push(letter);
  }
  return words;
}

export const longestWord = ({ letters }: Written) => Math.max(...wordsOf(letters).map(shownWidth));

/** How many lines a text takes in this room. */
export function countLines({ letters }: Written, room: number): number {
  let [lines, taken] = [1, 0];
  const add = (part: readonly Letter[]) => {
    if (taken > 0 && taken + shownWidth(part) > room + 0.01) [lines, taken] = [lines + 1, 0];
    taken += widthOf(part);
  };
  for (const word of wordsOf(letters)) {
    // A word that is longer than a line goes on in the next one.
    if (shownWidth(word) > room + 0.01) for (const letter of word) add([letter]);
    else add(word);
    if (word.at(-1)?.text === '\n') [lines, taken] = [lines + 1, 0];
  }
  return lines;
}

/** The width of the longest line where only the text itself breaks lines. */
export function wholeWidth({ letters }: Written): number {
  const lines: Letter[][] = [[]];
  for (const letter of letters) {
    if (letter.text === '\n') lines.push([]);
    else lines.at(-1)!.push(letter);
  }
  return onPixel(Math.max(...lines.map(shownWidth)));
}

/** The size that a view's text takes if there is so much room. */
export function measureText(view: DrawnView, room: number, scale: number) {
  const { numberOfLines, adjustsFontSizeToFit } = view.props;
  const written = lettersOf(view, scale);
  const most = Number(numberOfLines) || Number.POSITIVE_INFINITY;
  let size = 1;
  while (adjustsFontSizeToFit && size > 0.3 && countLines(written, room / size) > most) size -= 0.02;
  const lines = Math.min(most, countLines(written, room / size));
  return {
    width: Math.min(wholeWidth(written) * size, room),
    height: onPixel((written.lineHeight * lines + written.padding) * size),
  };
}
