import { StyleSheet, Text, View } from 'react-native';
import type { SupportTicketMessage } from '@/data/api';
import { dateOf } from '@/data/times';
import { useTranslation } from '@/i18n';
import { fonts, radius, spacing, useAppTheme } from '@/ui/theme';
import { Card } from '../../parts/Card';

export function Conversation({ messages }: { messages: SupportTicketMessage[] }) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  return (
    <Card title={t('support.conversation')}>
      {messages.length === 0 && (
        <Text style={[styles.text, { color: colors.muted }]}>{t('support.noMessages')}</Text>
      )}
      {messages.map(({ id, kind, author, body, createdAt }) => (
        <View
          key={id}
          style={[styles.bubble, { backgroundColor: kind === 'reply' ? colors.primarySurface : colors.bg }]}
        >
          <Text style={[styles.author, { color: colors.text }]}>
            {author?.name || t('support.supportTeam')}
          </Text>
          <Text selectable style={[styles.text, { color: colors.text }]}>
            {body}
          </Text>
          <Text style={[styles.time, { color: colors.muted }]}>{dateOf(createdAt)?.toLocaleString()}</Text>
        </View>
      ))}
    </Card>
  );
}

const styles = StyleSheet.create({
  bubble: { gap: 3, padding: spacing.md, borderRadius: radius.md },
  author: { fontFamily: fonts.bold, fontSize: 13, lineHeight: 18 },
  text: { fontFamily: fonts.regular, fontSize: 14, lineHeight: 21 },
  time: { fontFamily: fonts.regular, fontSize: 11, lineHeight: 15 },
});
