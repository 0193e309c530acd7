const NAMED: [RegExp, string][] = [
  [/&nbsp;/gi, ' '],
  [/&amp;/gi, '&'],
  [/&lt;/gi, '<'],
  [/&gt;/gi, '>'],
  [/&quot;/gi, '"'],
  [/&#39;/gi, "'"],
];

const LAST_CODE_POINT = 0x10ffff;

const character = (reference: string, digits: string) =>
  Number(digits) <= LAST_CODE_POINT ? String.fromCodePoint(Number(digits)) : reference;

export const collapse = (text: unknown): string =>
  String(text ?? '')
    .replace(/\s+/g, ' ')
    .trim();

function withoutTags(html: string): string {
  // Only up to the last ">": a search for an end that never comes would start anew at each "<".
  const end = html.lastIndexOf('>') + 1;
  return html.slice(0, end).replace(/<[^>]*>/g, ' ') + html.slice(end);
}

/** The words of an HTML text, on one line. */
export function plainText(html: unknown): string {
  const text = withoutTags(String(html ?? ''));
  const decoded = NAMED.reduce((rest, [pattern, sign]) => rest.replace(pattern, sign), text);
  return collapse(decoded.replace(/&#(\d+);/g, character));
}
