/*
 * Shows a person's avatar beside their name on one line, or nothing when there is no person.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { Person } from '@/data/records';
import { fonts, useAppTheme } from '@/ui/theme';
import { UserAvatar } from '@/ui/widgets';
import { personName } from '../rules/entries';

export function PersonRow({ person, size = 22 }: { person?: Person | null; size?: number }) {
  const { colors } = useAppTheme();
  // Callers may pass null or undefined, as for a submission without submittedBy.
  if (!person) return null;
  return (
    <View style={styles.row}>
      <UserAvatar user={person} size={size} />
      <Text numberOfLines={1} style={[styles.name, { color: colors.text }]}>
        {personName(person)}
      </Text>
    </View>
  );
}

/**
 * Both the row and the name can shrink, so a long name is cut off before it pushes its neighbours
 * out.
 */
const styles = StyleSheet.create({
  row: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: 6 },
  name: { flexShrink: 1, fontFamily: fonts.medium, fontSize: 13, lineHeight: 18 },
});
