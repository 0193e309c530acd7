/*
 * Draws one round swatch for each colour, in the order of the list, followed by a button that adds
 * another. It keeps no state: a press on a swatch or its cross reports the slot's index, and the
 * parent answers with new `colors` and `active` props. At least one colour stays, since the
 * crosses appear only from two colours on, and the add button is gone once there are three.
 */
import { useTranslation } from 'react-i18next';
import { Pressable, StyleSheet, View } from 'react-native';
import { Ionicons } from '@/ui/icons';
import { spacing, useAppTheme } from '@/ui/theme';
import { isColor } from './colors';

type Props = {
  colors: readonly string[];
  /**
   * Zero-based index into `colors`. If it points past the end, no slot gets the ring.
   */
  active: number;
  onActivate: (slot: number) => void;
  onRemove: (slot: number) => void;
  onAdd: () => void;
};

/** The colours in use; the one with a ring is being edited. */
export function ColorSlots({ colors: chosen, active, onActivate, onRemove, onAdd }: Props) {
  const { t } = useTranslation();
  // The theme's palette takes the name `colors` here, which is why the prop of that name is
  // renamed to `chosen`.
  const { colors } = useAppTheme();
  return (
    <View style={styles.row}>
      {chosen.map((color, slot) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: two slots may have the same colour.
        <View key={slot}>
          <Pressable
            accessibilityRole="button"
            accessibilityLabel={t('projectCardAppearance.color', { count: slot + 1 })}
            aria-selected={slot === active}
            onPress={() => onActivate(slot)}
            style={[styles.ring, { borderColor: slot === active ? colors.primary : 'transparent' }]}
          >
            <View
              style={[
                styles.circle,
                { borderColor: colors.border },
                isColor(color) && { backgroundColor: color },
              ]}
            />
          </Pressable>
          {chosen.length > 1 && (
            <Pressable
              accessibilityRole="button"
              accessibilityLabel={t('projectCardAppearance.removeColor')}
              // Only away from the colour: who taps that wants to change it.
              hitSlop={{ top: 8, right: 8 }}
              onPress={() => onRemove(slot)}
              style={[styles.remove, { backgroundColor: colors.surface, borderColor: colors.border }]}
            >
              <Ionicons name="close" size={12} color={colors.muted} />
            </Pressable>
          )}
        </View>
      ))}
      {chosen.length < 3 && (
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={t('projectCardAppearance.addColor')}
          onPress={onAdd}
          style={[styles.add, { borderColor: colors.muted }]}
        >
          <Ionicons name="add" size={20} color={colors.muted} />
        </Pressable>
      )}
    </View>
  );
}

/**
 * An inactive ring is transparent rather than absent, so nothing moves when another slot is
 * chosen. A ring measures 44 + 2 × 3 + 2 × 2 = 54, and the add button 44 + 2 × 5 of margin = 54,
 * so both take the same room in the row.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  ring: { padding: 3, borderWidth: 2, borderRadius: 27 },
  circle: { width: 44, height: 44, borderRadius: 22, borderWidth: 1 },
  remove: {
    position: 'absolute',
    top: -2,
    right: -4,
    width: 20,
    height: 20,
    borderRadius: 10,
    borderWidth: 1,
    alignItems: 'center',
    justifyContent: 'center',
  },
  add: {
    width: 44,
    height: 44,
    margin: 5,
    borderRadius: 22,
    borderWidth: 1.5,
    borderStyle: 'dashed',
    alignItems: 'center',
    justifyContent: 'center',
  },
});
