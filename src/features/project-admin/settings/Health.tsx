/*
 * Shows the project's progress and below it the entries that are due next, both taken from the
 * review. A press on an entry hands closeFirst the step that opens quick edit, instead of opening
 * it directly.
 */
import { StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { fonts, useAppTheme } from '@/ui/theme';
import { useQuickEdit } from '../actions/useQuickEdit';
import { closeFirst, useConsole, useReview } from '../ConsoleContext';
import { DueRow } from '../overdue/DueRow';
import { SectionTitle } from './Panel';
import { ProgressCard } from './ProgressCard';

/** How far the project is, and what is due next. */
export function Health() {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { screen } = useConsole();
  const quickEdit = useQuickEdit();
  const health = useReview((review) => review?.health);
  const counts = useReview((review) => review?.counts);
  // Stands below the hooks because React needs the same hooks to run in each render, with or
  // without health data.
  if (!health) return null;
  // A missing list counts as empty, so the note for no upcoming work appears in that case too.
  const upcoming = health.upcoming ?? [];
  return (
    <>
      <SectionTitle text={t('projectAdmin.info')} />
      <ProgressCard health={health} counts={counts} />
      <SectionTitle text={t('projectAdmin.health.upcomingTitle')} count={counts?.upcoming} />
      {upcoming.length === 0 && (
        <Text style={[styles.none, { color: colors.muted }]}>{t('projectAdmin.health.none')}</Text>
      )}
      <View>
        {upcoming.map((entry, index) => (
          <DueRow
            key={entry._id}
            entry={entry}
            isFirst={index === 0}
            isLast={index === upcoming.length - 1}
            onPress={() => closeFirst(screen, () => quickEdit.openQuickEdit(entry))}
          />
        ))}
      </View>
    </>
  );
}

const styles = StyleSheet.create({ none: { fontFamily: fonts.regular, fontSize: 13.5, lineHeight: 18 } });
