import { useTranslation } from '@/i18n';
import { userErrorMessage } from '@/ui/feedback';
import { useAppTheme } from '@/ui/theme';
import { LoadFailure as Failure } from '@/ui/widgets';

type Props = {
  /** Why it failed. `text` is shown if this is missing or says nothing to the user. */
  error?: unknown;
  text?: string;
  onRetry: () => void;
};

export function LoadFailure({ error, text, onRetry }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  return (
    <Failure
      icon="alert-circle-outline"
      iconColor={colors.danger}
      text={userErrorMessage(error, text ?? t('exportShare.actionFailed'))}
      retryLabel={t('exportShare.retry')}
      onRetry={onRetry}
    />
  );
}
