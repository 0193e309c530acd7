const PLAIN: Record<string, string> = { ş: 's', ğ: 'g', ü: 'u', ö: 'o', ç: 'c' };

/** For search that ignores letter case and Turkish marks. Keeps the length, so that positions still match. */
export const fold = (text: string): string =>
  text
    .replace(/[İIı]/g, 'i')
    .toLowerCase()
    .replace(/[şğüöç]/g, (letter) => PLAIN[letter]!);

export type Run = { text: string; isMarked: boolean };

/** Splits a text into runs that match the query and runs that don't. */
export function markedRuns(text: string, query: string): Run[] {
  const wanted = fold(query.trim());
  if (!wanted) return [{ text, isMarked: false }];
  const folded = fold(text);
  const runs: Run[] = [];
  let at = 0;
  for (let match = folded.indexOf(wanted); match >= 0; match = folded.indexOf(wanted, at)) {
    if (match > at) runs.push({ text: text.slice(at, match), isMarked: false });
    at = match + wanted.length;
    runs.push({ text: text.slice(match, at), isMarked: true });
  }
  if (at < text.length) runs.push({ text: text.slice(at), isMarked: false });
  return runs;
}
