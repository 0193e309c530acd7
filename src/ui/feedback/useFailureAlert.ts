import { useTranslation } from '@/i18n';
import { useAppAlert } from './AppAlertProvider';

/** Says that something has failed, and why; an error without words of its own gets others. */
export function useFailureAlert() {
  const { t } = useTranslation();
  const showAlert = useAppAlert();
  return (title: string, error: unknown, otherwise = t('tasksPage.errors.tryAgain')) => {
    const hasWords = error instanceof Error && error.message !== '';
    showAlert(title, hasWords ? error : otherwise);
  };
}
