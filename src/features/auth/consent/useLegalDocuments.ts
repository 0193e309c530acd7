import { useState } from 'react';
import { api } from '@/data/api';
import { useTranslation } from '@/i18n';
import { useLoad } from '@/ui/hooks/useLoad';

/**
 * The current documents in the app's language. If the language changes, the old ones stay until the new ones
 * are there.
 */
export function useLegalDocuments() {
  const { i18n } = useTranslation();
  const locale = i18n.language.slice(0, 2);
  const [attempt, setAttempt] = useState(0);
  const { data, error } = useLoad(() => api.getLegalDocuments(locale), {
    of: String(attempt),
    again: locale,
  });
  return { set: data ?? null, hasFailed: error !== undefined, retry: () => setAttempt(attempt + 1) };
}
