/*
 * Draws a full-width row for a linked note or checklist: a pressable part with the icon and name,
 * then the buttons for adding and the menu. `useLinkedRow` supplies the presses, the accessibility
 * props and the state of renaming, which `LinkedName` uses to switch between text and field. The
 * buttons are siblings of the pressable part, so pressing them does not open the row.
 */
import { Pressable, StyleSheet, View } from 'react-native';
import { useAppTheme } from '@/ui/theme';
import type { LinkedResourceItem, LinkedType } from '../../rules/linked-entries';
import { TASK_MARKER_WIDTH, TASK_ROW_INSET } from '../../task-card/look';
import { type LinkedResourceAction, LinkedResourceMenu, MENU_SIZE } from '../menu/LinkedResourceMenu';
import { AddButton } from './AddButton';
import { LinkedGlyph } from './glyphs';
import { LinkedName } from './LinkedName';
import { useLinkedRow } from './useLinkedRow';

type Props = {
  type: LinkedType;
  item: LinkedResourceItem;
  actions?: readonly LinkedResourceAction[];
  expanded?: boolean;
  onPress?: () => void;
  onLongPress?: () => void;
  /**
   * Used only for an open checklist.
   */
  onAdd?: () => void;
  /**
   * Used only for an open note.
   */
  onAddImage?: () => void;
  onRename?: (name: string) => Promise<boolean>;
};

/** A note or checklist of the project itself, above its tasks. */
export function LinkedResourceRow(props: Props) {
  const { type, item, actions = [], expanded = false, onAdd, onAddImage, onRename, onLongPress } = props;
  const { colors } = useAppTheme();
  // The hook calls the normal press `onOpen`, so `onPress` is renamed on the way in. It offers
  // renaming for notes only, even if `onRename` is given for a checklist.
  const row = useLinkedRow({ type, item, onOpen: props.onPress, onLongPress, onRename });
  // Also decides on the spacer at the row's end. `LinkedResourceMenu` draws nothing without
  // actions, so an empty view as wide as `MENU_SIZE` keeps the image button in the same column as
  // in rows that have a menu.
  const showsImageButton = type === 'note' && expanded && !!onAddImage;
  return (
    <View style={[styles.row, { borderBottomColor: colors.borderSoft }]}>
      <Pressable
        {...row.pressable}
        aria-expanded={expanded}
        style={({ pressed }) => [styles.opener, pressed && styles.pressed]}
      >
        <View style={styles.marker}>
          <LinkedGlyph type={type} isOpen={expanded} size={20} />
        </View>
        <View style={styles.name}>
          <LinkedName row={row} item={item} lines={2} onRename={onRename} />
        </View>
      </Pressable>
      {type === 'checklist' && expanded && onAdd && <AddButton adds="item" onPress={onAdd} />}
      {showsImageButton && <AddButton adds="image" actsOnTouch={item._draft} onPress={onAddImage} />}
      <LinkedResourceMenu actions={actions} size={MENU_SIZE} />
      {showsImageButton && actions.length === 0 && <View style={styles.noMenu} />}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    minHeight: 48,
    marginHorizontal: TASK_ROW_INSET,
    flexDirection: 'row',
    alignItems: 'center',
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  opener: { flex: 1, minHeight: 48, flexDirection: 'row', alignItems: 'center' },
  pressed: { opacity: 0.75 },
  marker: { width: TASK_MARKER_WIDTH, height: 48, alignItems: 'center', justifyContent: 'center' },
  name: { flex: 1, paddingLeft: 6, paddingVertical: 4, flexDirection: 'row', alignItems: 'center' },
  noMenu: { width: MENU_SIZE },
});
