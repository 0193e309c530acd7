import { useRouter } from 'expo-router';
import { Pressable, Text, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import { HEADER_ICON_SIZE, useAppTheme } from '@/ui/theme';
import { hapticFeedback } from '@/ui/widgets';
import { useProject, useTaskScreen } from '../TaskScreenContext';
import { countText, isAwaitingReview } from '../task-card/menu-entries';
import { useTaskScreenStyles } from '../useTaskScreenStyles';

/** Leads reviewers to the project's administration, and counts what waits for them. */
export function AdminButton() {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const styles = useTaskScreenStyles();
  const router = useRouter();
  const { projectId } = useTaskScreen();
  const name = useProject(({ project }) => project?.name ?? '');
  const count = useProject(({ index }) => index.tasks.filter(isAwaitingReview).length);
  const label = t('projectAdmin.open');
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={count > 0 ? `${label}, ${t('projectAdmin.pendingBadge', { count })}` : label}
      hitSlop={4}
      onPress={() => {
        hapticFeedback.light();
        router.push({ pathname: '/project-admin/[id]', params: { id: projectId, name } });
      }}
      style={styles.headerButton}
    >
      <Ionicons name="shield-checkmark-outline" size={HEADER_ICON_SIZE} color={colors.text} />
      {count > 0 && (
        <View style={styles.headerBadge}>
          <Text style={styles.headerBadgeText}>{countText(count)}</Text>
        </View>
      )}
    </Pressable>
  );
}
