/*
 * Shows the view's `failure` as a message, with a general text to fall back on, and a retry button
 * that starts `data.load()`.
 */
import { useTranslation } from '@/i18n';
import { userErrorMessage } from '@/ui/feedback';
import { LoadFailure as Failure } from '@/ui/widgets';
import { useProject, useTaskScreen } from '../TaskScreenContext';

/** Says why the project can't be shown, and tries again. */
export function LoadFailure() {
  const { t } = useTranslation();
  const { data } = useTaskScreen();
  const failure = useProject((view) => view.failure);
  return (
    <Failure
      text={userErrorMessage(failure, t('tasksPage.errors.tryAgain'))}
      retryLabel={t('activity.retry')}
      onRetry={() => void data.load()}
    />
  );
}
