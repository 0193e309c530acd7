/** "5 March 2026" as the language writes it, or null for what is no date. */
export function longDate(value: string | null | undefined, locale: string): string | null {
  const date = new Date(value || Number.NaN);
  if (Number.isNaN(date.getTime())) return null;
  return date.toLocaleDateString(locale, { day: 'numeric', month: 'long', year: 'numeric' });
}
