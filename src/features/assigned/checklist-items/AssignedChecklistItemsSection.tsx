import { useRouter } from 'expo-router';
import { StyleSheet, Text, View } from 'react-native';
import { referenceId } from '@/data/identity';
import type { Id } from '@/data/records';
import { checklistItemRoute } from '@/features/checklists';
import { useTranslation } from '@/i18n';
import { useIsInShutProject } from '@/ui/project-lock';
import { fonts, radius, spacing, useAppTheme } from '@/ui/theme';
import { hapticFeedback } from '@/ui/widgets';
import { AssignedItemRow } from './AssignedItemRow';
import { useMyChecklistItems } from './useMyChecklistItems';

type Props = {
  /** Leaves out what lies in other workspaces. */
  workspaceId?: Id;
  /** A change reads the items anew. */
  refreshKey?: number;
};

/** The items given to the user, wherever their checklists lie. Without any there is nothing to see. */
export function AssignedChecklistItemsSection({ workspaceId, refreshKey = 0 }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const router = useRouter();
  const isShutAway = useIsInShutProject();
  const entries = useMyChecklistItems(refreshKey).filter(
    ({ checklist, project }) =>
      !isShutAway({ projectId: project }) &&
      (!workspaceId || referenceId(checklist.workspaceId) === String(workspaceId)),
  );
  if (entries.length === 0) return null;
  return (
    <View style={[styles.section, { backgroundColor: colors.surface, borderColor: colors.border }]}>
      <Text accessibilityRole="header" style={[styles.title, { color: colors.text }]}>
        {t('checklistItem.assignedTitle', { count: entries.length })}
      </Text>
      {entries.map((entry) => (
        <AssignedItemRow
          key={`${entry.checklist._id}:${entry.item._id}`}
          entry={entry}
          onPress={() => {
            hapticFeedback.light();
            router.push(checklistItemRoute(entry.checklist._id, entry.item._id));
          }}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  section: {
    marginBottom: spacing.lg,
    paddingTop: spacing.md,
    borderWidth: StyleSheet.hairlineWidth,
    borderRadius: radius.lg,
    overflow: 'hidden',
  },
  title: {
    marginBottom: spacing.xs,
    paddingHorizontal: spacing.md,
    fontFamily: fonts.bold,
    fontSize: 14,
    lineHeight: 19,
  },
});
