import { useTranslation } from '@/i18n';
import { useLeaveScreen } from '@/shell/useLeaveScreen';
import { HeaderButton } from '@/ui/widgets/HeaderButton';

export function BackButton() {
  const { t } = useTranslation();
  return (
    <HeaderButton
      icon="chevron-back"
      label={t('projectLock.back')}
      size={44}
      iconSize={24}
      hitSlop={8}
      style={{ marginLeft: 6 }}
      onPress={useLeaveScreen()}
    />
  );
}
