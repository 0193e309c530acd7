import { escapeLine } from './escape';

/** Plain text as a note's HTML: each line is a paragraph of its own. */
export const plainLines = (text: string): string =>
  text
    .split('\n')
    .map((line) => `<p>${escapeLine(line)}</p>`)
    .join('');
