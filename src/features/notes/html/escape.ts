const SIGNS: Record<string, string> = {
  '&': '&amp;',
  '<': '&lt;',
  '>': '&gt;',
  '"': '&quot;',
  "'": '&#039;',
};

/** Text as HTML, in content and in attributes alike. */
export const escapeHtml = (text: string): string => text.replace(/[&<>"']/g, (sign) => SIGNS[sign]!);

/** The same, with apostrophes as they are: what a note's plain lines are written with. */
export const escapeLine = (text: string): string => text.replace(/[&<>"]/g, (sign) => SIGNS[sign]!);
