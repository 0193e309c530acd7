import { useIsFocused } from 'expo-router';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { api } from '@/data/api';
import { getConnectivity, isOffline, subscribeConnectivity } from '@/data/connection/connectivity';
import { noConnection } from '@/data/connection/exchange';
import { hadNoConnection } from '@/data/connection/failure';
import { currentSession, SessionEnded } from '@/data/session';
import { useTranslation } from '@/i18n';
import { deviceDetails } from '@/platform/device-details';
import { useAppAlert, useFailureAlert } from '@/ui/feedback';
import { useLoad } from '@/ui/hooks/useLoad';
import { useStore } from '@/ui/hooks/useStore';
import { useWorkspace } from '@/ui/workspace';
import { begunWriting } from './begun-writing';
import { sendDrafts, supportDelivery, whileDelivering } from './delivery';
import { listSupportDrafts, removeSupportDraft, type SupportDraft, saveSupportDraft } from './draft-store';
import { EMPTY_FORM, isComplete } from './request-form';

/** A connection that isn't confirmed yet counts as offline. */
const isOnline = () => getConnectivity().isOnline === true;

async function readTickets() {
  if (isOffline()) throw noConnection();
  const tickets = await api.getSupportTickets();
  return Array.isArray(tickets) ? tickets : [];
}

/** The user's requests: those being written, those that wait on the device, and those at the server. */
export function useSupport() {
  const { t } = useTranslation();
  const showAlert = useAppAlert();
  const tellFailure = useFailureAlert();
  const { activeWorkspace } = useWorkspace();
  // From the sign-in: the workspaces may be unknown, if the server can't be reached.
  const { data: userId = '' } = useLoad(() => currentSession().userId());
  const [{ form, formIsInDraft }] = useState(begunWriting);
  const { isBusy, runs } = useStore(supportDelivery);
  const when = useIsFocused() && userId !== '';
  const tickets = useLoad(readTickets, { of: userId, again: runs, when, keepsUp: true });
  const drafts = useLoad(() => listSupportDrafts(userId), { of: userId, again: runs, when });
  const { error } = tickets;
  useEffect(() => {
    if (error !== undefined && !hadNoConnection(error)) console.error('Support list failed', error);
  }, [error]);

  const workspaceInForce = () => {
    const { workspaceId } = form.get();
    return workspaceId ?? String(activeWorkspace?._id ?? activeWorkspace?.id ?? '');
  };
  const resetForm = () => form.set(({ workspaceId }) => ({ ...EMPTY_FORM, workspaceId }));

  const tellOutcome = (failure: unknown) => {
    if (failure === undefined) showAlert(t('support.sentTitle'), t('support.sentMessage'));
    // No alert after signing out: the user finds the request among their drafts next time.
    else if (!(failure instanceof SessionEnded))
      tellFailure(t('support.sendFailedTitle'), failure, t('support.sendFailedMessage'));
  };

  async function deliver() {
    const { subject, description, attachments, includeDeviceInfo } = form.get();
    let draft: SupportDraft;
    try {
      draft = await saveSupportDraft(userId, {
        subject: subject.trim(),
        description: description.trim(),
        workspaceId: workspaceInForce() || null,
        attachments,
        includeDeviceInfo,
        deviceInfo: includeDeviceInfo ? deviceDetails() : null,
      });
    } catch (failure) {
      console.error('Support submit failed', failure);
      return tellOutcome(failure);
    }
    formIsInDraft();
    if (!isOnline()) {
      resetForm();
      return showAlert(t('support.savedOfflineTitle'), t('support.savedOfflineMessage'));
    }
    const failure = await sendDrafts(userId, [draft]);
    // The draft has everything by now: sending the form again would make a second request.
    resetForm();
    tellOutcome(failure);
  }

  const sendAll = () => {
    if (!isOnline()) return;
    void whileDelivering(async () => {
      const waiting = await listSupportDrafts(userId);
      if (waiting.length > 0) tellOutcome(await sendDrafts(userId, waiting));
    });
  };

  useDraftsPrompt(userId, sendAll, drafts.reload);

  return {
    form,
    tickets,
    drafts: drafts.data ?? [],
    isBusy,
    workspaceInForce,
    sendAll,
    submit() {
      // Drafts are stored by user. Just after the page has opened, the device may still be reading who that is.
      if (!userId) return;
      if (isComplete(form.get())) void whileDelivering(deliver);
      else showAlert(t('support.incompleteTitle'), t('support.incompleteMessage'));
    },
    async removeDraft(id: string) {
      if (supportDelivery.get().isBusy) return;
      await removeSupportDraft(userId, id);
      await Promise.all([drafts.reload(), tickets.reload()]);
    },
  };
}

/** Asks whether to send the drafts: when the screen opens online, and whenever the connection comes back. */
function useDraftsPrompt(userId: string, sendAll: () => void, reload: () => Promise<void>): void {
  const { t } = useTranslation();
  const showAlert = useAppAlert();
  const hasAsked = useRef(false);

  const ask = useEffectEvent(async () => {
    void reload();
    const waiting = await listSupportDrafts(userId);
    if (waiting.length === 0 || hasAsked.current || supportDelivery.get().isBusy) return;
    hasAsked.current = true;
    showAlert(t('support.draftsReadyTitle'), t('support.draftsReadyMessage', { count: waiting.length }), [
      { text: t('common.cancel'), style: 'cancel' },
      { text: t('support.sendNow'), onPress: sendAll },
    ]);
  });

  useEffect(() => {
    if (!userId) return;
    return subscribeConnectivity((state) => {
      if (state.isOnline) ask().catch((error) => console.error('Support list failed', error));
      else hasAsked.current = false;
    });
  }, [userId]);
}

export type Support = ReturnType<typeof useSupport>;
