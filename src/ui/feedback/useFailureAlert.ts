import { useTranslation } from '@/i18n';
import { useAppAlert } from './AppAlertProvider';

/** Returns a function that alerts the user to a failure. `otherwise` is for errors without a message. */
export function useFailureAlert() {
  const { t } = useTranslation();
  const showAlert = useAppAlert();
  return (title: string, error: unknown, otherwise = t('tasksPage.errors.tryAgain')) => {
    const hasWords = error instanceof Error && error.message !== '';
    showAlert(title, hasWords ? error : otherwise);
  };
}
