/*
 * Draws the two strips that show which message the composer is working on: an older one being
 * edited, or one being answered. Both hold no state: what they show comes from props, translations
 * and the theme, and pressing the control at the right calls `onCancel`, which may be absent. They
 * share one set of styles, so their row layout and type match.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';
import type { CommentReply } from '@/data/api';
import { useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import { fonts, useAppTheme } from '@/ui/theme';
import { shownText } from '@/ui/widgets';
import { quoteTexts } from '../rules/people';

/** Says that an older message is being changed. */
export function EditBar({ onCancel }: { onCancel?: () => void }) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  return (
    <View style={styles.bar}>
      <Ionicons name="pencil" size={15} color={colors.primary} />
      <Text numberOfLines={1} style={[styles.name, styles.fill, { color: colors.text }]}>
        {t('chatInput.editing')}
      </Text>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={t('chatInput.cancelEdit')}
        hitSlop={10}
        onPress={onCancel}
      >
        <Text style={[styles.name, { color: colors.muted }]}>X</Text>
      </Pressable>
    </View>
  );
}

/** The message that is being answered. */
export function ReplyBar({ target, onCancel }: { target: CommentReply; onCancel?: () => void }) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  // Translated here, where the hook is at hand, and passed to `quoteTexts`, which returns the name
  // and the line to quote.
  const words = { message: t('chatBubble.messageFallback'), photo: t('chatBubble.photo') };
  const { name, text } = quoteTexts(target, words);
  return (
    <View style={[styles.bar, styles.reply, { borderLeftColor: colors.primary }]}>
      <View style={styles.fill}>
        <Text numberOfLines={1} style={[styles.name, { color: colors.text }]}>
          {name}
        </Text>
        <Text numberOfLines={1} style={[styles.text, { color: colors.muted }]}>
          {shownText(text)}
        </Text>
      </View>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={t('chatInput.cancelReply')}
        hitSlop={10}
        onPress={onCancel}
      >
        <Ionicons name="close" size={19} color={colors.muted} />
      </Pressable>
    </View>
  );
}

/**
 * Later entries of a style array win: the 52 of `reply` replaces the 34 of `bar`, which leaves
 * room for two lines of 18. `fill` takes the width that the cancel control leaves, so a long text
 * is cut short instead of pushing it out.
 */
const styles = StyleSheet.create({
  bar: { minHeight: 34, paddingHorizontal: 10, flexDirection: 'row', alignItems: 'center', gap: 8 },
  // Keeps the line at the left clear of the round corner above.
  reply: { minHeight: 52, marginTop: 4, marginBottom: 4, marginLeft: 8, borderLeftWidth: 3, borderRadius: 4 },
  fill: { flex: 1 },
  name: { fontFamily: fonts.semibold, fontSize: 13, lineHeight: 18 },
  text: { fontFamily: fonts.regular, fontSize: 13, lineHeight: 18 },
});
