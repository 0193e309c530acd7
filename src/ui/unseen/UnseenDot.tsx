import { useTranslation } from 'react-i18next';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { useAppTheme } from '@/ui/theme';

type Props = { visible?: boolean; size?: number; style?: StyleProp<ViewStyle> };

/** Marks what others have changed since the user last looked. */
export function UnseenDot({ visible = true, size = 8, style }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  if (!visible) return null;
  const dot = { width: size, height: size, borderRadius: size / 2, marginRight: 6 };
  return (
    <View
      accessible
      accessibilityLabel={t('common.unseenChanges')}
      style={[dot, { backgroundColor: colors.primary }, style]}
    />
  );
}
