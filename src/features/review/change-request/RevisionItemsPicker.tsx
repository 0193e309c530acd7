import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import { api } from '@/data/api';
import type { Id } from '@/data/records';
import { useTranslation } from '@/i18n';
import { useLoad } from '@/ui/hooks/useLoad';
import { Ionicons } from '@/ui/icons';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import { RevisionItemRow } from './RevisionItemRow';
import { type RevisionItemRef, revisionItemKey, toggleRevisionItem } from './revision-items';

type Props = {
  taskId: Id;
  selected?: readonly RevisionItemRef[];
  onChange: (items: RevisionItemRef[]) => void;
  disabled?: boolean;
};

/** Chooses which items of a task's checklists are sent back with the task. */
export function RevisionItemsPicker({ taskId, selected = [], onChange, disabled = false }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { data, error } = useLoad(() => api.getTaskReviewItems(taskId), { of: taskId });
  const hintStyle = [styles.hint, { color: colors.muted }];
  if (error) return <Text style={hintStyle}>{t('taskReview.items.load')}</Text>;
  if (!data) return <ActivityIndicator size="small" color={colors.muted} />;
  const checklists = data.checklists ?? [];
  if (checklists.length === 0) return null;
  const chosen = new Set(selected.map(revisionItemKey));
  return (
    <View>
      <View style={styles.head}>
        <Ionicons name="checkbox-outline" size={18} color={colors.danger} />
        <Text style={[styles.title, { color: colors.text }]}>{t('taskReview.items.title')}</Text>
        {selected.length > 0 && (
          <Text style={[styles.count, { color: colors.danger }]}>
            {t('taskReview.items.selected', { count: selected.length })}
          </Text>
        )}
      </View>
      <Text style={hintStyle}>{t('taskReview.items.hint')}</Text>
      {checklists.map(({ _id: checklistId, fileName, items }) => (
        <View key={checklistId}>
          {checklists.length > 1 && (
            <Text numberOfLines={1} style={[styles.group, { color: colors.muted }]}>
              {fileName}
            </Text>
          )}
          {items.map((item) => {
            const reference = { checklistId, itemId: item._id };
            return (
              <RevisionItemRow
                key={item._id}
                item={item}
                isChosen={chosen.has(revisionItemKey(reference))}
                disabled={disabled}
                onPress={() => onChange(toggleRevisionItem(selected, reference))}
              />
            );
          })}
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: spacing.sm },
  title: { flexGrow: 1, fontFamily: fonts.semibold, fontSize: 14, lineHeight: 19 },
  count: { fontFamily: fonts.semibold, fontSize: 12, lineHeight: 17 },
  hint: { fontFamily: fonts.regular, fontSize: 12.5, lineHeight: 17 },
  group: { marginTop: spacing.sm, fontFamily: fonts.semibold, fontSize: 12.5, lineHeight: 17 },
});
