const SIGNS: Record<string, string> = {
  '&': '&amp;',
  '<': '&lt;',
  '>': '&gt;',
  '"': '&quot;',
  "'": '&#039;',
};

/** Text as HTML, in content and in attributes alike. */
export const escapeHtml = (text: string): string => text.replace(/[&<>"']/g, (sign) => SIGNS[sign]!);

/** Escapes a plain line of a note. There, apostrophes stay as they are. */
export const escapeLine = (text: string): string => text.replace(/[&<>"]/g, (sign) => SIGNS[sign]!);
