import { Pressable, StyleSheet, Text, View } from 'react-native';
import type { CommentReaction } from '@/data/api';
import { fonts, useAppTheme } from '@/ui/theme';
import { countReactions } from '../rules/reactions';

type Props = {
  reactions?: CommentReaction[];
  own: string | undefined;
  mine: boolean;
  onReaction?: (emoji: string) => void;
};

/** The reactions to a message, below its bubble. */
export function ReactionChips({ reactions, own, mine, onReaction }: Props) {
  const { colors } = useAppTheme();
  const counts = countReactions(reactions);
  if (counts.length === 0) return null;
  return (
    <View style={[styles.chips, mine && styles.mine]}>
      {counts.map(({ emoji, count }) => (
        <Pressable
          key={emoji}
          accessibilityRole="button"
          aria-selected={emoji === own}
          hitSlop={6}
          onPress={() => onReaction?.(emoji)}
          style={[
            styles.chip,
            { backgroundColor: colors.card, borderColor: colors.border },
            emoji === own && { backgroundColor: colors.selected, borderColor: colors.primaryMedium },
          ]}
        >
          <Text style={[styles.text, { color: colors.text }]}>{`${emoji} ${count}`}</Text>
        </Pressable>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  chips: { marginTop: -5, paddingHorizontal: 8, flexDirection: 'row', flexWrap: 'wrap', gap: 4 },
  mine: { justifyContent: 'flex-end' },
  chip: { paddingHorizontal: 7, paddingVertical: 1, borderWidth: 1, borderRadius: 12 },
  text: { fontFamily: fonts.medium, fontSize: 12, lineHeight: 18 },
});
