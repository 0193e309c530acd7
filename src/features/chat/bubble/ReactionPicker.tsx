import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import { useAppTheme } from '@/ui/theme';
import { QUICK_REACTION_EMOJIS, REACTION_EMOJIS } from '../rules/reactions';
import { FloatingMenu, type FloatingMenuProps } from './FloatingMenu';

type Props = Omit<FloatingMenuProps, 'children'> & {
  isExpanded: boolean;
  own: string | undefined;
  onReaction?: (emoji: string) => void;
  onMore?: () => void;
};

/** Emojis to answer a message with: a few in a row, or all of them. */
export function ReactionPicker({ isExpanded, own, onReaction, onMore, ...menu }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const emojis = isExpanded ? REACTION_EMOJIS : QUICK_REACTION_EMOJIS;
  return (
    <FloatingMenu {...menu}>
      <View style={[styles.emojis, isExpanded && styles.all]}>
        {emojis.map((emoji) => (
          <Pressable
            key={emoji}
            accessibilityRole="button"
            accessibilityLabel={t('chatBubble.reactWith', { emoji })}
            aria-selected={emoji === own}
            onPress={() => onReaction?.(emoji)}
            style={[styles.option, emoji === own && { backgroundColor: colors.selected }]}
          >
            <Text allowFontScaling={false} style={[styles.emoji, { color: colors.text }]}>
              {emoji}
            </Text>
          </Pressable>
        ))}
        {!isExpanded && (
          <Pressable
            accessibilityRole="button"
            accessibilityLabel={t('chatBubble.showMoreReactions')}
            onPress={onMore}
            style={[styles.option, { backgroundColor: colors.surfaceSoft }]}
          >
            <Ionicons name="add" size={20} color={colors.text} />
          </Pressable>
        )}
      </View>
    </FloatingMenu>
  );
}

const SIZE = 34;

const styles = StyleSheet.create({
  emojis: { flexDirection: 'row' },
  all: { width: 8 * SIZE, flexWrap: 'wrap' },
  option: {
    width: SIZE,
    height: SIZE,
    borderRadius: SIZE / 2,
    alignItems: 'center',
    justifyContent: 'center',
  },
  emoji: { fontSize: 21, lineHeight: 27 },
});
