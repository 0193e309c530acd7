import en from '@/i18n/dictionaries/en/exportShare.json';

/** The English texts of exports, without the app's own language set-up. */
export function t(key: string, values: Record<string, unknown> = {}): string {
  const names = key.split('.').slice(1);
  const found = names.reduce<unknown>((group, name) => (group as Record<string, unknown>)?.[name], en);
  if (typeof found !== 'string') return String(values.defaultValue ?? key);
  return found.replace(/\{\{(\w+)\}\}/g, (_, name) => String(values[name]));
}
