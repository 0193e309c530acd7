/*
 * Lets the user untick parts of the export and hide completed tasks. It holds no state: ticks are
 * read from `content.excluded` and changed through `content`, whose hook then builds the payload
 * again for all formats.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { fonts, radius, spacing, useAppTheme } from '@/ui/theme';
import type { SharePayload } from '../payload';
import { TickRow } from './TickRow';
import type { ExportContent } from './useExportContent';

type Props = { payload: SharePayload; content: ExportContent; drawn: number };

/** What may be left out of an export: up to thousands of tasks, of which only the first `drawn` are drawn. */
export function PartsPanel({ payload, content, drawn }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  // `excluded` holds the keys of the parts left out, so a row is ticked when its key is not in the
  // set.
  const { excluded, hideCompleted, setHideCompleted, togglePart, setAll } = content;
  const { parts, hasCompleted } = payload;
  // With a single part there is nothing to choose between, so the list and its heading are
  // dropped.
  const hasParts = parts.length >= 2;
  if (!hasParts && !hasCompleted) return null;
  // The heading's button follows the same test as `setAll`: with 1 of 5 parts excluded it offers
  // to select all, and with none excluded it clears all 5, drawn or not. The row for completed
  // tasks waits until every part is drawn, so that it stays last: with 120 parts and `drawn` at 50
  // it is absent.
  return (
    <View style={[styles.panel, { backgroundColor: colors.surface, borderColor: colors.border }]}>
      {hasParts && (
        <View style={styles.head}>
          <Text accessibilityRole="header" style={[styles.title, { color: colors.text }]}>
            {t('exportShare.parts.title')}
          </Text>
          <Pressable accessibilityRole="button" hitSlop={8} onPress={setAll}>
            <Text style={[styles.link, { color: colors.primary }]}>
              {t(`exportShare.parts.${excluded.size > 0 ? 'selectAll' : 'selectNone'}`)}
            </Text>
          </Pressable>
        </View>
      )}
      {hasParts &&
        parts
          .slice(0, drawn)
          .map(({ key, label }) => (
            <TickRow key={key} label={label} isTicked={!excluded.has(key)} onPress={() => togglePart(key)} />
          ))}
      {hasCompleted && parts.length <= drawn && (
        <TickRow
          label={t('exportShare.hideCompleted')}
          isTicked={hideCompleted}
          onPress={() => setHideCompleted(!hideCompleted)}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  panel: {
    paddingHorizontal: spacing.md,
    paddingVertical: spacing.xs,
    borderWidth: 1,
    borderRadius: radius.lg,
  },
  head: {
    minHeight: 44,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    alignContent: 'center',
    columnGap: spacing.md,
  },
  title: { flexGrow: 1, fontFamily: fonts.bold, fontSize: 14, lineHeight: 20 },
  link: { fontFamily: fonts.semibold, fontSize: 13 },
});
