import { usePathname, useRouter } from 'expo-router';
import { useEffect, useEffectEvent, useRef } from 'react';
import { userIdOf } from '@/data/identity';
import { getUser, subscribeSignIns } from '@/data/session';
import { listConflicts } from '@/data/sync';
import { subscribeSyncStatus } from '@/data/sync/sync-status';
import { currentAppState, watchAppState } from '@/platform/app-state';
import { useIsSplashShown } from '@/shell/startup/splash-context';
import { useAppToast } from '@/ui/feedback';

const SCREEN = '/sync-issues';
const SHOWN_MS = 6000;

/**
 * Tells of changes that the server has refused, and leads to where they are settled: no other way does. So
 * undecided ones are told of at each launch, sign-in and return to the app, and new ones at once. Draws nothing.
 */
export function NewConflictsNotice(): null {
  const toast = useAppToast();
  const router = useRouter();
  const path = usePathname();
  const isSplashShown = useIsSplashShown();
  const toldUntil = useRef(0);

  const tell = useEffectEvent(async () => {
    const conflicts = await listConflicts(userIdOf(await getUser()));
    const unresolved = conflicts.filter((conflict) => conflict.resolution_status === 'unresolved');
    const newest = Math.max(0, ...unresolved.map((conflict) => conflict.created_at));
    // Away from the app nobody would see it: coming back leads here again.
    if (newest <= toldUntil.current || currentAppState() === 'background') return;
    toldUntil.current = newest;
    if (path === SCREEN) return;
    toast('Senkronizasyon sorunları', `Çakışmalar (${unresolved.length})`, {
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
    // The name of the status is soon overwritten by the refresh that follows; the count comes with the pass.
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
