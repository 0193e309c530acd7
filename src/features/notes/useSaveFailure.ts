import { codeOf } from '@/data/connection/failure';
import { useTranslation } from '@/i18n';
import { useAppAlert } from '@/ui/feedback';
import { NoRecord } from './store/saving';

/** Returns a function that tells the user why a note could not be saved. */
export function useSaveFailure() {
  const { t } = useTranslation();
  const alert = useAppAlert();
  return (error: unknown) => {
    const failed = t('blankNote.errors.autoSaveFailed');
    if (codeOf(error) === 'LINKED_RESOURCE_LIMIT')
      alert(t('taskLinks.limit.title'), t('taskLinks.limit.note'));
    else alert(failed, error instanceof NoRecord ? failed : error);
  };
}
