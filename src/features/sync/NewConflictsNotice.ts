import { usePathname, useRouter } from 'expo-router';
import { useEffect, useEffectEvent, useRef } from 'react';
import { userIdOf } from '@/data/identity';
import { getUser, subscribeSignIns } from '@/data/session';
import { listOpenConflicts } from '@/data/sync';
import { subscribeSyncStatus } from '@/data/sync/sync-status';
import { currentAppState, watchAppState } from '@/platform/app-state';
import { useIsSplashShown } from '@/shell/startup/splash-context';
import { useAppToast } from '@/ui/feedback';

const SCREEN = '/sync-issues';
const SHOWN_MS = 6000;

/**
 * Shows a toast about changes that the server has refused. Tapping the toast is the only way to the screen
 * where they are resolved. So the toast comes back at each launch, sign-in and return to the app until all
 * are resolved, and at once for new ones. Draws nothing itself.
 */
export function NewConflictsNotice(): null {
  const toast = useAppToast();
  const router = useRouter();
  const path = usePathname();
  const isSplashShown = useIsSplashShown();
  const toldUntil = useRef(0);

  const tell = useEffectEvent(async () => {
    const conflicts = await listOpenConflicts(userIdOf(await getUser()));
    const newest = Math.max(0, ...conflicts.map((conflict) => conflict.created_at));
    // In the background nobody would see the toast. It is shown on return instead.
    if (newest <= toldUntil.current || currentAppState() === 'background') return;
    toldUntil.current = newest;
    if (path === SCREEN) return;
    toast('Senkronizasyon sorunları', `Çakışmalar (${conflicts.length})`, {
      icon: 'alert-circle-outline',
      duration: SHOWN_MS,
      onPress: () => router.push(SCREEN),
    });
  });

  useEffect(() => {
    if (isSplashShown) return;
    const tellOfNew = () => void tell().catch(() => undefined);
    const tellOfAll = () => {
      toldUntil.current = 0;
      tellOfNew();
    };
    tellOfAll();
    const stops = [
      subscribeSyncStatus(({ summary }) => {
        if (summary?.conflict) tellOfNew();
      }),
      subscribeSignIns(tellOfAll),
      watchAppState((state) => {
        if (state === 'active') tellOfAll();
      }),
    ];
    return () => {
      for (const stop of stops) stop();
    };
  }, [isSplashShown]);

  return null;
}
