import { useTranslation } from '@/i18n';
import { LoadFailure as Failure } from '@/ui/widgets';

export function LoadFailure({ onRetry }: { onRetry: () => void }) {
  const { t } = useTranslation();
  return (
    <Failure
      text={t('checklistDetail.errors.loadFailed')}
      retryLabel={t('checklistItem.retry')}
      onRetry={onRetry}
    />
  );
}
