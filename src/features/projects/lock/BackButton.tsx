import { Pressable, StyleSheet } from 'react-native';
import { useTranslation } from '@/i18n';
import { useLeaveScreen } from '@/shell/useLeaveScreen';
import { Ionicons } from '@/ui/icons';
import { useAppTheme } from '@/ui/theme';

export function BackButton() {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={t('projectLock.back')}
      hitSlop={8}
      onPress={useLeaveScreen()}
      style={styles.button}
    >
      <Ionicons name="chevron-back" size={24} color={colors.text} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: { width: 44, height: 44, marginLeft: 6, alignItems: 'center', justifyContent: 'center' },
});
