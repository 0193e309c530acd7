import { useIsFocused } from 'expo-router';
import { useEffect, useEffectEvent, useState } from 'react';
import { api, type SupportTicket } from '@/data/api';
import { getConnectivity } from '@/data/connection/connectivity';
import { ownEntry } from '@/data/own-entry';
import { useTranslation } from '@/i18n';
import { useAppAlert, useFailureAlert } from '@/ui/feedback';
import { useLoad } from '@/ui/hooks/useLoad';
import { useStore } from '@/ui/hooks/useStore';
import { begunWriting } from '../begun-writing';
import { hasArrived, sendReply } from './send-reply';

/** One request with its conversation, as the server has it. */
export function useTicket(id: string) {
  const { t } = useTranslation();
  const showAlert = useAppAlert();
  const tellFailure = useFailureAlert();
  const [{ replies }] = useState(begunWriting);
  const reply = useStore(replies, (begun) => ownEntry(begun, id) ?? '');
  const setReply = (text: string) => replies.set({ [id]: text });
  const read = async () => {
    const answer = await api.getSupportTicket(id);
    if (hasArrived(answer, (ownEntry(replies.get(), id) ?? '').trim())) setReply('');
    return answer;
  };
  const ticket = useLoad(read, { of: id, when: useIsFocused(), keepsUp: true });
  const [isBusy, setIsBusy] = useState(false);

  const { error } = ticket;
  const tellLoadFailure = useEffectEvent(() =>
    tellFailure(t('support.loadFailedTitle'), error, t('support.loadFailedMessage')),
  );
  useEffect(() => {
    if (error !== undefined) tellLoadFailure();
  }, [error]);

  /** Runs `call` and shows the request that it returns. Returns false after a failure, which is shown. */
  async function send(call: () => Promise<SupportTicket>): Promise<boolean> {
    if (isBusy) return false;
    if (getConnectivity().isOnline !== true) {
      showAlert(t('support.replyOfflineTitle'), t('support.replyOfflineMessage'));
      return false;
    }
    setIsBusy(true);
    try {
      ticket.set(await call());
      return true;
    } catch (failure) {
      tellFailure(t('support.sendFailedTitle'), failure, t('support.sendFailedMessage'));
      return false;
    } finally {
      setIsBusy(false);
    }
  }

  return {
    ticket: ticket.data,
    isLoading: ticket.isLoading,
    isBusy,
    reply,
    setReply,
    async sendReply() {
      const text = reply.trim();
      const seen = ticket.data;
      if (!text || !seen || !(await send(() => sendReply(seen, text)))) return;
      // The user may have begun another reply meanwhile.
      if (ownEntry(replies.get(), id) === reply) setReply('');
    },
    reopen: () => void send(() => api.reopenSupportTicket(id)),
  };
}
