import { useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import { fonts, radius, spacing, useAppTheme } from '@/ui/theme';
import { hapticFeedback } from '@/ui/widgets';
import { toggleReply, usedReplies } from './quick-replies';

type Props = { value: string; onChange: (text: string) => void; disabled?: boolean };

/** Ready-made lines that a reviewer puts into the note, or takes out of it. */
export function QuickReplies({ value, onChange, disabled = false }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const [isOpen, setOpen] = useState(false);
  const texts: unknown = t('taskReview.quickReplies', { returnObjects: true });
  const replies = Object.values(texts ?? {}).filter((text) => typeof text === 'string');
  if (typeof texts !== 'object' || replies.length === 0) return null;
  const used = usedReplies(value, replies);
  return (
    <View style={[styles.box, { borderColor: isOpen ? colors.primaryMedium : colors.border }]}>
      <Pressable
        accessibilityRole="button"
        aria-expanded={isOpen}
        disabled={disabled}
        onPress={() => {
          hapticFeedback.light();
          setOpen(!isOpen);
        }}
        style={[styles.row, disabled && styles.disabled]}
      >
        <Ionicons name="chatbubble-ellipses-outline" size={18} color={colors.muted} />
        <Text numberOfLines={1} style={[styles.text, styles.strong, { color: colors.text }]}>
          {t('taskReview.quickRepliesTitle')}
        </Text>
        {used.length > 0 && (
          <Text style={[styles.badge, { color: colors.danger, backgroundColor: `${colors.danger}1F` }]}>
            {used.length}
          </Text>
        )}
        <Ionicons name={isOpen ? 'chevron-up' : 'chevron-down'} size={17} color={colors.muted} />
      </Pressable>
      {isOpen &&
        replies.map((reply) => {
          const isUsed = used.includes(reply);
          return (
            <Pressable
              key={reply}
              accessibilityRole="button"
              aria-selected={isUsed}
              disabled={disabled}
              onPress={() => {
                hapticFeedback.selection();
                onChange(toggleReply(value, reply));
                setOpen(false);
              }}
              style={[styles.row, styles.reply, { borderTopColor: colors.border }]}
            >
              <Text
                numberOfLines={2}
                style={[
                  styles.text,
                  isUsed && styles.strong,
                  { color: isUsed ? colors.danger : colors.text },
                ]}
              >
                {reply}
              </Text>
              {isUsed && <Ionicons name="checkmark" size={18} color={colors.danger} />}
            </Pressable>
          );
        })}
    </View>
  );
}

const styles = StyleSheet.create({
  box: { borderWidth: 1, borderRadius: radius.md },
  row: {
    minHeight: 44,
    paddingHorizontal: spacing.md,
    paddingVertical: spacing.sm,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
  },
  reply: { borderTopWidth: StyleSheet.hairlineWidth },
  disabled: { opacity: 0.5 },
  text: { flex: 1, fontFamily: fonts.regular, fontSize: 14, lineHeight: 19 },
  strong: { fontFamily: fonts.semibold },
  badge: {
    minWidth: 20,
    paddingHorizontal: 6,
    borderRadius: 10,
    overflow: 'hidden',
    textAlign: 'center',
    fontFamily: fonts.bold,
    fontSize: 12,
    lineHeight: 20,
  },
});
