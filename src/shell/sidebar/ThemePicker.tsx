import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import { componentTokens, fonts, radius, spacing, useAppTheme } from '@/ui/theme';

const OPTIONS = [
  { value: 'system', labelKey: 'sidebar.themeSystem', icon: 'phone-portrait-outline' },
  { value: 'light', labelKey: 'sidebar.themeLight', icon: 'sunny-outline' },
  { value: 'dark', labelKey: 'sidebar.themeDark', icon: 'moon-outline' },
] as const;

/** Floats just above the footer; the drawer stays open after a choice. */
export function ThemePicker({ onClose }: { onClose: () => void }) {
  const { t } = useTranslation();
  const { colors, preference, setPreference } = useAppTheme();
  return (
    <View
      accessibilityRole="radiogroup"
      style={[styles.picker, { backgroundColor: colors.surfaceSoft, borderColor: colors.border }]}
    >
      {OPTIONS.map(({ value, labelKey, icon }) => {
        const checked = preference === value;
        const label = t(labelKey);
        return (
          <Pressable
            key={value}
            accessibilityRole="radio"
            accessibilityLabel={t('sidebar.themeAccessibility', { theme: label })}
            aria-checked={checked}
            onPress={() => {
              setPreference(value);
              onClose();
            }}
            style={({ pressed }) => [
              styles.option,
              checked && { backgroundColor: colors.selected },
              pressed && styles.pressed,
            ]}
          >
            <Ionicons name={icon} size={17} color={checked ? colors.primary : colors.muted} />
            <Text numberOfLines={1} style={[styles.label, { color: checked ? colors.text : colors.muted }]}>
              {label}
            </Text>
          </Pressable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  picker: {
    position: 'absolute',
    bottom: '100%',
    left: 0,
    right: 0,
    zIndex: 1,
    flexDirection: 'row',
    gap: spacing.xs,
    marginBottom: 6,
    padding: 5,
    borderRadius: componentTokens.surfaceRadius,
    borderWidth: StyleSheet.hairlineWidth,
  },
  option: {
    flex: 1,
    minHeight: 48,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 3,
    borderRadius: radius.md,
  },
  pressed: { opacity: 0.65 },
  label: { fontFamily: fonts.semibold, fontSize: 10.5 },
});
