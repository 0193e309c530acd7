import { formatDeviceDateTime } from '@/data/device-time';
import { localeTag, useTranslation } from '@/i18n';
import { useAppAlert } from '@/ui/feedback';

/** Says that the account is being deleted, and until when signing in cancels that. */
export function useDeletionNotice(): (purgeAfter: string | undefined) => void {
  const { t, i18n } = useTranslation();
  const showAlert = useAppAlert();
  return (purgeAfter) => {
    const date = formatDeviceDateTime(purgeAfter, localeTag(i18n.language));
    showAlert(t('accountDeletion.doneTitle'), t('accountDeletion.doneMessage', { date }), [
      { text: t('profile.actions.ok') },
    ]);
  };
}
