/*
 * Lists the documents as rows and shows the chosen one in a modal, with one request serving both.
 */
import { useState } from 'react';
import { api } from '@/data/api';
import { ConsentDocumentModal } from '@/features/auth';
import { useTranslation } from '@/i18n';
import { useLoad } from '@/ui/hooks/useLoad';
import { LinkRow } from '../parts/LinkRow';

const DOCUMENTS = [
  ['terms', 'document-text-outline'],
  ['privacy', 'shield-checkmark-outline'],
] as const;

/** The legal documents in force. Both are loaded when the first one is opened. */
export function LegalDocuments() {
  const { t, i18n } = useTranslation();
  const [open, setOpen] = useState<'terms' | 'privacy' | null>(null);
  // Stays true once set: closing the modal clears only `open`, so the loaded documents remain for
  // the next opening.
  const [isWanted, setIsWanted] = useState(false);
  // "tr-TR" becomes "tr"; an empty language becomes "en".
  const locale = i18n.language.slice(0, 2) || 'en';
  const { data, error, isLoading, reload } = useLoad(() => api.getLegalDocuments(locale), {
    of: locale,
    when: isWanted,
  });
  // The first opening starts the load through `isWanted`. A later one loads again only if there is
  // no data and no load is running, as after a failure.
  const show = (key: 'terms' | 'privacy') => {
    setOpen(key);
    if (!isWanted) setIsWanted(true);
    else if (!data && !isLoading) void reload();
  };
  return (
    <>
      {DOCUMENTS.map(([key, icon]) => (
        <LinkRow key={key} icon={icon} title={t(`legal.${key}`)} onPress={() => show(key)} />
      ))}
      {open && (
        <ConsentDocumentModal
          contained
          title={t(`legal.${open}`)}
          document={data?.documents[open]}
          loading={isLoading}
          error={error === undefined ? '' : t('legal.consent.loadError')}
          onRetry={() => void reload()}
          onClose={() => setOpen(null)}
        />
      )}
    </>
  );
}
