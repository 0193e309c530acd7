/*
 * A button that shows one half of a moment, its date or its time, and leaves the choosing to
 * `onPress`. `kind` decides the label, the format and the icon, so a form can place two of these
 * side by side with the same `value`.
 */
import { Pressable, StyleSheet, View } from 'react-native';
import { formatDeviceDateTime } from '@/data/device-time';
import { localeTag, useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import { fonts, radius, spacing, useAppTheme } from '@/ui/theme';
import { FittedText } from '@/ui/widgets';

/**
 * Fixed digit counts keep the text about equally long: nine o'clock has a two-digit hour, and
 * March is 03.
 */
const FORMATS = {
  date: { year: 'numeric', month: '2-digit', day: '2-digit' },
  time: { hour: '2-digit', minute: '2-digit' },
} as const;

type Props = { kind: 'date' | 'time'; value: Date; onPress: () => void };

export function DateTimeField({ kind, value, onPress }: Props) {
  const { t, i18n } = useTranslation();
  const { colors } = useAppTheme();
  const label = t(`dateTimePicker.${kind}Label`);
  // The order and separators follow the language of the app. The same text goes into the
  // accessibility label, so a screen reader speaks the value along with its name.
  const text = formatDeviceDateTime(value, localeTag(i18n.language), FORMATS[kind]);
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={`${label}: ${text}`}
      onPress={onPress}
      style={({ pressed }) => [
        styles.field,
        { backgroundColor: pressed ? colors.selectedSoft : colors.bg, borderColor: colors.border },
      ]}
    >
      <Ionicons
        name={kind === 'date' ? 'calendar-outline' : 'time-outline'}
        size={18}
        color={colors.primary}
      />
      <View style={styles.texts}>
        <FittedText style={[styles.label, { color: colors.muted }]}>{label}</FittedText>
        <FittedText style={[styles.value, { color: colors.text }]}>{text}</FittedText>
      </View>
      <Ionicons name="chevron-forward" size={15} color={colors.subtleText} />
    </Pressable>
  );
}

/**
 * `tabular-nums` gives the digits equal widths, so the value doesn't shift when it changes.
 */
const styles = StyleSheet.create({
  field: {
    flex: 1,
    minHeight: 54,
    paddingHorizontal: 10,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    borderWidth: 1,
    borderRadius: radius.md,
  },
  texts: { flex: 1 },
  label: { fontFamily: fonts.medium, fontSize: 11 },
  value: { fontFamily: fonts.semibold, fontSize: 13.5, fontVariant: ['tabular-nums'] },
});
