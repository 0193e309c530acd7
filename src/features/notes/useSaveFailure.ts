import { codeOf } from '@/data/connection/failure';
import { useTranslation } from '@/i18n';
import { useAppAlert } from '@/ui/feedback';
import { BecameOwnNote, NoRecord } from './store/saving';

/** Returns a function that tells the user why a note could not be saved, or not where it was. */
export function useSaveFailure() {
  const { t } = useTranslation();
  const alert = useAppAlert();
  return (error: unknown) => {
    const failed = t('blankNote.errors.autoSaveFailed');
    if (codeOf(error) === 'LINKED_RESOURCE_LIMIT')
      alert(t('taskLinks.limit.title'), t('taskLinks.limit.note'));
    else if (error instanceof BecameOwnNote)
      alert(t('blankNote.becameOwn.title'), t('blankNote.becameOwn.message'));
    else alert(failed, error instanceof NoRecord ? failed : error);
  };
}
