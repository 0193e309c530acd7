import { usePathname, useRouter } from 'expo-router';
import { useEffect, useEffectEvent, useRef } from 'react';
import { userIdOf } from '@/data/identity';
import { getUser } from '@/data/session';
import { listConflicts } from '@/data/sync';
import { subscribeSyncStatus } from '@/data/sync-status';
import { currentAppState } from '@/platform/app-state';
import { now } from '@/platform/clock';
import { useIsSplashShown } from '@/shell/startup/splash-context';
import { useAppToast } from '@/ui/feedback';

const SCREEN = '/sync-issues';
const SHOWN_MS = 6000;

/** Tells of changes that the server has just refused, and leads to where they are settled. Draws nothing itself. */
export function NewConflictsNotice(): null {
  const toast = useAppToast();
  const router = useRouter();
  const path = usePathname();
  const isSplashShown = useIsSplashShown();
  const toldUntil = useRef(now());

  const tellOfNewOnes = useEffectEvent(async () => {
    const conflicts = await listConflicts(userIdOf(await getUser()));
    const unresolved = conflicts.filter((conflict) => conflict.resolution_status === 'unresolved');
    const newest = Math.max(0, ...unresolved.map((conflict) => conflict.created_at));
    // Away from the app nobody would see it: coming back starts a pass, which leads here again.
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
    const tell = () => void tellOfNewOnes().catch(() => undefined);
    // The pass at launch may have ended beneath the splash.
    tell();
    // The name of the status is soon overwritten by the refresh that follows; the count comes with the pass.
    return subscribeSyncStatus(({ summary }) => {
      if (summary?.conflict) tell();
    });
  }, [isSplashShown]);

  return null;
}
