import { readFileSync } from 'node:fs';

/** Sizes in parts of the letter size. */
export type Font = {
  /** From the baseline up and down. */
  ascent: number;
  descent: number;
  /** The same for the tallest letters: Android leaves room for them above the first line and below the last. */
  top: number;
  bottom: number;
  widthOf: (letter: string) => number;
};

/** What the font doesn't have comes from the phone's own, such as emoji. Two letters make a flag. */
const foreignWidth = (letter: string) => (/\p{RI}/u.test(letter) ? 0.6 : 1.2);

/** Reads a TrueType file. */
export function readFont(path: string): Font {
  const file = readFileSync(path);
  const short = (at: number) => file.readInt16BE(at);
  const count = (at: number) => file.readUInt16BE(at);
  const places = new Map<string, number>();
  for (let at = 12; at < 12 + 16 * count(4); at += 16)
    places.set(file.toString('latin1', at, at + 4), file.readUInt32BE(at + 8));
  const table = (name: string) => places.get(name)!;
  const em = count(table('head') + 18);
  const lastWidth = count(table('hhea') + 34) - 1;
  const widths = new Map<string, number>();

  /** The letters lie in ranges: of their ends, starts, shifts to the glyphs, and ways to lists of glyphs. */
  const readLetters = (at: number) => {
    const size = count(at + 6);
    for (let end = at + 14; end < at + 14 + size; end += 2) {
      const [start, shift, way] = [end + size + 2, end + 2 * size + 2, end + 3 * size + 2];
      for (let letter = count(start); letter <= count(end) && letter < 0xffff; letter += 1) {
        const listed = count(way) ? count(way + count(way) + 2 * (letter - count(start))) : letter;
        const glyph = listed && (listed + count(shift)) & 0xffff;
        const width = count(table('hmtx') + 4 * Math.min(glyph, lastWidth)) / em;
        if (glyph) widths.set(String.fromCharCode(letter), width);
      }
    }
  };
  const maps = table('cmap');
  for (let at = maps + 4; at < maps + 4 + 8 * count(maps + 2); at += 8) {
    const map = maps + file.readUInt32BE(at + 4);
    if (count(map) === 4) readLetters(map);
  }
  return {
    ascent: short(table('hhea') + 4) / em,
    descent: -short(table('hhea') + 6) / em,
    top: short(table('head') + 42) / em,
    bottom: -short(table('head') + 38) / em,
    widthOf: (letter) => widths.get(letter) ?? foreignWidth(letter),
  };
}
