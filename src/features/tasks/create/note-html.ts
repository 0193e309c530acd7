const ESCAPES: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;' };

/** A draft's plain text as the content of a note: one paragraph for each line. */
export const noteDraftHtml = (text: string): string =>
  text
    .split('\n')
    .map((line) => `<p>${line.replace(/[&<>"]/g, (sign) => ESCAPES[sign]!)}</p>`)
    .join('');
