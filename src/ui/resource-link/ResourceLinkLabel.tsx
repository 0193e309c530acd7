import { useRouter } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { Pressable, StyleSheet, Text } from 'react-native';
import { Ionicons } from '@/ui/icons';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import { linkText, type ResourceLinkTarget } from './link-label';

type Props = Omit<ResourceLinkTarget, 'returnToTasks'> & { returnToTasks?: boolean };

/** Leads from a note or checklist to the project or task that it belongs to. */
export function ResourceLinkLabel({
  projectId,
  taskId,
  projectName,
  taskTitle,
  returnToTasks = false,
}: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const router = useRouter();
  if (!projectId || !projectName) return null;

  const label = linkText({ projectName, taskTitle });
  const open = () => {
    if (returnToTasks && router.canGoBack()) return router.back();
    const focus = taskId ? { focus: String(taskId) } : {};
    router.push({ pathname: '/tasks/[id]', params: { id: String(projectId), ...focus } });
  };
  return (
    <Pressable
      accessibilityRole="link"
      accessibilityLabel={t('taskLinks.accessibility.openParent', { label })}
      // Not upwards: the title above it would lose its lower edge.
      hitSlop={{ bottom: 6, left: 6, right: 6 }}
      onPress={open}
      style={styles.link}
    >
      <Ionicons name={taskId ? 'git-commit-outline' : 'folder-outline'} size={12} color={colors.primary} />
      <Text numberOfLines={1} style={[styles.label, { color: colors.primary }]}>
        {label}
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  link: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    gap: spacing.xs,
    maxWidth: '100%',
    paddingHorizontal: 6,
  },
  label: { flexShrink: 1, fontFamily: fonts.semibold, fontSize: 11, lineHeight: 15 },
});
