import { useState } from 'react';
import { type TextKey, useTranslation } from '@/i18n';
import { useAppToast } from '@/ui/feedback';

export type ExportAction = 'copy' | 'share' | 'preview' | 'link';

/** What the user does with an export, one thing at a time. Failures show a toast. */
export function useExportActions() {
  const { t } = useTranslation();
  const showToast = useAppToast();
  const [busy, setBusy] = useState<ExportAction | null>(null);

  function fail(error: unknown) {
    console.warn('Dışarı paylaşım işlemi başarısız:', error);
    showToast(t('exportShare.actionFailed'), error, { icon: 'alert-circle', duration: 4000 });
  }

  /** If `action` is null, the buttons stay enabled while the work runs. */
  async function run(action: ExportAction | null, work: () => Promise<unknown>, done?: TextKey) {
    if (action) setBusy(action);
    try {
      await work();
      if (done) showToast(t(done));
    } catch (error) {
      fail(error);
    }
    if (action) setBusy(null);
  }

  return { busy, run };
}

export type ExportActions = ReturnType<typeof useExportActions>;
