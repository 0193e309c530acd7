import { usePathname, useRouter } from 'expo-router';
import { useEffect, useEffectEvent, useRef } from 'react';
import { userIdOf } from '@/data/identity';
import { getUser } from '@/data/session';
import { listConflicts } from '@/data/sync';
import { subscribeSyncStatus } from '@/data/sync-status';
import { now } from '@/platform/clock';
import { useAppToast } from '@/ui/feedback';

const SCREEN = '/sync-issues';
const SHOWN_MS = 6000;

/** Tells of changes that the server has just refused, and leads to where they are settled. Draws nothing itself. */
export function NewConflictsNotice(): null {
  const toast = useAppToast();
  const router = useRouter();
  const path = usePathname();
  const toldUntil = useRef(now());

  const tellOfNewOnes = useEffectEvent(async () => {
    const conflicts = await listConflicts(userIdOf(await getUser()));
    const unresolved = conflicts.filter((conflict) => conflict.resolution_status === 'unresolved');
    const newest = Math.max(0, ...unresolved.map((conflict) => conflict.created_at));
    if (newest <= toldUntil.current) return;
    toldUntil.current = newest;
    if (path === SCREEN) return;
    toast('Senkronizasyon sorunları', `Çakışmalar (${unresolved.length})`, {
      icon: 'alert-circle-outline',
      duration: SHOWN_MS,
      onPress: () => router.push(SCREEN),
    });
  });

  // The name of the status is soon overwritten by the refresh that follows; the count comes with the pass.
  useEffect(
    () =>
      subscribeSyncStatus(({ summary }) => {
        if (summary?.conflict) tellOfNewOnes().catch(() => undefined);
      }),
    [],
  );

  return null;
}
