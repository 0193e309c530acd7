import { Pressable, StyleSheet } from 'react-native';

/** Fills the place beside a last card that is alone in its row. */
const CLOSING_CELL = { _id: '__selection_dismiss__', resourceType: 'selection-dismiss' } as const;

/** Fills up the last row during a selection, so that a press on any free place ends it. */
export const withClosingCell = <T,>(cells: readonly T[], isSelecting: boolean) =>
  isSelecting && cells.length % 2 === 1 ? [...cells, CLOSING_CELL] : cells;

type Props = { label: string; onPress: () => void };

export const ClosingCell = ({ label, onPress }: Props) => (
  <Pressable accessibilityRole="button" accessibilityLabel={label} onPress={onPress} style={styles.cell} />
);

/** The grid's background and the room below its last row. */
export const ClosingFooter = ({ label, onPress }: Props) => (
  <>
    <Pressable accessible={false} onPress={onPress} style={styles.background} />
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      onPress={onPress}
      style={styles.footer}
    />
  </>
);

const styles = StyleSheet.create({
  cell: { width: '48.2%', height: 174, marginBottom: 12 },
  background: { ...StyleSheet.absoluteFill, zIndex: -1 },
  footer: { flexGrow: 1, minHeight: 120 },
});
