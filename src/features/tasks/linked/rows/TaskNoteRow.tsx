/*
 * Lays out a task's note as three columns: the branch icon, the note's own content and the
 * buttons. The content is drawn by the caller's `renderNote`, which gets the same press handlers
 * as the icon, so that both react alike. The columns are aligned at the top, which keeps the icon
 * and buttons beside the first line however tall the note grows.
 */
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { hasUnseenChanges } from '@/data/unseen-changes';
import { useSwipeShield } from '@/ui/row-list';
import { UnseenDot } from '@/ui/unseen';
import type { LinkedResourceItem } from '../../rules/linked-entries';
import { TASK_ROW_INSET } from '../../task-card/look';
import { type LinkedResourceAction, LinkedResourceMenu, MENU_SIZE } from '../menu/LinkedResourceMenu';
import { AddButton } from './AddButton';
import { BranchMarker } from './BranchMarker';
import { useLinkedRow } from './useLinkedRow';

/**
 * `open` and `longPress` are undefined when the row has no such action, so the content can tell
 * that it should not react.
 */
type Content = { expanded: boolean; open?: () => void; longPress?: () => void };

type Props = {
  item: LinkedResourceItem;
  expanded: boolean;
  actions?: readonly LinkedResourceAction[];
  onOpen?: () => void;
  onLongPress?: () => void;
  onAddImage?: () => void;
  /** Renders the note itself, whether it is open or not. */
  renderNote: (content: Content) => ReactNode;
};

/** The height of the text's first line, with the gaps around it. */
const LINE_HEIGHT = 38;

/** A note of a task. It shows its text in place of a name. */
export function TaskNoteRow(props: Props) {
  const { item, expanded, actions = [], onOpen, onLongPress, onAddImage } = props;
  // Without `onRename` the hook never enters renaming, so its presses depend on `onOpen` and
  // `onLongPress` alone. The hook's name serves only the icon's accessibility label here.
  const row = useLinkedRow({ type: 'note', item, onOpen, onLongPress });
  const shield = useSwipeShield();
  // An open note without actions has no menu, so the spacer below then fills the menu's width and
  // the image button stays in its column.
  const showsImageButton = expanded && !!onAddImage;
  return (
    <View style={styles.row} onTouchStart={expanded ? shield : undefined}>
      <Pressable {...row.pressable} aria-expanded={expanded} style={styles.icon}>
        <BranchMarker type="note" />
        <UnseenDot visible={hasUnseenChanges(item)} size={7} style={styles.dot} />
      </Pressable>
      <View style={styles.note}>
        {props.renderNote({ expanded, open: row.press, longPress: row.longPress })}
      </View>
      <View style={styles.buttons}>
        {showsImageButton && <AddButton adds="image" actsOnTouch={item._draft} onPress={onAddImage} />}
        <LinkedResourceMenu actions={actions} size={MENU_SIZE} />
        {showsImageButton && actions.length === 0 && <View style={styles.noMenu} />}
      </View>
    </View>
  );
}

/**
 * `icon` and `buttons` share `LINE_HEIGHT`, which centres both on the first line of text.
 */
const styles = StyleSheet.create({
  row: { paddingRight: TASK_ROW_INSET, flexDirection: 'row', alignItems: 'flex-start' },
  icon: { height: LINE_HEIGHT, alignItems: 'center', justifyContent: 'center' },
  dot: { position: 'absolute', top: 7, right: 8, marginRight: 0 },
  note: { flex: 1 },
  buttons: { height: LINE_HEIGHT, flexDirection: 'row', alignItems: 'center' },
  noMenu: { width: MENU_SIZE },
});
