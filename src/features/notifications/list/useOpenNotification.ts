import { useNavigation, useRouter } from 'expo-router';
import { useRef } from 'react';
import { after } from '@/platform/clock';
import { takeInWorkspaceNews } from '../observer/workspace-news';
import { notificationNavigation } from '../routing';
import type { ListedNotification } from './category';

/** Replaces the screen with what a notification is about, once `prepare` has finished. */
export function useOpenNotification() {
  const router = useRouter();
  const navigation = useNavigation();
  const isOpening = useRef(false);

  return async (item: ListedNotification, prepare: () => Promise<void>) => {
    if (isOpening.current) return;
    isOpening.current = true;
    takeInWorkspaceNews(item);
    try {
      await prepare();
      const { route, parent } = notificationNavigation(item);
      // The user may have gone elsewhere meanwhile.
      if (!route || !navigation.isFocused()) return;
      router.replace(parent ?? route);
      if (parent && parent !== route) after(0, () => router.push(route));
    } finally {
      isOpening.current = false;
    }
  };
}
