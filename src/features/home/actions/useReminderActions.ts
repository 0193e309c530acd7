import { referenceId } from '@/data/identity';
import { completeReminder, type OccurrenceOutcome } from '@/data/reminders';
import { snoozeReminder } from '@/features/reminders';
import { useTranslation } from '@/i18n';
import { now } from '@/platform/clock';
import { hapticFeedback } from '@/ui/widgets';
import { patchReminderEntry } from '../content/home-content';
import type { HomeData } from '../content/home-data';
import type { HomeReminderEntry } from '../content/reminder-entries';
import type { ShowToast } from './useHomeToast';

const SNOOZE_MS = 15 * 60_000;

type Options = { data: HomeData; showToast: ShowToast; onComplete: () => void };

/** Completes or snoozes one occurrence of a reminder. Both need a connection. */
export function useReminderActions({ data, showToast, onComplete }: Options) {
  const { t } = useTranslation();

  async function act(
    { _key }: HomeReminderEntry,
    fields: Partial<HomeReminderEntry>,
    send: () => Promise<OccurrenceOutcome>,
  ): Promise<void> {
    hapticFeedback.light();
    try {
      const outcome = await data.change(patchReminderEntry(_key, fields), async () => {
        const result = await send();
        if (result === 'nothingOpen') throw new Error('The occurrence can be neither completed nor put off.');
        return result;
      });
      showToast(t(`remindersPage.detail.${outcome}`));
    } catch {
      showToast(t('home.toast.actionFailed'));
    }
  }

  return {
    completeReminderEntry(entry: HomeReminderEntry): void {
      onComplete();
      data.linger(entry._key);
      void act(entry, { _done: true }, () =>
        completeReminder(referenceId(entry), Date.parse(entry._dueAt), entry._occurrenceId),
      );
    },
    snoozeReminderEntry(entry: HomeReminderEntry): void {
      const until = new Date(now() + SNOOZE_MS).toISOString();
      void act(entry, { _date: until }, () =>
        snoozeReminder(entry, Date.parse(entry._dueAt), entry._occurrenceId),
      );
    },
  };
}
