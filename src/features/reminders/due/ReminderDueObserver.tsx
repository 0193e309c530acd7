/*
 * Draws the card of the due reminder held in `dueCard`, and keeps that store supplied. Two sources
 * fill it: the watch, which reads the reminders, and the alerts of this device, which arrive
 * through `watchAlerts`. The alert listener runs even while the card can't be drawn, so a reminder
 * may wait in the store until the splash ends or the app is in front. The buttons act through
 * `due-card`, and once the store is empty the watch looks for the next reminder.
 */
import { usePathname, useRouter } from 'expo-router';
import { useEffect, useState } from 'react';
import { type TextKey, useTranslation } from '@/i18n';
import { loadAlarms } from '@/platform/alerts/alarms';
import type { DeviceNotification } from '@/platform/alerts/notification-service';
import { getNotificationsModule } from '@/platform/alerts/notifications';
import { currentAppState, watchAppState } from '@/platform/app-state';
import { now } from '@/platform/clock';
import { isSignInPath } from '@/shell/sign-in-paths';
import { useIsSplashShown } from '@/shell/startup/splash-context';
import { useAppToast } from '@/ui/feedback';
import { useStore } from '@/ui/hooks/useStore';
import { DueCard } from './DueCard';
import { closeDue, completeDue, dueCard, snoozeDue, watchReminderEnds } from './due-card';
import { showDelivered } from './due-check';
import { createReminderWatch } from './reminder-watch';

/**
 * Time 0 lies before any due time, so nothing is held back. Setting this same object again causes
 * no new render.
 */
const NOWHERE = { path: '', at: 0 };
const appState = { get: currentAppState, subscribe: watchAppState };

/** Looks for reminders that have come due, and shows them one at a time. */
export function ReminderDueObserver() {
  const { t } = useTranslation();
  const router = useRouter();
  const showToast = useAppToast();
  const path = usePathname();
  const isSigningIn = isSignInPath(path);
  const { due, busy } = useStore(dueCard);
  const isSplashShown = useIsSplashShown();
  // A card that opened in the background would never show.
  const isInFront = useStore(appState) === 'active';

  useEffect(() => watchReminderEnds(), []);
  useEffect(() => watchAlerts((alert) => void showDelivered(alert).catch(() => undefined)), []);

  // The page that the card's "View" has opened, and when. Reminders that were due by then wait until the user
  // leaves the page.
  const [viewed, setViewed] = useState(NOWHERE);
  // Arriving at the viewed page keeps the mark, as the paths match; moving to any other page drops
  // it.
  useEffect(() => setViewed((old) => (old.path === path ? old : NOWHERE)), [path]);

  // Created once, as the watch keeps its timer and its `since` between renders.
  const [watch] = useState(createReminderWatch);
  const hasCard = due !== null;
  // Must stay above the next effect: effects run in order, and a check finds the watch over until
  // `start` has run.
  useEffect(() => (isSigningIn ? undefined : watch.start()), [isSigningIn, watch]);
  // Runs again when a card closes, so that the next due reminder follows at once, and when
  // `viewed` is dropped, so that those held back appear.
  useEffect(() => {
    if (!isSigningIn && !hasCard) watch.look(viewed.at);
  }, [isSigningIn, hasCard, viewed.at, watch]);

  /** A reminder that was completed elsewhere is reported as completed, whichever button was pressed. */
  const run = async (action: typeof completeDue, errorKey: TextKey) => {
    try {
      const outcome = await action();
      // Thrown so that the catch below shows it under the title of the pressed button.
      if (outcome === 'nothingOpen') throw new Error(t('remindersPage.due.nothingToComplete'));
      // A snooze, or null because another action is running, ends without a toast.
      if (outcome !== 'completed') return;
      showToast(t('remindersPage.detail.completed'), t('remindersPage.detail.completedBody'), {
        icon: 'checkmark-circle-outline',
      });
    } catch (error) {
      showToast(t(errorKey), error, { icon: 'alert-circle-outline' });
    }
  };

  if (!due || isSplashShown || !isInFront) return null;
  return (
    <DueCard
      due={due}
      busy={busy}
      onComplete={() => void run(completeDue, 'remindersPage.detail.completeError')}
      onSnooze={() => void run(snoozeDue, 'remindersPage.detail.snoozeError')}
      onView={() => {
        void closeDue(due);
        if (!due._id) return;
        // The path must equal what `usePathname` gives on arrival, or the effect above drops the
        // mark.
        setViewed({ path: `/reminders/${encodeURIComponent(due._id)}`, at: now() });
        // The time of the occurrence, not of the alert: an alert at 08:45 for 09:00 passes 09:00.
        const at = new Date(due._occurrenceAt).toISOString();
        router.push({ pathname: '/reminders/[id]', params: { id: due._id, at } });
      }}
      onClose={() => void closeDue(due)}
    />
  );
}

/** Reports the alerts of this device that come while the app is open. */
function watchAlerts(listener: (alert: DeviceNotification) => void): () => void {
  // The modules load asynchronously. Without this flag, listeners added after the cleanup would
  // never be removed.
  let isOver = false;
  const stops: (() => void)[] = [];
  const listen = async () => {
    const [notifications, alarms] = await Promise.all([getNotificationsModule(), loadAlarms()]);
    if (isOver) return;
    if (notifications) stops.push(notifications.onReceived(listener));
    if (alarms) stops.push(alarms.onDelivered(listener));
  };
  listen().catch((error) => console.warn('Hatırlatıcı dinleyicisi başlatılamadı:', error?.message));
  return () => {
    isOver = true;
    for (const stop of stops) stop();
  };
}
