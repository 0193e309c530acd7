/*
 * Derives the reminder marks of one checklist from the reminders of its workspace. The hook loads
 * them again whenever a reminder change is announced, and `read` sorts one answer into the
 * checklist's own reminder and those of its items.
 */
import { api, type Reminder } from '@/data/api';
import { referenceId } from '@/data/identity';
import type { Id } from '@/data/records';
import { pickIndicatorReminder, reminderIndicatorState } from '@/data/reminders';
import { subscribeReminderChanges } from '@/data/resource-caches';
import { useCountOf } from '@/ui/hooks/useCountOf';
import { useLoad } from '@/ui/hooks/useLoad';

type Marks = {
  /** The checklist's reminder, which the alarm icon in its header opens. */
  own: { reminderId: Id; isOverdue: boolean } | null;
  /**
   * An item with several reminders appears here several times.
   */
  itemIds: readonly Id[];
};

/**
 * One shared object, so that renders without data return the same reference and don't look like a
 * change.
 */
const NONE: Marks = { own: null, itemIds: [] };
/**
 * The limit applies to the workspace's reminders together, before they are narrowed down to this
 * checklist.
 */
const MOST = 100;

/** Which reminders a checklist and its items have. */
export function useReminderMarks(checklistId: Id | null, workspaceId: Id, isWanted = true): Marks {
  // `String(null)` would give "null", but `when` holds the load back until there is an id.
  const { data } = useLoad(() => read(String(checklistId), workspaceId), {
    of: `${checklistId}:${workspaceId}`,
    again: useCountOf(subscribeReminderChanges),
    when: isWanted && checklistId !== null,
  });
  return data ?? NONE;
}

async function read(checklistId: Id, workspaceId: Id): Promise<Marks> {
  const { items } = await api.getReminders({ workspaceId, limit: MOST }, { optional: true });
  // Makes a filter for one source type. Item reminders also carry the checklist's id as
  // `source.id`; the item itself is in `source.itemId`.
  const ofThis =
    (type: string) =>
    ({ source }: Reminder) =>
      source?.type === type && referenceId(source.id) === checklistId;
  const own = pickIndicatorReminder(items.filter(ofThis('checklist')));
  return {
    own: own && { reminderId: own.reminder._id, isOverdue: own.state === 'overdue' },
    itemIds: items
      .filter(ofThis('checklistItem'))
      .filter((reminder) => reminder.source?.itemId && reminderIndicatorState(reminder))
      .map(({ source }) => String(source?.itemId)),
  };
}
