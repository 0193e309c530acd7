import { useFocusEffect } from 'expo-router';
import { useCallback, useEffect, useState } from 'react';
import { watchComingBack } from '@/data/connection/coming-back';
import { useAppAlert } from '@/ui/feedback';
import { useStore } from '@/ui/hooks/useStore';
import { createHubData } from './hub-data';

/** The title of the alert, and the text in place of the cards if nothing could be loaded. */
export const LOAD_FAILURE = 'Bağlantı hatası';

/** The content of one page, loaded whenever the user comes to it, or back to the app. */
export function useHubData(workspaceId: string) {
  const showAlert = useAppAlert();
  const [store] = useState(() => createHubData(workspaceId));
  const { data, isLoading } = useStore(store);
  useEffect(() => store.watch(), [store]);

  /** Never fails. */
  const load = useCallback(
    (options?: { isForced?: boolean }) =>
      store.load(options).catch((error) => {
        console.error('Notlar yüklenemedi:', error);
        showAlert(LOAD_FAILURE, 'Notlar yüklenemedi. Lütfen tekrar deneyin.');
      }),
    [store, showAlert],
  );
  useFocusEffect(
    useCallback(() => {
      void load({ isForced: false });
      const readAgain = () => void store.load({ isForced: false, isQuiet: true }).catch(() => {});
      const stopWatching = watchComingBack(readAgain);
      return () => {
        stopWatching();
        store.leave();
      };
    }, [load, store]),
  );
  return { data, isLoading, load };
}
