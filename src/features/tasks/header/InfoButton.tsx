import { Pressable } from 'react-native';
import { useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import { HEADER_ICON_SIZE, useAppTheme } from '@/ui/theme';
import { hapticFeedback } from '@/ui/widgets';
import { useTaskScreen } from '../TaskScreenContext';
import { useTaskScreenStyles } from '../useTaskScreenStyles';

export function InfoButton() {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const styles = useTaskScreenStyles();
  const { screen } = useTaskScreen();
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={t('tasksPage.accessibility.openProjectInfo')}
      hitSlop={4}
      onPress={() => {
        hapticFeedback.light();
        screen.set({ projectInfoOpen: true });
      }}
      style={styles.headerButton}
    >
      <Ionicons name="information-circle-outline" size={HEADER_ICON_SIZE + 1} color={colors.text} />
    </Pressable>
  );
}
