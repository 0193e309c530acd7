/*
 * Draws a short preview of a project: rows of icon and text for its tasks, then for its linked
 * notes and checklists. Both lists are cut from the front, so the caller's order decides what is
 * seen. `grows` tells whether the card takes the height of its content; if not, the list fills the
 * height it is given and hides rows that don't fit. The text for an empty project appears only
 * when both lists are empty.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, Text, View } from 'react-native';
import type { LinkedPreview, TaskPreview } from '@/data/tasks';
import { Ionicons } from '@/ui/icons';
import { fonts, spacing, useAppTheme } from '@/ui/theme';

type Props = { tasks: readonly TaskPreview[]; linked: readonly LinkedPreview[]; grows: boolean };

/**
 * Counts for each list separately, so a full preview has four rows.
 */
const SHOWN = 2;
const INDENT = 10;
/**
 * Deeper tasks are drawn at this depth, to leave room for their title: a depth of 5 gives min(5,
 * 2) * 10 = 20 points of padding.
 */
const DEEPEST = 2;

/** The project's first tasks, then its first notes and checklists. */
export function PreviewList({ tasks, linked, grows }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const muted = { color: colors.muted };
  return (
    <View style={[styles.list, !grows && styles.onlyWholeRows]}>
      {tasks.slice(0, SHOWN).map(({ id, title, done, depth }) => (
        <View key={id} style={[styles.row, { paddingLeft: Math.min(depth, DEEPEST) * INDENT }]}>
          <Ionicons
            name={done ? 'checkbox' : 'square-outline'}
            size={15}
            color={done ? colors.primary : colors.muted}
          />
          <Text
            numberOfLines={2}
            style={[styles.task, { color: colors.text }, done && [styles.done, { color: colors.subtleText }]]}
          >
            {title}
          </Text>
        </View>
      ))}
      {linked.slice(0, SHOWN).map(({ id, type, title }) => (
        <View key={id} style={styles.row}>
          <Ionicons
            name={type === 'note' ? 'document-text-outline' : 'checkbox-outline'}
            size={14}
            color={colors.muted}
          />
          <Text numberOfLines={1} style={[styles.linked, muted]}>
            {title}
          </Text>
        </View>
      ))}
      {tasks.length + linked.length === 0 && (
        <Text style={[styles.linked, muted]}>{t('projectCard.empty')}</Text>
      )}
    </View>
  );
}

/**
 * The full width of a row matters for wrapping: a second column then starts beyond the list's
 * right edge instead of beside the first one.
 */
const styles = StyleSheet.create({
  list: { marginTop: 7, gap: spacing.xs },
  // Rows that don't fit wrap into a second column, which the card's body cuts off: no row shows by half.
  onlyWholeRows: { flex: 1, flexWrap: 'wrap', alignContent: 'flex-start' },
  row: { flexDirection: 'row', gap: 5, width: '100%' },
  task: { flex: 1, minWidth: 0, fontFamily: fonts.regular, fontSize: 11.5, lineHeight: 16 },
  done: { textDecorationLine: 'line-through' },
  linked: { flex: 1, minWidth: 0, fontFamily: fonts.regular, fontSize: 10.5, lineHeight: 15 },
});
