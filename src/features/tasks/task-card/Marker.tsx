import { Pressable, StyleSheet, View } from 'react-native';
import { Ionicons } from '@/ui/icons';
import { hapticFeedback } from '@/ui/widgets';
import { DoubleChevron } from './icons';
import { TASK_MARKER_WIDTH, type TaskStatusPaletteEntry } from './look';
import { Turning } from './Turning';
import { useCardLabels } from './useCardLabels';

type Props = {
  look: TaskStatusPaletteEntry;
  /** What the marker opens and closes. */
  opens: 'subtasks' | 'details';
  isOpen: boolean;
  isExpandable: boolean;
  isLow: boolean;
  /** The background colour, which hides the branch line behind the icon. */
  patch: string;
  onPress?: () => void;
  onLongPress?: () => void;
};

const HIT = { top: 6, bottom: 6, left: 6 };
const LONG_PRESS_MS = 250;

/** The left end of a task's row: its state, and the handle by which it is dragged. */
export function Marker(props: Props) {
  const { look, opens, isOpen, isExpandable, isLow, patch, onPress, onLongPress } = props;
  const labels = useCardLabels();
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={labels[opens][isOpen ? 'close' : 'open']}
      accessibilityHint={onLongPress && labels.dragHint}
      aria-expanded={isOpen}
      disabled={!onPress && !onLongPress}
      hitSlop={HIT}
      delayLongPress={LONG_PRESS_MS}
      onPress={
        onPress &&
        (() => {
          hapticFeedback.selection();
          onPress();
        })
      }
      onLongPress={
        onLongPress &&
        (() => {
          hapticFeedback.medium();
          onLongPress();
        })
      }
      style={({ pressed }) => [styles.marker, isLow && styles.low, pressed && styles.pressed]}
    >
      {isExpandable ? (
        <Turning isOpen={isOpen} style={[styles.patch, { backgroundColor: patch }]}>
          <DoubleChevron size={22} color={look.text} />
        </Turning>
      ) : (
        <View style={[styles.patch, { backgroundColor: patch }]}>
          {look.icon ? (
            <Ionicons name={look.icon} size={14} color={look.text} />
          ) : (
            <View style={[styles.dot, { backgroundColor: look.text }]} />
          )}
        </View>
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  marker: { width: TASK_MARKER_WIDTH, height: 48, alignItems: 'center', justifyContent: 'center' },
  low: { height: 44 },
  pressed: { opacity: 0.55 },
  patch: { width: 22, height: 22, borderRadius: 11, alignItems: 'center', justifyContent: 'center' },
  dot: { width: 8, height: 8, borderRadius: 4 },
});
