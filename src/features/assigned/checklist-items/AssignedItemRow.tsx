import { Pressable, StyleSheet, Text, View } from 'react-native';
import type { AssignedChecklistItemEntry } from '@/data/api';
import { itemDueMeta, priorityColor } from '@/features/checklists';
import { useTranslation } from '@/i18n';
import { useToday } from '@/ui/hooks/useToday';
import { Ionicons } from '@/ui/icons';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import { shownText } from '@/ui/widgets';

export function AssignedItemRow({
  entry,
  onPress,
}: {
  entry: AssignedChecklistItemEntry;
  onPress: () => void;
}) {
  const { i18n } = useTranslation();
  const { colors } = useAppTheme();
  const { checklist, item, project, task } = entry;
  const path = [project?.name, task?.title].filter(Boolean).join(' › ') || checklist.fileName;
  const language = i18n.resolvedLanguage ?? i18n.language;
  const due = itemDueMeta(item.dueDate, item.done, language, colors, useToday());
  const flagColor = priorityColor(item.priority, colors);
  return (
    <Pressable
      accessibilityRole="button"
      aria-checked={!!item.done}
      onPress={onPress}
      style={({ pressed }) => [styles.row, { borderTopColor: colors.borderSoft }, pressed && styles.pressed]}
    >
      <Ionicons
        name={item.done ? 'checkmark-circle' : 'ellipse-outline'}
        size={20}
        color={item.done ? colors.success : colors.muted}
      />
      <View style={styles.texts}>
        {!!path && (
          <Text numberOfLines={1} style={[styles.path, { color: colors.muted }]}>
            {path}
          </Text>
        )}
        <Text numberOfLines={2} style={[styles.text, { color: item.done ? colors.muted : colors.text }]}>
          {shownText(item.text)}
        </Text>
      </View>
      {flagColor && <Ionicons name="flag" size={13} color={flagColor} />}
      {due && <Text style={[styles.due, { color: due.color }]}>{due.label}</Text>}
      <Ionicons name="chevron-forward" size={15} color={colors.subtleText} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: {
    minHeight: 56,
    paddingHorizontal: spacing.md,
    paddingVertical: spacing.sm,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
  pressed: { opacity: 0.6 },
  texts: { flex: 1, gap: 1 },
  path: { fontFamily: fonts.regular, fontSize: 11.5, lineHeight: 16 },
  text: { fontFamily: fonts.semibold, fontSize: 13.5, lineHeight: 18 },
  due: { fontFamily: fonts.semibold, fontSize: 11.5, lineHeight: 16 },
});
