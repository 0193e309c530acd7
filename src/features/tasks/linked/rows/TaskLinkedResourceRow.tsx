/*
 * Draws a compact row for a linked item on a task's branch line, and below it the opened item's
 * detail. Presses and the name come from `useLinkedRow`, as in the row for a project's items. The
 * buttons lie inside the row's `Pressable` here, and React Native gives a touch to the innermost
 * one, so pressing a button does not also open the row.
 */
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Ionicons } from '@/ui/icons';
import { useAppTheme } from '@/ui/theme';
import type { LinkedResourceItem, LinkedType } from '../../rules/linked-entries';
import { TASK_ROW_INSET } from '../../task-card/look';
import { type LinkedResourceAction, LinkedResourceMenu, MENU_SIZE } from '../menu/LinkedResourceMenu';
import { AddButton } from './AddButton';
import { BranchMarker } from './BranchMarker';
import { LinkedName } from './LinkedName';
import { useLinkedRow } from './useLinkedRow';

type Props = {
  type: LinkedType;
  item: LinkedResourceItem;
  actions?: readonly LinkedResourceAction[];
  expanded?: boolean;
  /**
   * Also decides on the chevron, which is shown only if the row can be opened and has no menu at
   * its end.
   */
  onOpen?: () => void;
  onLongPress?: () => void;
  /**
   * Used only for a checklist that is expanded.
   */
  onAdd?: () => void;
  onRename?: (name: string) => void;
  /** Draws the opened item below the row. */
  renderDetail?: () => ReactNode;
};

/** A note or checklist of a task, by its name. */
export function TaskLinkedResourceRow(props: Props) {
  const { type, item, actions = [] } = props;
  const { expanded = false, onAdd, onRename } = props;
  const { colors } = useAppTheme();
  // The hook's options have the same names as these props, so they can be passed on whole.
  const row = useLinkedRow(props);
  // The detail is a sibling of the `Pressable`, so touches in it don't count as presses on the
  // row. `renderDetail` is not called while the row is closed.
  return (
    <>
      <Pressable
        {...row.pressable}
        aria-expanded={expanded}
        style={({ pressed }) => [styles.row, pressed && styles.pressed]}
      >
        <BranchMarker type={type} isOpen={expanded} />
        <View style={styles.name}>
          <LinkedName row={row} item={item} lines={1} onRename={onRename} />
        </View>
        {type === 'checklist' && expanded && onAdd && <AddButton adds="item" onPress={onAdd} />}
        <LinkedResourceMenu actions={actions} size={MENU_SIZE} />
        {actions.length === 0 && props.onOpen && (
          <Ionicons name="chevron-forward" size={15} color={colors.subtleText} />
        )}
      </Pressable>
      {expanded && props.renderDetail?.()}
    </>
  );
}

const styles = StyleSheet.create({
  row: {
    minHeight: 38,
    paddingVertical: 4,
    paddingRight: TASK_ROW_INSET,
    flexDirection: 'row',
    alignItems: 'center',
  },
  pressed: { opacity: 0.75 },
  name: { flex: 1, flexDirection: 'row', alignItems: 'center' },
});
