// Inline tags can stand within a word, so they are removed without a gap.
const WITHIN_LINES = new Set('a b code del em i mark s span strike strong sub sup u'.split(' '));

/** The text of an HTML string, with `by` in place of each tag that separates words. */
export function withoutTags(html: string, by = ' '): string {
  // Only up to the last ">": behind it, each "<" would start another search to the end of the text.
  const end = html.lastIndexOf('>') + 1;
  const text = html
    .slice(0, end)
    .replace(/<\/?([^\s/>]*)[^>]*>/g, (_, name: string) => (WITHIN_LINES.has(name.toLowerCase()) ? '' : by));
  return text + html.slice(end);
}
