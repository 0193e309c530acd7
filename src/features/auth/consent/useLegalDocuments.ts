import { useState } from 'react';
import { api } from '@/data/api';
import { useTranslation } from '@/i18n';
import { useLoad } from '@/ui/hooks/useLoad';

/** The current documents in the app's language. The shown ones stay until the next ones are loaded. */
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
