import { useTranslation } from '@/i18n';
import { userErrorMessage } from '@/ui/feedback';
import { LoadFailure as Failure } from '@/ui/widgets';

export function LoadFailure({ failure, onRetry }: { failure: unknown; onRetry: () => void }) {
  const { t } = useTranslation();
  return <Failure text={userErrorMessage(failure)} retryLabel={t('chatBubble.retry')} onRetry={onRetry} />;
}
