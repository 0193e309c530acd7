/*
 * Draws one bordered row for a place: an optional icon or leading element, a name with an optional
 * second line, and a marker at the end. It keeps no state of its own; the caller passes in whether
 * the row is chosen, busy or expanded, and a press only calls back. The leading element sits
 * outside the pressable part, so a control placed there takes its own presses and one row can
 * offer two actions.
 */
import type { ReactNode } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, Text, View } from 'react-native';
import { type IconName, Ionicons } from '@/ui/icons';
import { fonts, radius, spacing, useAppTheme } from '@/ui/theme';

type Props = {
  icon?: IconName;
  /** Shown in place of the icon. */
  start?: ReactNode;
  name: string;
  nameLines?: number;
  meta?: string;
  /**
   * Shows the nesting: ProjectPlace passes 12 for a project and 30 or more for its tasks.
   */
  indent?: number;
  isChosen: boolean;
  /**
   * Blocks presses while an action runs. On a chosen row that ends with a tick, a spinner takes
   * the tick's place.
   */
  isBusy: boolean;
  /** Undefined for rows that can't be expanded. */
  isExpanded?: boolean;
  /** What the row ends with. The tick only shows on a chosen row. */
  end: 'tick' | 'chevron';
  /**
   * Besides fading the row, this disables its press, so `onPress` isn't called. A control in
   * `start` has to disable itself.
   */
  isDimmed?: boolean;
  onPress: () => void;
};

/** A workspace, project or task that something can be moved to. */
export function PlaceRow(props: Props) {
  const { icon, start, name, nameLines = 1, meta, indent = 0 } = props;
  const { isChosen, isBusy, isExpanded, end, isDimmed, onPress } = props;
  const { colors } = useAppTheme();
  // The indent is an outer margin, so the border moves in with the content.
  const look = { backgroundColor: isChosen ? colors.selectedSoft : colors.surface, marginLeft: indent };
  return (
    <View
      style={[
        styles.row,
        look,
        { borderColor: isChosen ? colors.primary : colors.border },
        isDimmed && styles.dimmed,
      ]}
    >
      {start}
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={name}
        aria-expanded={isExpanded}
        aria-selected={isChosen}
        disabled={isBusy || isDimmed}
        onPress={onPress}
        style={[styles.main, !!start && styles.afterStart]}
      >
        {icon && <Ionicons name={icon} size={20} color={colors.primary} />}
        <View style={styles.texts}>
          <Text numberOfLines={nameLines} style={[styles.name, { color: colors.text }]}>
            {name}
          </Text>
          {meta && <Text style={[styles.meta, { color: colors.muted }]}>{meta}</Text>}
        </View>
        {end === 'chevron' && (
          <Ionicons name={isExpanded ? 'chevron-down' : 'chevron-forward'} size={18} color={colors.muted} />
        )}
        {end === 'tick' && isChosen && isBusy && <ActivityIndicator size="small" color={colors.primary} />}
        {end === 'tick' && isChosen && !isBusy && (
          <Ionicons name="checkmark-circle" size={20} color={colors.primary} />
        )}
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', borderWidth: 1, borderRadius: radius.lg },
  main: {
    flex: 1,
    minHeight: 50,
    paddingHorizontal: spacing.md,
    paddingVertical: spacing.sm,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
  },
  // In line with the rows that begin with an icon.
  afterStart: { paddingLeft: 0 },
  dimmed: { opacity: 0.55 },
  texts: { flex: 1 },
  name: { fontFamily: fonts.semibold, fontSize: 15, lineHeight: 20 },
  meta: { fontFamily: fonts.regular, fontSize: 12, lineHeight: 16 },
});
