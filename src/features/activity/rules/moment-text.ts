/** For example "Jan 5, 2026, 14:05"; "" for what is no time. */
export function momentText(time: string | null | undefined, locale: string): string {
  const date = time ? new Date(time) : null;
  if (!date || Number.isNaN(date.getTime())) return '';
  return date.toLocaleString(locale, {
    day: 'numeric',
    month: 'short',
    year: 'numeric',
    hour: '2-digit',
    minute: '2-digit',
  });
}
