/*
 * Reduces HTML to readable words: tags go first, then references are decoded, and white space is
 * collapsed last.
 */
import { withoutTags } from '../../../../data/without-tags.ts';

/**
 * The order matters: `&amp;` comes before `&lt;`, so `&amp;lt;` ends as `<`.
 */
const NAMED: [RegExp, string][] = [
  [/&nbsp;/gi, ' '],
  [/&amp;/gi, '&'],
  [/&lt;/gi, '<'],
  [/&gt;/gi, '>'],
  [/&quot;/gi, '"'],
  [/&#39;/gi, "'"],
];

const LAST_CODE_POINT = 0x10ffff;

/**
 * `String.fromCodePoint` throws above the limit, so such a reference stays as text.
 */
const character = (reference: string, digits: string) =>
  Number(digits) <= LAST_CODE_POINT ? String.fromCodePoint(Number(digits)) : reference;

export const collapse = (text: unknown): string =>
  String(text ?? '')
    .replace(/\s+/g, ' ')
    .trim();

/** The words of an HTML text, on one line. */
export function plainText(html: unknown): string {
  const text = withoutTags(String(html ?? ''));
  const decoded = NAMED.reduce((rest, [pattern, sign]) => rest.replace(pattern, sign), text);
  return collapse(decoded.replace(/&#(\d+);/g, character));
}
