import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import { KeyboardAwareScrollView } from 'react-native-keyboard-controller';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTranslation } from '@/i18n';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import { Button, TextField } from '@/ui/widgets';
import { Card } from '../../parts/Card';
import { Page } from '../../parts/Page';
import { Conversation } from './Conversation';
import { TicketCard } from './TicketCard';
import { useTicket } from './useTicket';

/** Requests in these states take no more replies. */
const ENDED = ['closed', 'rejected', 'duplicate'];
const LONGEST_REPLY = 10_000;

/** One support request, with what was said about it. */
export function SupportTicketDetail({ ticketId }: { ticketId: string }) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { bottom } = useSafeAreaInsets();
  const { ticket, isLoading, isBusy, reply, setReply, sendReply, reopen } = useTicket(ticketId);
  return (
    <Page title={String(ticket?.number || t('support.detailTitle'))} backLabel={t('support.title')}>
      {isLoading || !ticket ? (
        <View style={styles.center}>
          {isLoading ? (
            <ActivityIndicator size="large" color={colors.primary} />
          ) : (
            <Text style={[styles.missing, { color: colors.muted }]}>{t('support.loadFailedMessage')}</Text>
          )}
        </View>
      ) : (
        <KeyboardAwareScrollView
          bottomOffset={24}
          keyboardShouldPersistTaps="handled"
          showsVerticalScrollIndicator={false}
          contentContainerStyle={[styles.body, { paddingBottom: bottom + spacing.xl }]}
        >
          <TicketCard ticket={ticket} />
          <Conversation messages={ticket.messages ?? []} />
          {ticket.status === 'resolved' && (
            <View style={styles.button}>
              <Button
                label={t('support.reopen')}
                color={colors.primary}
                outlined
                disabled={isBusy}
                onPress={reopen}
              />
            </View>
          )}
          {!ENDED.includes(ticket.status) && (
            <Card title={t('support.reply')}>
              <TextField
                label={t('support.reply')}
                placeholder={t('support.replyPlaceholder')}
                value={reply}
                onChangeText={setReply}
                maxLength={LONGEST_REPLY}
                minHeight={90}
                editable={!isBusy}
              />
              <View style={styles.button}>
                <Button
                  label={t('support.sendReply')}
                  color={colors.primary}
                  busy={isBusy}
                  disabled={!reply.trim()}
                  onPress={() => void sendReply()}
                />
              </View>
            </Card>
          )}
        </KeyboardAwareScrollView>
      )}
    </Page>
  );
}

const styles = StyleSheet.create({
  center: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: spacing.xl },
  missing: { textAlign: 'center', fontFamily: fonts.regular, fontSize: 14, lineHeight: 21 },
  body: { gap: spacing.md, padding: spacing.lg },
  button: { flexDirection: 'row' },
});
