import { useRouter } from 'expo-router';
import { StyleSheet, Text, View } from 'react-native';
import type { AssignedChecklistItemEntry } from '@/data/api';
import { checklistItemRoute } from '@/features/checklists';
import { useTranslation } from '@/i18n';
import { fonts, radius, spacing, useAppTheme } from '@/ui/theme';
import { hapticFeedback } from '@/ui/widgets';
import { AssignedItemRow } from './AssignedItemRow';

type Props = { entries: readonly AssignedChecklistItemEntry[] };

/** The checklist items given to the user. Draws nothing without any. */
export function AssignedChecklistItemsSection({ entries }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const router = useRouter();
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
