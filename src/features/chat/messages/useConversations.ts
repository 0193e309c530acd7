import { useIsFocused } from 'expo-router';
import { useEffect, useEffectEvent, useState } from 'react';
import {
  type ConversationCacheData,
  hydrateConversationCache,
  refreshConversationCache,
  subscribeConversationCache,
} from '@/data/conversations';
import { createState } from '@/data/state';
import { useTranslation } from '@/i18n';
import { useCountOf } from '@/ui/hooks/useCountOf';
import { useReadAgain } from '@/ui/hooks/useReadAgain';
import { useStore } from '@/ui/hooks/useStore';
import { watchDeliveries } from '../delivery/news';

type Loaded = {
  copy: ConversationCacheData | null;
  isLoading: boolean;
  isRefreshing: boolean;
  failure: unknown;
};

const unreadIn = ({ unreadCounts }: ConversationCacheData): number =>
  Object.values(unreadCounts).reduce((sum, count) => sum + count, 0);

/** The user's conversations: first the device's copy, then the server's. */
export function useConversations() {
  const { t } = useTranslation();
  const [state] = useState(() =>
    createState<Loaded>({ copy: null, isLoading: true, isRefreshing: false, failure: null }),
  );
  const apply = (copy: ConversationCacheData | null) => {
    if (copy) state.set({ copy, isLoading: false });
  };

  async function load(): Promise<void> {
    try {
      apply(await hydrateConversationCache());
      apply(await refreshConversationCache({ force: true }));
      state.set({ failure: null });
    } catch (failure) {
      console.warn(t('messagesPage.errors.load'), (failure as Error).message);
      state.set({ failure });
    }
    state.set({ isLoading: false, isRefreshing: false });
  }

  const isFocused = useIsFocused();
  const loadAnew = useEffectEvent(() => void load());
  // A message may be delivered only after its chat was left.
  const deliveries = useCountOf(watchDeliveries);
  // biome-ignore lint/correctness/useExhaustiveDependencies: `deliveries` stands for what is read
  useEffect(() => {
    if (isFocused) loadAnew();
  }, [isFocused, deliveries]);
  const shown = useStore(state);
  useReadAgain(isFocused && shown.failure, () => void load());
  const takeIn = useEffectEvent((copy: ConversationCacheData) => {
    const before = state.get().copy;
    state.set({ copy, isLoading: false });
    // What isn't unread any more may have been deleted, and still be the last message here.
    if (isFocused && before && unreadIn(copy) < unreadIn(before)) void load();
  });
  useEffect(() => subscribeConversationCache((copy) => takeIn(copy)), []);
  return {
    ...shown,
    load,
    pull() {
      state.set({ isRefreshing: true });
      void load();
    },
    /** Removes the unread mark before the server knows that the conversation was read. */
    showAsRead: (chatKey: string) =>
      state.set(({ copy }) =>
        copy ? { copy: { ...copy, unreadKeys: copy.unreadKeys.filter((key) => key !== chatKey) } } : {},
      ),
  };
}
