// They stand within a word as well: what they part belongs together.
const WITHIN_LINES = new Set('a b code del em i mark s span strike strong sub sup u'.split(' '));

/** An HTML text with `by` in place of each tag that parts words. */
export function withoutTags(html: string, by = ' '): string {
  // Only up to the last ">": a search for an end that never comes would start anew at each "<".
  const end = html.lastIndexOf('>') + 1;
  const text = html
    .slice(0, end)
    .replace(/<\/?([^\s/>]*)[^>]*>/g, (_, name: string) => (WITHIN_LINES.has(name.toLowerCase()) ? '' : by));
  return text + html.slice(end);
}
