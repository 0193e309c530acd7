import { useEffect, useState } from 'react';
import { api, type LegalDocuments } from '@/data/api';
import { useTranslation } from '@/i18n';

/** The current documents in the app's language. What is shown stays until its successor is there. */
export function useLegalDocuments() {
  const { i18n } = useTranslation();
  const locale = i18n.language.slice(0, 2);
  const [set, setSet] = useState<LegalDocuments | null>(null);
  const [hasFailed, setHasFailed] = useState(false);
  const [attempt, setAttempt] = useState(0);

  // biome-ignore lint/correctness/useExhaustiveDependencies: each attempt asks anew.
  useEffect(() => {
    let isOutdated = false;
    api.getLegalDocuments(locale).then(
      (documents) => {
        if (isOutdated) return;
        setSet(documents);
        setHasFailed(false);
      },
      () => !isOutdated && setHasFailed(true),
    );
    return () => {
      isOutdated = true;
    };
  }, [locale, attempt]);

  const retry = () => {
    setHasFailed(false);
    setSet(null);
    setAttempt(attempt + 1);
  };
  return { set, hasFailed, retry };
}
