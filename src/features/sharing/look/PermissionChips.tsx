/*
 * Shows each offered right as a chip that can be ticked. The choice belongs to the parent: a tap
 * reports the complete new list through `onChange`, and the chips change when it comes back as
 * `chosen`.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';
import type { ResourceAction } from '@/data/records';
import { useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import { fonts, radius, spacing, useAppTheme } from '@/ui/theme';
import { permissionLabel } from '../permissions';

type Props = {
  offered: readonly ResourceAction[];
  chosen: readonly ResourceAction[];
  disabled: boolean;
  /**
   * Receives the whole list, in the order of `offered`, not just the right that changed.
   */
  onChange: (chosen: ResourceAction[]) => void;
};

/** The rights that can be given. `view` comes with every other right, so it can't be removed. */
export function PermissionChips({ offered, chosen, disabled, onChange }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  return (
    <View style={styles.chips}>
      {offered.map((key) => {
        // `view` is drawn as chosen even if `chosen` doesn't contain it.
        const isChosen = key === 'view' || chosen.includes(key);
        const isFixed = disabled || key === 'view';
        // A tap builds the new list by filtering `offered`: the tapped right is flipped and the
        // others stay if they were chosen. With view, A and B offered and view and A chosen,
        // tapping B gives view, A, B, and tapping A gives view alone. A chosen right that isn't
        // offered drops out of the result.
        return (
          <Pressable
            key={key}
            accessibilityRole="checkbox"
            aria-checked={isChosen}
            aria-disabled={isFixed}
            disabled={isFixed}
            onPress={() =>
              onChange(offered.filter((other) => (other === key ? !isChosen : chosen.includes(other))))
            }
            style={[
              styles.chip,
              { borderColor: isChosen ? colors.primary : colors.border },
              isChosen && { backgroundColor: colors.selectedSoft },
            ]}
          >
            <Ionicons
              name={isChosen ? 'checkmark-circle' : 'ellipse-outline'}
              size={17}
              color={isChosen ? colors.primary : colors.muted}
            />
            <Text style={[styles.label, { color: colors.text }]}>{permissionLabel(t, key)}</Text>
          </Pressable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
  chip: {
    minHeight: 36,
    paddingHorizontal: 10,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    borderWidth: 1,
    borderRadius: radius.md,
  },
  label: { fontFamily: fonts.medium, fontSize: 13 },
});
