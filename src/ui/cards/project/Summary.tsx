/*
 * Sums up a project as one row for each kind of content it has, with an icon and a translated
 * count. The rows come from `summaryRows`; if there are none, a notice for an empty project takes
 * their place. Cards that grow and cards of fixed height use separate style sheets for the same
 * markup. A single row leaves space for the date of the last change, which is drawn below it.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, Text, View } from 'react-native';
import type { Project } from '@/data/records';
import type { LinkedPreview, TaskPreview } from '@/data/tasks';
import { Ionicons } from '@/ui/icons';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import { FittedText } from '@/ui/widgets/FittedText';
import { lastUpdatedText, summaryRows } from './rules';

type Props = {
  project: Project;
  tasks: readonly TaskPreview[];
  linked: readonly LinkedPreview[];
  grows: boolean;
  language: string;
};

/** The numbers of the project's tasks, subtasks, notes and checklists. */
export function Summary({ project, tasks, linked, grows, language }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const rows = summaryRows(tasks, linked);
  // The hooks stand above this return because React needs them to run in the same order in each
  // render.
  if (rows.length === 0) return <NothingYet grows={grows} />;
  // Both sheets must keep the same keys, since the markup below reads either of them.
  const styles = grows ? growing : fixed;
  // With two rows or more the date is dropped. An empty string also stands for a date that can't
  // be read, so one check below covers both cases.
  const lastUpdated = rows.length === 1 ? lastUpdatedText(project, language) : '';
  return (
    <View style={styles.list}>
      {rows.map(({ key, icon, count }) => (
        <View key={key} style={styles.row}>
          <Ionicons name={icon} size={grows ? 14 : 12} color={colors.primary} />
          <Text numberOfLines={1} style={[styles.count, { color: colors.muted }]}>
            {t(`projectCard.counts.${key}`, { count })}
          </Text>
        </View>
      ))}
      {lastUpdated !== '' && (
        <FittedText style={[styles.date, { color: colors.subtleText }]}>
          {t('projectCard.lastUpdated', { date: lastUpdated })}
        </FittedText>
      )}
    </View>
  );
}

function NothingYet({ grows }: { grows: boolean }) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const color = { color: colors.subtleText };
  return (
    <View style={[empty.box, grows && empty.growing]}>
      <Ionicons name="file-tray-outline" size={20} color={colors.subtleText} />
      <Text style={[empty.title, color]}>{t('projectCard.empty')}</Text>
      <Text style={[empty.hint, color]}>{t('projectCard.emptyHint')}</Text>
    </View>
  );
}

/**
 * Spread into both sheets; `as const` keeps the literal types that a style needs, where a plain
 * `string` would be refused.
 */
const row = { flexDirection: 'row', alignItems: 'center', gap: 6 } as const;

const fixed = StyleSheet.create({
  list: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  row: { ...row, width: '76%', height: 18, justifyContent: 'center' },
  count: { fontFamily: fonts.bold, fontSize: 9, lineHeight: 11, flexShrink: 1 },
  date: {
    width: '90%',
    marginTop: 3,
    textAlign: 'center',
    fontFamily: fonts.semibold,
    fontSize: 8,
    lineHeight: 11,
  },
});

const growing = StyleSheet.create({
  list: { marginTop: spacing.sm },
  row: { ...row, minHeight: 20 },
  count: { fontFamily: fonts.bold, fontSize: 11.5, lineHeight: 15, flexShrink: 1 },
  date: { fontFamily: fonts.semibold, fontSize: 9.5, lineHeight: 13, marginTop: spacing.xs },
});

/**
 * The opacity sits on the box, so it fades the icon and both texts together. `growing` only adds
 * padding, because a card that follows its content gives the notice no spare height.
 */
const empty = StyleSheet.create({
  box: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 2, opacity: 0.62 },
  growing: { paddingVertical: 10 },
  title: { fontFamily: fonts.semibold, fontSize: 9, lineHeight: 12, textAlign: 'center' },
  hint: { fontFamily: fonts.semibold, fontSize: 7, lineHeight: 10, textAlign: 'center' },
});
