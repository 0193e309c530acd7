import { useIsFocused } from 'expo-router';
import { useState } from 'react';
import { api } from '@/data/api';
import { refreshInvitationBadge } from '@/data/badges';
import { codeOf, statusOf } from '@/data/connection/failure';
import { useAppAlert, useAppToast, useFailureAlert } from '@/ui/feedback';
import { useLoad } from '@/ui/hooks/useLoad';
import { useVerification } from '../invitations/useVerification';
import { useOneAction } from '../parts/useOneAction';
import { type Entry, type FriendLists, friendUserId, peopleIn } from './rules/friends';

async function readFriends(): Promise<FriendLists> {
  const [friends, incoming, sent] = await Promise.all([
    api.getFriends(),
    api.getFriendRequests(),
    api.getSentFriendRequests(),
  ]);
  void refreshInvitationBadge();
  return { friends: peopleIn(friends), incoming: peopleIn(incoming), sent: peopleIn(sent) };
}

/** The request or the friendship ended elsewhere: its row has to go. */
const isGone = (error: unknown) => codeOf(error) === 'FRIEND_REQUEST_NOT_FOUND' || statusOf(error) === 404;

export function useFriends() {
  const showToast = useAppToast();
  const showAlert = useAppAlert();
  const tellFailure = useFailureAlert();
  const { data, error, isLoading, reload } = useLoad(readFriends, { when: useIsFocused(), keepsUp: true });
  const [isRefreshing, setIsRefreshing] = useState(false);
  const { busy, run } = useOneAction();
  const verification = useVerification(run);

  async function refresh() {
    setIsRefreshing(true);
    await reload();
    setIsRefreshing(false);
  }

  const runAction = (entry: Entry, call: () => Promise<unknown>, success: string) =>
    void run(entry.id, {
      call,
      done: () => {
        showToast(success);
        return refresh();
      },
      failed: async (failure) => {
        if (codeOf(failure) === 'EMAIL_VERIFICATION_REQUIRED') return verification.sendForFriends();
        if (isGone(failure)) await refresh();
        tellFailure('İşlem tamamlanamadı', failure, 'Lütfen tekrar deneyin.');
      },
    });

  const nameOf = ({ user }: Entry) => user.fullName || 'Bu kullanıcı';
  return {
    lists: data ?? { friends: [], incoming: [], sent: [] },
    error,
    isLoading: isLoading && !isRefreshing,
    isRefreshing,
    refresh,
    /** The id of the row whose action is running. */
    busy,
    accept: (entry: Entry) =>
      runAction(entry, () => api.acceptFriendRequest(entry.id), 'Arkadaşlık isteği kabul edildi'),
    decline: (entry: Entry) =>
      runAction(entry, () => api.declineFriendRequest(entry.id), 'Arkadaşlık isteği reddedildi'),
    askToRemove: (entry: Entry) =>
      showAlert('Arkadaşlıktan çıkar', `${nameOf(entry)} arkadaşlarından çıkarılsın mı?`, [
        { text: 'İptal', style: 'cancel' },
        {
          text: 'Çıkar',
          style: 'destructive',
          onPress: () =>
            runAction(entry, () => api.removeFriend(friendUserId(entry)), 'Arkadaşlık kaldırıldı'),
        },
      ]),
    askToCancel: (entry: Entry) =>
      showAlert('İsteği iptal et', `${nameOf(entry)} için gönderilen istek iptal edilsin mi?`, [
        { text: 'Vazgeç', style: 'cancel' },
        {
          text: 'İptal Et',
          style: 'destructive',
          onPress: () =>
            runAction(entry, () => api.cancelFriendRequest(entry.id), 'Arkadaşlık isteği iptal edildi'),
        },
      ]),
  };
}

export type FriendActions = ReturnType<typeof useFriends>;
