import { Fragment } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { normalizeLanguage, upperIn, useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import type { ResourceInfoRow, ResourceInfoStat } from './types';

export function InfoSection({ rows }: { rows: readonly ResourceInfoRow[] }) {
  const { i18n } = useTranslation();
  const { colors } = useAppTheme();
  return (
    <View style={styles.section}>
      {rows.map(({ icon, label, value }) => (
        <View key={label} style={[styles.row, { borderBottomColor: colors.borderSoft }]}>
          <Ionicons name={icon} size={19} color={colors.muted} />
          <View style={styles.texts}>
            <Text style={[styles.label, { color: colors.muted }]}>
              {upperIn(normalizeLanguage(i18n.language), label)}
            </Text>
            <Text numberOfLines={2} style={[styles.value, { color: colors.text }]}>
              {value}
            </Text>
          </View>
        </View>
      ))}
    </View>
  );
}

export function InfoStats({ stats }: { stats: readonly ResourceInfoStat[] }) {
  const { colors } = useAppTheme();
  return (
    <View style={styles.stats}>
      {stats.map(({ label, value }, index) => (
        <Fragment key={label}>
          {index > 0 && <View style={[styles.divider, { backgroundColor: colors.border }]} />}
          <View style={styles.stat}>
            <Text style={[styles.count, { color: colors.primary }]}>{value}</Text>
            <Text style={[styles.countLabel, { color: colors.muted }]}>{label}</Text>
          </View>
        </Fragment>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  section: { paddingHorizontal: spacing.lg },
  row: {
    minHeight: 54,
    paddingVertical: spacing.sm,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  texts: { flex: 1, gap: 3 },
  label: { fontFamily: fonts.bold, fontSize: 10, lineHeight: 13, letterSpacing: 0.5 },
  value: { fontFamily: fonts.semibold, fontSize: 13, lineHeight: 18 },
  stats: { minHeight: 70, marginHorizontal: spacing.lg, flexDirection: 'row', alignItems: 'center' },
  stat: { flex: 1, alignItems: 'center', gap: 2 },
  count: { fontFamily: fonts.extrabold, fontSize: 20, lineHeight: 25 },
  countLabel: { textAlign: 'center', fontFamily: fonts.semibold, fontSize: 10, lineHeight: 13 },
  divider: { width: StyleSheet.hairlineWidth, height: 32 },
});
