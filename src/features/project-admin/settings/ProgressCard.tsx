/*
 * Shows how far the project is as a percentage, as done and total tasks and as a bar in the colour
 * of its risk. Below that come the numbers of overdue and upcoming entries, if the counts are
 * given.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { ProjectHealth, ProjectReview } from '@/data/api';
import { useTranslation } from '@/i18n';
import { type IconName, Ionicons } from '@/ui/icons';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import { Bar } from './Bar';
import { Panel } from './Panel';
import { riskColor } from './tones';

/**
 * Without counts the card leaves out the row of counters and shows the rest.
 */
type Props = { health: ProjectHealth; counts?: ProjectReview['counts'] };

export function ProgressCard({ health, counts }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  // The percentage is taken as it comes and not worked out from done and total; the text and the
  // bar use the same value.
  const { progress, done, total, risk } = health;
  return (
    <Panel>
      <View style={styles.card}>
        <View>
          <Text style={[styles.progress, { color: colors.text }]}>%{progress}</Text>
          <Text style={[styles.text, { color: colors.muted }]}>
            {t('projectAdmin.health.done', { done, total })}
          </Text>
        </View>
        <View style={styles.track}>
          <Bar percent={progress} color={riskColor(risk, colors)} />
        </View>
        {counts && (
          <View style={styles.counters}>
            <Counter
              icon="alert-circle-outline"
              color={counts.overdue > 0 ? colors.danger : colors.subtleText}
              text={`${t('projectAdmin.health.overdueTitle')} · ${counts.overdue}`}
            />
            <Counter
              icon="calendar-outline"
              color={colors.subtleText}
              text={`${t('projectAdmin.health.upcomingTitle')} · ${counts.upcoming}`}
            />
          </View>
        )}
      </View>
    </Panel>
  );
}

/**
 * The colour applies to the icon alone. With 3 overdue entries the icon turns to the danger colour
 * and its text stays muted.
 */
function Counter({ icon, color, text }: { icon: IconName; color: string; text: string }) {
  const { colors } = useAppTheme();
  return (
    <View style={styles.counter}>
      <Ionicons name={icon} size={15} color={color} />
      <Text style={[styles.text, { color: colors.muted }]}>{text}</Text>
    </View>
  );
}

/**
 * The track has to be a row, since the bar in it grows along the main axis and would get no width
 * of its own in a column. The counters wrap if they do not fit side by side.
 */
const styles = StyleSheet.create({
  card: { paddingVertical: spacing.md, gap: spacing.md },
  progress: { fontFamily: fonts.extrabold, fontSize: 28, lineHeight: 34 },
  text: { flexShrink: 1, fontFamily: fonts.regular, fontSize: 12.5, lineHeight: 17 },
  track: { flexDirection: 'row' },
  counters: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', gap: spacing.sm },
  counter: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: 5 },
});
