/*
 * Connects the note editor to the task screen. The row names the note, the screen's state supplies
 * refresh and image requests, and the editor's reports lead back to the store, the router or the
 * parent's toggle.
 */
import { useRouter } from 'expo-router';
import type { StyleProp, ViewStyle } from 'react-native';
import { hasUnseenChanges } from '@/data/unseen-changes';
import { NoteInlineDetail } from '@/features/notes';
import { useLinkedCreation } from '../create/useLinkedCreation';
import { linkedKey } from '../rules/linked-entries';
import type { LinkedRow } from '../rules/tree-rows';
import { patchLinked } from '../store/changes';
import { useIsSelecting, useScreen, useTaskScreen } from '../TaskScreenContext';
import { useMissingItem } from './useMissingItem';

/** Milliseconds for the keyboard to come up. */
const FIELD_DELAY_MS = 120;

type Props = {
  row: LinkedRow;
  /** A task's note shows its beginning while it is folded. */
  collapsed?: boolean;
  /**
   * Serves both directions: the editor gets it for expanding and, unless the note is folded, for
   * collapsing too.
   */
  onToggle?: () => void;
  onLongPress?: () => void;
  style?: StyleProp<ViewStyle>;
};

/** A linked note in its place on the screen. */
export function UnfoldedNote({ row, collapsed = false, onToggle, onLongPress, style }: Props) {
  const { owner, entry } = row;
  const { item } = entry;
  const { data, screen, isTrash, keepFocusedInputVisible } = useTaskScreen();
  const { discardFreshEmptyNote } = useLinkedCreation();
  const router = useRouter();
  const key = linkedKey(owner, entry);
  const isSelecting = useIsSelecting();
  const refreshKey = useScreen((state) => state.refreshKey);
  const imageRequest = useScreen((state) => state.noteImageRequests[key] ?? 0);
  // Asks the editor to open the image picker as it mounts. The key is set to null when that is
  // done, or a later mount would ask again.
  const wantsImage = useScreen((state) => state.pendingImageKey === key);
  // Only the note with the fresh id gets `onEmpty`, so an older note is not discarded when its
  // text is cleared.
  const isFresh = useScreen((state) => state.freshLinkedId === item._id);
  // Also takes away the way to the full page, but not the folding, which the parent decides.
  const readOnly = isTrash || isSelecting;
  const openFull = () => router.push({ pathname: '/blank-note', params: { id: String(item._id) } });
  // Patches only an entry that carries the mark, so seeing the same note again changes nothing.
  const markSeen = () =>
    item.hasUnseenChanges && data.accept(patchLinked(owner, 'note', item._id, { hasUnseenChanges: false }));

  return (
    <NoteInlineDetail
      noteId={item._id}
      refreshKey={refreshKey}
      style={style}
      readOnly={readOnly}
      collapsed={collapsed}
      emphasize={hasUnseenChanges(item)}
      imageRequest={imageRequest}
      pickImageOnMount={wantsImage}
      onPickImageOnMountDone={() => screen.set({ pendingImageKey: null })}
      onExpand={onToggle}
      onCollapse={collapsed ? undefined : onToggle}
      onLongPress={onLongPress}
      onEmpty={isFresh ? () => void discardFreshEmptyNote(owner, item) : undefined}
      onOpenFull={readOnly ? undefined : openFull}
      onMissing={useMissingItem(row)}
      onSeen={markSeen}
      onInputFocus={() => keepFocusedInputVisible(FIELD_DELAY_MS)}
    />
  );
}
