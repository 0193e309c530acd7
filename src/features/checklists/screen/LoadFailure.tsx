import { useTranslation } from '@/i18n';
import { userErrorMessage } from '@/ui/feedback';
import { LoadFailure as Failure } from '@/ui/widgets';

type Props = {
  /** The server's answer to somebody who may not see the checklist. */
  refusal?: unknown;
  onRetry: () => void;
};

export function LoadFailure({ refusal, onRetry }: Props) {
  const { t } = useTranslation();
  return (
    <Failure
      icon={refusal ? 'lock-closed-outline' : undefined}
      text={userErrorMessage(refusal, t('checklistDetail.errors.loadFailed'))}
      retryLabel={t('checklistItem.retry')}
      onRetry={onRetry}
    />
  );
}
