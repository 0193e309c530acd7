/*
 * Draws the two ends of a date range as a row of tabs, each with an icon, a translated label and
 * its date. It holds no state of its own: the caller passes the active tab and the range, and a
 * press only reports the tab through `onChange`, so the highlight moves once the caller passes a
 * new `active`. Dates are written in the app's language, not the device's.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { formatDeviceDateTime } from '@/data/device-time';
import { localeTag, useAppLanguage, useTranslation } from '@/i18n';
import { Ionicons } from '../icons';
import { fonts, spacing, useAppTheme } from '../theme';
import type { DateRange, RangeTab } from './range';

/**
 * Each `tab` is used three times: as a key of `DateRange` to read the date, as the last part of
 * the translation key, and as the value given to `onChange`. A new entry therefore needs a field
 * in the range and a text under `taskDetail.dateRange`.
 */
const TABS = [
  { tab: 'start', icon: 'play-outline' },
  { tab: 'end', icon: 'flag-outline' },
] as const;

type Props = { active: RangeTab; range: DateRange; onChange: (tab: RangeTab) => void };

/** Both ends of the range; the active one is set by the next pressed day. */
export function RangeTabs({ active, range, onChange }: Props) {
  const { t } = useTranslation();
  const { language } = useAppLanguage();
  const { colors } = useAppTheme();
  return (
    <View accessibilityRole="tablist" style={styles.tabs}>
      {TABS.map(({ tab, icon }) => {
        const isActive = tab === active;
        // Colours the icon and the label only. The date keeps the text colour, so it reads equally
        // well on both tabs.
        const accent = isActive ? colors.primary : colors.muted;
        return (
          <Pressable
            key={tab}
            accessibilityRole="tab"
            aria-selected={isActive}
            onPress={() => onChange(tab)}
            style={[
              styles.tab,
              { borderColor: colors.border, backgroundColor: colors.bg },
              isActive && { borderColor: colors.primary, backgroundColor: colors.selected },
            ]}
          >
            <Ionicons name={icon} size={14} color={accent} />
            <View style={styles.texts}>
              <Text style={[styles.label, { color: accent }]}>{t(`taskDetail.dateRange.${tab}`)}</Text>
              <Text style={[styles.date, { color: colors.text }]}>
                {formatDeviceDateTime(range[tab], localeTag(language), {
                  day: 'numeric',
                  month: 'short',
                  year: 'numeric',
                })}
              </Text>
            </View>
          </Pressable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  tabs: { flexDirection: 'row', gap: spacing.sm, margin: spacing.md },
  tab: {
    flex: 1,
    minHeight: 54,
    paddingHorizontal: spacing.md,
    paddingVertical: spacing.sm,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    borderRadius: 14,
    borderWidth: StyleSheet.hairlineWidth,
  },
  texts: { flex: 1 },
  label: { fontFamily: fonts.bold, fontSize: 10 },
  date: { fontFamily: fonts.bold, fontSize: 12 },
});
