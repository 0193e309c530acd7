import { useRouter } from 'expo-router';
import { ActivityIndicator, Pressable, StyleSheet, Text, View } from 'react-native';
import type { SupportTicket } from '@/data/api';
import { useTranslation } from '@/i18n';
import { userErrorMessage } from '@/ui/feedback';
import { Ionicons } from '@/ui/icons';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import { Card } from '../parts/Card';

type Props = { data?: SupportTicket[]; error?: unknown; isLoading: boolean };

/** The requests that the server has. */
export function TicketsCard({ data: tickets = [], error, isLoading }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const router = useRouter();
  return (
    <Card title={t('support.myTickets')}>
      {isLoading && <ActivityIndicator color={colors.primary} />}
      {!isLoading && tickets.length === 0 && (
        <Text style={[styles.text, { color: colors.muted }]}>
          {error ? userErrorMessage(error, t('support.loadFailedMessage')) : t('support.empty')}
        </Text>
      )}
      {!isLoading &&
        tickets.map(({ id, subject, number, status }) => (
          <Pressable
            key={id}
            accessibilityRole="button"
            onPress={() => router.push({ pathname: '/profile/support/[id]', params: { id } })}
            style={({ pressed }) => [styles.row, pressed && styles.pressed]}
          >
            <View style={styles.texts}>
              <Text numberOfLines={2} style={[styles.subject, { color: colors.text }]}>
                {subject}
              </Text>
              <Text style={[styles.text, { color: colors.muted }]}>
                {`${number} · ${t(`support.status.${status}`)}`}
              </Text>
            </View>
            <Ionicons name="chevron-forward" size={18} color={colors.muted} />
          </Pressable>
        ))}
    </Card>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.md, minHeight: 44 },
  pressed: { opacity: 0.6 },
  texts: { flex: 1, gap: 2 },
  subject: { fontFamily: fonts.bold, fontSize: 14, lineHeight: 20 },
  text: { fontFamily: fonts.regular, fontSize: 13, lineHeight: 18 },
});
