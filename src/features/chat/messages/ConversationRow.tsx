import { Pressable, StyleSheet, Text, View } from 'react-native';
import type { ConversationSummary } from '@/data/conversations';
import { useTranslation } from '@/i18n';
import { useToday } from '@/ui/hooks/useToday';
import { Ionicons } from '@/ui/icons';
import { fonts, radius, spacing, useAppTheme } from '@/ui/theme';
import { shownText } from '@/ui/widgets';
import { conversationTitle, iconOf, previewText } from '../rules/conversations';
import { lastMessageTime } from '../rules/times';

type Props = { conversation: ConversationSummary; isUnread: boolean; onPress: () => void };

/** One conversation with its newest message. */
export function ConversationRow({ conversation, isUnread, onPress }: Props) {
  const { t, i18n } = useTranslation();
  const { colors } = useAppTheme();
  const today = useToday().getTime();
  const title = conversationTitle(conversation, t);
  const accent = isUnread ? colors.text : colors.muted;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={t('messagesPage.accessibility.openChat', { title })}
      aria-valuetext={isUnread ? t('notificationsPage.filters.unread') : undefined}
      onPress={onPress}
      style={({ pressed }) => [
        styles.row,
        { borderBottomColor: colors.border },
        pressed && { backgroundColor: colors.surfaceSoft },
      ]}
    >
      <View style={[styles.icon, { backgroundColor: isUnread ? colors.selected : colors.surfaceSoft }]}>
        <Ionicons name={iconOf(conversation)} size={19} color={accent} />
      </View>
      <View style={styles.texts}>
        <View style={styles.line}>
          <Text
            numberOfLines={1}
            style={[styles.title, isUnread && styles.unreadTitle, { color: colors.text }]}
          >
            {shownText(title)}
          </Text>
          <Text style={[styles.time, isUnread && styles.unreadText, { color: accent }]}>
            {lastMessageTime(conversation.lastMessage?.createdAt, today, i18n.language)}
          </Text>
        </View>
        <View style={styles.line}>
          <Text numberOfLines={1} style={[styles.preview, isUnread && styles.unreadText, { color: accent }]}>
            {shownText(previewText(conversation, t))}
          </Text>
          {isUnread && <View style={[styles.dot, { backgroundColor: colors.primary }]} />}
        </View>
      </View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: {
    minHeight: 68,
    paddingHorizontal: spacing.lg,
    paddingVertical: 10,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  icon: { width: 40, height: 40, borderRadius: radius.md, alignItems: 'center', justifyContent: 'center' },
  texts: { flex: 1, minWidth: 0, gap: 2 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  title: { flex: 1, fontFamily: fonts.medium, fontSize: 15, lineHeight: 20 },
  unreadTitle: { fontFamily: fonts.bold },
  time: { fontFamily: fonts.regular, fontSize: 11.5, lineHeight: 16 },
  preview: { flex: 1, fontFamily: fonts.regular, fontSize: 13, lineHeight: 18 },
  unreadText: { fontFamily: fonts.semibold },
  dot: { width: 8, height: 8, borderRadius: 4 },
});
