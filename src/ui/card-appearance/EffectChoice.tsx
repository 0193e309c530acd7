/*
 * Offers a card's effect as two radio groups, one for the kind of effect and one for the edge of
 * the accent line. Neither keeps state: the checked option follows from `effect`, and a press
 * hands one effect value to `onChange`, even if that option is already checked. The two accent
 * values share a single option in the first group; the second group tells them apart.
 */
import { useTranslation } from 'react-i18next';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import type { WorkspaceCardEffect } from '@/data/card-appearance';
import { type IconName, Ionicons } from '@/ui/icons';
import { fonts, radius, spacing, useAppTheme } from '@/ui/theme';
import { isAccent } from './editor';

/**
 * Shared by both groups, so they can be given the same value side by side.
 */
type Props = { effect: WorkspaceCardEffect; onChange: (effect: WorkspaceCardEffect) => void };

/**
 * `key` picks the translated label and identifies the option, while `sets` is the value handed to
 * `onChange`. They differ for the accent, whose key stands for both of its edges.
 */
type Effect = { key: 'none' | 'border' | 'shadow' | 'accent'; icon: IconName; sets: WorkspaceCardEffect };

/**
 * The accent option hands on `accent_left` whichever edge is in use. Keeping a line that is
 * already at the top is left to the receiver: the modal passes the value through `withEffect`,
 * which does this.
 */
const EFFECTS: Effect[] = [
  { key: 'none', icon: 'remove-outline', sets: 'none' },
  { key: 'border', icon: 'scan-outline', sets: 'border' },
  { key: 'shadow', icon: 'layers-outline', sets: 'shadow' },
  { key: 'accent', icon: 'reorder-two-outline', sets: 'accent_left' },
];

export function EffectChoice({ effect, onChange }: Props) {
  const { t } = useTranslation();
  const { colors, isDark } = useAppTheme();
  // Depends on the theme, so it can't be part of the static styles below.
  const raised = { backgroundColor: isDark ? colors.border : colors.surface };
  return (
    <View
      accessibilityRole="radiogroup"
      accessibilityLabel={t('projectCardAppearance.effectLabel')}
      style={[styles.segment, { backgroundColor: colors.selectedSoft }]}
    >
      {EFFECTS.map(({ key, icon, sets }) => {
        // Any accent value checks the accent option. With `accent_top` in use, comparing it to the
        // option's `accent_left` alone would leave the whole group without a checked option.
        const checked = isAccent(sets) ? isAccent(effect) : effect === sets;
        const color = checked ? colors.text : colors.muted;
        return (
          <Pressable
            key={key}
            accessibilityRole="radio"
            aria-checked={checked}
            onPress={() => onChange(sets)}
            style={[styles.effect, checked && [styles.chosen, raised]]}
          >
            <Ionicons name={icon} size={17} color={color} />
            <Text numberOfLines={1} style={[styles.label, { color }]}>
              {t(`projectCardAppearance.effects.${key}`)}
            </Text>
          </Pressable>
        );
      })}
    </View>
  );
}

/**
 * `as const` keeps the keys as the literals 'left' and 'top', which lets them index `lineOn` and
 * complete the translation key. A new position needs an entry in both places.
 */
const POSITIONS = [
  { key: 'left', sets: 'accent_left' },
  { key: 'top', sets: 'accent_top' },
] as const;

/** Chooses the edge along which the accent line runs. */
export function AccentPosition({ effect, onChange }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  // Serves as the visible text and as the group's accessible name, so the two can't drift apart.
  const label = t('projectCardAppearance.accentPosition');
  return (
    <View accessibilityRole="radiogroup" accessibilityLabel={label} style={styles.positions}>
      <Text style={[styles.positionLabel, { color: colors.muted }]}>{label}</Text>
      {POSITIONS.map(({ key, sets }) => {
        // Compared exactly, unlike in the first group, since here the edge is what matters. For an
        // effect without an accent neither position is checked.
        const checked = effect === sets;
        const color = checked ? colors.text : colors.muted;
        return (
          <Pressable
            key={key}
            accessibilityRole="radio"
            aria-checked={checked}
            onPress={() => onChange(sets)}
            style={[
              styles.position,
              { borderColor: checked ? colors.primary : colors.border },
              checked && { backgroundColor: colors.selectedSoft },
            ]}
          >
            <View style={[styles.frameIcon, { borderColor: color }, lineOn[key](color)]} />
            <Text style={[styles.label, { color }]}>{t(`projectCardAppearance.accentPositions.${key}`)}</Text>
          </Pressable>
        );
      })}
    </View>
  );
}

/**
 * Thickens one side of the small frame: the width of 4 for that side wins over the 1.2 that
 * `frameIcon` gives all sides. Standing below the component is fine, because it is read only on
 * rendering, after the module has loaded.
 */
const lineOn = {
  left: (color: string) => ({ borderLeftWidth: 4, borderLeftColor: color }),
  top: (color: string) => ({ borderTopWidth: 4, borderTopColor: color }),
};

const styles = StyleSheet.create({
  segment: { flexDirection: 'row', gap: 3, padding: 3, borderRadius: radius.lg },
  effect: {
    flex: 1,
    minHeight: 52,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 3,
    paddingHorizontal: 2,
    borderRadius: 13,
  },
  chosen: { boxShadow: '0px 1px 4px rgba(24, 49, 55, 0.14)' },
  label: { fontFamily: fonts.semibold, fontSize: 12 },
  positions: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  positionLabel: { flex: 1, fontFamily: fonts.semibold, fontSize: 13 },
  position: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 7,
    minHeight: 40,
    paddingHorizontal: spacing.md,
    borderWidth: 1,
    borderRadius: radius.md,
  },
  frameIcon: { width: 18, height: 14, borderWidth: 1.2, borderRadius: 4 },
});
