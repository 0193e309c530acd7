/*
 * Lays out the facts of the project in three blocks: who created it and when it changed, four task
 * counts, and the first start and last due date. All of it comes from the review, where the
 * summary and the health data may each be missing. A missing text or date reads as not specified,
 * a missing count as 0.
 */
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { formatDeviceDateTime } from '@/data/device-time';
import { useTranslation } from '@/i18n';
import { type IconName, Ionicons } from '@/ui/icons';
import { fonts, radius, spacing, useAppTheme } from '@/ui/theme';
import { FittedText } from '@/ui/widgets';
import { useReview } from '../ConsoleContext';
import { Divider, Panel } from './Panel';

/**
 * For the first start and the last due date, where the time of day is left out.
 */
const DAY = { day: 'numeric', month: 'short', year: 'numeric' } as const;
/**
 * For creation and last update, which are shown to the minute.
 */
const MOMENT = { ...DAY, hour: '2-digit', minute: '2-digit' } as const;

/** The project's creator, its number of tasks, and its first and last dates. */
export function ProjectFacts() {
  const { t, i18n } = useTranslation();
  const project = useReview((review) => review?.project);
  const health = useReview((review) => review?.health);
  // Only the project is required. It is checked after both hooks, as React needs them to run in
  // each render.
  if (!project) return null;
  // If the summary lacks them, the total and the completed tasks are taken from the health data;
  // main tasks and subtasks have no second source. A 0 in the summary is kept: with totalTasks 0
  // and a health total of 12, the tile shows 0.
  const { summary } = project;
  const unknown = t('tasksPage.notSpecified');
  // An empty text is replaced as well, which is why this uses || and not ??.
  const timeText = (time: string | null | undefined, look: Intl.DateTimeFormatOptions) =>
    formatDeviceDateTime(time, i18n.language, look) || unknown;
  return (
    <>
      <Panel>
        <ProjectInfoRow
          icon="person-outline"
          label={t('tasksPage.info.creator')}
          value={project.creatorName || project.creatorEmail || unknown}
        />
        <Divider />
        <ProjectInfoRow
          icon="calendar-outline"
          label={t('tasksPage.info.createdAt')}
          value={timeText(project.createdAt, MOMENT)}
        />
        <Divider />
        <ProjectInfoRow
          icon="refresh-outline"
          label={t('tasksPage.info.updatedAt')}
          value={timeText(project.updatedAt, MOMENT)}
        />
      </Panel>
      <View style={styles.stats}>
        <ProjectInfoStat
          label={t('tasksPage.info.totalTasks')}
          value={summary?.totalTasks ?? health?.total ?? 0}
        />
        <ProjectInfoStat label={t('tasksPage.info.mainTaskCount')} value={summary?.mainTasks ?? 0} />
        <ProjectInfoStat label={t('tasksPage.info.subtasks')} value={summary?.subtasks ?? 0} />
        <ProjectInfoStat
          label={t('tasksPage.info.completed')}
          value={summary?.completed ?? health?.done ?? 0}
        />
      </View>
      <Panel>
        <ProjectInfoRow
          icon="play-outline"
          label={t('tasksPage.info.firstStart')}
          value={timeText(summary?.firstStart, DAY)}
        />
        <Divider />
        <ProjectInfoRow
          icon="checkmark-circle-outline"
          label={t('tasksPage.info.lastDue')}
          value={timeText(summary?.lastDue, DAY)}
        />
      </Panel>
    </>
  );
}

/**
 * The label and its value share a line at normal font size. Above a font scale of 1 the value
 * starts from its natural width instead of 0, so the row can wrap and give it a line of its own. A
 * value longer than two lines is cut.
 */
function ProjectInfoRow({ icon, label, value }: { icon: IconName; label: string; value: string }) {
  const { colors } = useAppTheme();
  const { fontScale } = useWindowDimensions();
  return (
    <View style={styles.row}>
      <View style={styles.name}>
        <Ionicons name={icon} size={18} color={colors.muted} />
        <Text style={[styles.label, { color: colors.muted }]}>{label}</Text>
      </View>
      <Text numberOfLines={2} style={[styles.value, fontScale > 1 && styles.large, { color: colors.text }]}>
        {value}
      </Text>
    </View>
  );
}

/**
 * Four of these share one row in equal widths, so a long label is made smaller, down to 0.7 of its
 * size.
 */
function ProjectInfoStat({ label, value }: { label: string; value: number }) {
  const { colors } = useAppTheme();
  return (
    <View style={[styles.stat, { borderColor: colors.border, backgroundColor: colors.card }]}>
      <Text style={[styles.number, { color: colors.text }]}>{value}</Text>
      <FittedText minimumFontScale={0.7} style={[styles.statLabel, { color: colors.muted }]}>
        {label}
      </FittedText>
    </View>
  );
}

/**
 * The row wraps, and its lines are centred together within the minimum height. Only columns have a
 * gap, so a value on a second line sits right below its label.
 */
const styles = StyleSheet.create({
  row: {
    minHeight: 46,
    paddingVertical: 6,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    alignContent: 'center',
    columnGap: spacing.sm,
  },
  name: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  label: { flexShrink: 1, fontFamily: fonts.regular, fontSize: 13, lineHeight: 18 },
  // Not `flex`: a phone would then ignore the `flexBasis` of `large`.
  value: {
    flexGrow: 1,
    flexShrink: 1,
    flexBasis: 0,
    minWidth: 0,
    textAlign: 'right',
    fontFamily: fonts.semibold,
    fontSize: 13,
    lineHeight: 18,
  },
  // Goes to a line of its own if the label leaves too little room.
  large: { flexBasis: 'auto' },
  stats: { flexDirection: 'row', gap: spacing.sm },
  stat: {
    flex: 1,
    paddingVertical: 10,
    paddingHorizontal: 4,
    alignItems: 'center',
    gap: 2,
    borderWidth: 1,
    borderRadius: radius.md,
  },
  number: { fontFamily: fonts.extrabold, fontSize: 19, lineHeight: 24 },
  statLabel: { textAlign: 'center', fontFamily: fonts.medium, fontSize: 11, lineHeight: 14 },
});
