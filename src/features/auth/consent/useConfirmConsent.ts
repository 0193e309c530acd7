import { useState } from 'react';
import { api, type LegalConsent } from '@/data/api';
import { codeOf } from '@/data/connection/failure';
import { useTranslation } from '@/i18n';

/** Sends the consent that the boxes report. */
export function useConfirmConsent(onConfirmed: () => void) {
  const { t, i18n } = useTranslation();
  const [consent, setConsent] = useState<LegalConsent | null>(null);
  const [generation, setGeneration] = useState(0);
  const [isSaving, setIsSaving] = useState(false);
  const [error, setError] = useState('');

  const confirm = async () => {
    if (!consent || isSaving) return;
    setIsSaving(true);
    setError('');
    try {
      await api.acceptLegalConsent(consent, i18n.language.slice(0, 2));
      onConfirmed();
    } catch (failure) {
      const isOutdated = codeOf(failure) === 'LEGAL_VERSION_OUTDATED';
      // A new `key` for the boxes: they start without ticks, and load the new versions.
      if (isOutdated) setGeneration(generation + 1);
      setError(t(isOutdated ? 'legal.consent.outdated' : 'legal.consent.saveError'));
    }
    setIsSaving(false);
  };

  return { consent, setConsent, generation, isSaving, error, confirm };
}
