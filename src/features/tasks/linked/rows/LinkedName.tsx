/*
 * Shows a linked item's name with its mark for unseen changes, or swaps both for a text field
 * while the item is being renamed. The state of the renaming lives in the row's `useLinkedRow`,
 * and the field ends it through `row.endRenaming`.
 */
import { StyleSheet, Text } from 'react-native';
import { hasUnseenChanges } from '@/data/unseen-changes';
import { fonts, useAppTheme } from '@/ui/theme';
import { UnseenDot, unseenTitleStyle } from '@/ui/unseen';
import { FIELD_LIMITS } from '@/ui/widgets';
import { EditableTitle } from '../../editing/EditableTitle';
import type { LinkedResourceItem } from '../../rules/linked-entries';
import type { useLinkedRow } from './useLinkedRow';

type Props = {
  /**
   * Must come from the same hook call that drives the row's presses, or the field would neither
   * open nor close with them.
   */
  row: ReturnType<typeof useLinkedRow>;
  item: LinkedResourceItem;
  lines: number;
  onRename?: (name: string) => Promise<boolean>;
};

/** The name of a linked item, or the field in which it is changed. */
export function LinkedName({ row, item, lines, onRename }: Props) {
  const { colors } = useAppTheme();
  // The field starts with `row.stored`, which is empty for an unnamed item, so the placeholder in
  // `row.name` can't be saved as a name.
  if (row.isRenaming && onRename) {
    return (
      <EditableTitle
        id={item._id}
        value={row.stored}
        maxLength={FIELD_LIMITS.noteTitle}
        onCommit={onRename}
        onDone={row.endRenaming}
        style={[styles.name, styles.field, { color: colors.text }]}
      />
    );
  }
  const isUnseen = hasUnseenChanges(item);
  return (
    <>
      <UnseenDot visible={isUnseen} />
      <Text numberOfLines={lines} style={[styles.name, { color: colors.text }, isUnseen && unseenTitleStyle]}>
        {row.name}
      </Text>
    </>
  );
}

const styles = StyleSheet.create({
  name: { flex: 1, minWidth: 0, fontFamily: fonts.semibold, fontSize: 14, lineHeight: 19 },
  field: { minWidth: 0, height: 36, padding: 0 },
});
