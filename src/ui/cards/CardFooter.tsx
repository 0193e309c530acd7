import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { fonts } from '@/ui/theme';
import { FolderCardAssignees } from './assignees/FolderCardAssignees';
import type { AssigneeEntry } from './assignees/people';

type Props = {
  label: string | null;
  color: string;
  people: readonly AssigneeEntry[];
  users?: readonly AssigneeEntry[];
  before?: ReactNode;
  after?: ReactNode;
};

/** The row along a card's bottom edge: where the item belongs, and who takes part. */
export function CardFooter({ label, color, people, users, before, after }: Props) {
  return (
    <View style={styles.row}>
      {before}
      {!!label && (
        <Text numberOfLines={1} style={[styles.label, { color }]}>
          {label}
        </Text>
      )}
      {after}
      <View style={styles.people}>
        <FolderCardAssignees inline divider={!!label} size={14} values={people} users={users} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    position: 'absolute',
    left: 0,
    right: 15,
    bottom: -9,
    height: 34,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    // Room between the menu button and the avatars' count, which sticks out of its row.
    paddingRight: 6,
    pointerEvents: 'none',
  },
  label: { flexShrink: 1, fontFamily: fonts.bold, fontSize: 9, lineHeight: 12 },
  people: { flexShrink: 0 },
});
