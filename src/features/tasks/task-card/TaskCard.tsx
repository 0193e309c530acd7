import { useState } from 'react';
import { Pressable, type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { useToday } from '@/ui/hooks/useToday';
import { Ionicons } from '@/ui/icons';
import { fonts, useAppTheme } from '@/ui/theme';
import { hapticFeedback } from '@/ui/widgets';
import { EditableTitle } from '../editing/EditableTitle';
import { useDoubleTap } from '../editing/useDoubleTap';
import { TASK_MARKER_WIDTH, TASK_ROW_INSET, taskStatusPalette } from './look';
import { Marker } from './Marker';
import { RowButtons, type RowButtonsProps } from './RowButtons';
import { hasStateLines, StateLines } from './StateLines';
import { useCardLabels } from './useCardLabels';

export type TaskCardProps = Omit<RowButtonsProps, 'onMenu'> & {
  style?: StyleProp<ViewStyle>;
  subCount?: number;
  isSubtask?: boolean;
  depth?: number;
  /** Its subtasks show. */
  isExpanded?: boolean;
  /** Its subtasks or linked items show. */
  isDetailOpen?: boolean;
  isSelected?: boolean;
  /** The dragged task would become a subtask of this one. */
  isDropTarget?: boolean;
  isDragging?: boolean;
  /** The row hangs on the branch line of its top task. */
  inTimeline?: boolean;
  selectionMode?: boolean;
  onPress?: () => void;
  onLongPress?: () => void;
  onToggleSubtasks?: () => void;
  onMarkerLongPress?: () => void;
  onRename?: (title: string) => Promise<boolean>;
};

type ContextMenuEvent = { nativeEvent: { pointerType?: string }; preventDefault: () => void };

/** One task as a row of the tree. It offers exactly what it is given a handler for. */
export function TaskCard(props: TaskCardProps) {
  const { task, subCount = 0, isSubtask, depth = 0, isExpanded, isDetailOpen = false } = props;
  const { isSelected, isDropTarget, isDragging, inTimeline, selectionMode } = props;
  const { onPress, onLongPress, onToggleSubtasks, onMarkerLongPress, onRename } = props;
  const { colors, isDark } = useAppTheme();
  const today = useToday();
  const labels = useCardLabels();
  const [isEditing, setIsEditing] = useState(false);
  const [isPressed, setIsPressed] = useState(false);
  const [hasMenu, setHasMenu] = useState(false);
  // The project may go to the trash meanwhile: the field then closes, which saves.
  if (isEditing && !onRename) setIsEditing(false);

  const rename =
    onRename && !selectionMode
      ? () => {
          hapticFeedback.light();
          // A phone tells 130 ms late that the finger has gone, and the row's button is gone by then.
          setIsPressed(false);
          setIsEditing(true);
        }
      : undefined;
  const tap = useDoubleTap(onPress, rename);

  const rowPress = {
    onPress: () => {
      hapticFeedback.light();
      tap();
    },
    ...(onLongPress && {
      onLongPress: () => {
        hapticFeedback.medium();
        onLongPress();
      },
      // For keyboards and mice, which have no long press. Touch is ignored: it fires both events.
      onContextMenu: (event: ContextMenuEvent) => {
        if (event.nativeEvent.pointerType === 'touch') return;
        event.preventDefault();
        onLongPress();
      },
    }),
  };

  const isDone = task.status === 'done';
  const toggles = subCount > 0 && !!onToggleSubtasks;
  const highlight = isDragging
    ? { backgroundColor: colors.surface, borderColor: colors.border, ...styles.lifted }
    : isDropTarget
      ? { backgroundColor: colors.primarySurface }
      : isSelected
        ? { backgroundColor: colors.selectedSoft }
        : null;
  const look = taskStatusPalette(task, isDark, today);
  const border = { borderColor: colors.borderSoft };
  const titleStyle = [
    styles.title,
    isSubtask && styles.subtaskTitle,
    depth >= 2 && styles.deepTitle,
    { color: colors.text },
  ];

  return (
    <View
      style={[
        styles.row,
        inTimeline ? styles.inTimeline : [styles.ruled, border],
        isPressed && !isEditing && styles.pressed,
        hasMenu && styles.raised,
        props.style,
      ]}
    >
      {(highlight || (isPressed && !isEditing)) && (
        <View
          style={[styles.highlight, highlight ?? [styles.touched, { backgroundColor: colors.selectedSoft }]]}
        />
      )}
      <Marker
        look={look}
        opens={toggles ? 'subtasks' : 'details'}
        isOpen={toggles ? !!isExpanded : isDetailOpen}
        isExpandable={toggles || !!task.linkedNotes?.length || !!task.linkedChecklists?.length}
        isLow={!!inTimeline}
        patch={highlight ? 'transparent' : colors.bg}
        onPress={toggles ? onToggleSubtasks : onPress}
        onLongPress={onMarkerLongPress}
      />
      <View style={[styles.content, inTimeline && [styles.ruled, border]]}>
        <View style={styles.texts}>
          {isEditing && onRename ? (
            <EditableTitle
              id={String(task._id)}
              value={task.title ?? ''}
              style={[titleStyle, styles.field, { borderColor: colors.primary }]}
              onCommit={onRename}
              onDone={() => setIsEditing(false)}
            />
          ) : (
            <Pressable
              {...rowPress}
              accessibilityRole="button"
              accessibilityLabel={isDone ? task.title : undefined}
              aria-valuetext={isDone ? labels.done : undefined}
              accessibilityActions={rename && labels.rename}
              onAccessibilityAction={rename}
              aria-expanded={isDetailOpen}
              aria-selected={isSelected}
              onPressIn={() => setIsPressed(true)}
              onPressOut={() => setIsPressed(false)}
              style={[
                styles.pressArea,
                inTimeline && styles.lowPressArea,
                selectionMode && styles.besideCheck,
              ]}
            >
              <Text style={[titleStyle, isDone && styles.done]}>{task.title}</Text>
            </Pressable>
          )}
          {hasStateLines(task) && (
            <StateLines
              task={task}
              onReviewPress={selectionMode ? undefined : props.onReviewPress}
              onBlockerPress={selectionMode ? undefined : props.onBlockerPress}
              row={isEditing ? {} : rowPress}
            />
          )}
        </View>
        {!selectionMode && <RowButtons {...props} isLow={!!inTimeline} onMenu={setHasMenu} />}
      </View>
      {isSelected && (
        <View style={[styles.check, { backgroundColor: colors.primarySurface }]}>
          <Ionicons name="checkmark" size={16} color={isDark ? colors.fabIcon : colors.primary} />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { minHeight: 48, marginHorizontal: TASK_ROW_INSET, flexDirection: 'row', alignItems: 'flex-start' },
  ruled: { borderBottomWidth: StyleSheet.hairlineWidth },
  inTimeline: { marginLeft: -(TASK_MARKER_WIDTH / 2 + 1) },
  pressed: { transform: [{ scale: 0.98 }] },
  raised: { zIndex: 20 },
  highlight: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    left: -TASK_ROW_INSET,
    right: -TASK_ROW_INSET,
    pointerEvents: 'none',
  },
  touched: { opacity: 0.6 },
  lifted: { borderTopWidth: StyleSheet.hairlineWidth, borderBottomWidth: StyleSheet.hairlineWidth },
  content: {
    flex: 1,
    alignSelf: 'stretch',
    flexDirection: 'row',
    alignItems: 'flex-start',
    paddingLeft: 6,
  },
  texts: { flex: 1, paddingBottom: 8 },
  pressArea: { minHeight: 40, paddingTop: 8, justifyContent: 'center' },
  lowPressArea: { minHeight: 36 },
  besideCheck: { paddingRight: 32 },
  title: { fontFamily: fonts.bold, fontSize: 14, lineHeight: 20 },
  subtaskTitle: { fontFamily: fonts.semibold },
  deepTitle: { fontFamily: fonts.medium, fontSize: 13 },
  done: { textDecorationLine: 'line-through' },
  field: {
    minHeight: 36,
    marginTop: 4,
    padding: 0,
    borderBottomWidth: 1,
  },
  check: {
    position: 'absolute',
    top: 12,
    right: 4,
    pointerEvents: 'none',
    width: 24,
    height: 24,
    borderRadius: 12,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
