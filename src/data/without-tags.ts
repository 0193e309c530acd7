/** An HTML text with `by` in place of each tag. */
export function withoutTags(html: string, by = ' '): string {
  // Only up to the last ">": a search for an end that never comes would start anew at each "<".
  const end = html.lastIndexOf('>') + 1;
  return html.slice(0, end).replace(/<[^>]*>/g, by) + html.slice(end);
}
