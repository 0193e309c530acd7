import { useRouter } from 'expo-router';
import { api } from '@/data/api';
import { referenceId } from '@/data/identity';
import type { Id } from '@/data/records';
import { pickIndicatorReminder } from '@/data/reminders';
import { subscribeReminderChanges } from '@/data/resource-caches';
import { useReminder } from '@/features/reminders';
import { useCountOf } from '@/ui/hooks/useCountOf';
import { useLoad } from '@/ui/hooks/useLoad';

const MOST = 100;

async function read(noteId: Id, workspaceId: Id) {
  const { items } = await api.getReminders({ workspaceId, limit: MOST }, { optional: true });
  const own = items.filter(({ source }) => source?.type === 'note' && referenceId(source.id) === noteId);
  const picked = pickIndicatorReminder(own);
  return picked && { id: String(picked.reminder._id), isOverdue: picked.state === 'overdue' };
}

/** The reminder shown in a note's header, and the action that creates a new one. */
export function useNoteReminder(noteId: Id | null, workspaceId: Id, title: string) {
  const router = useRouter();
  const { openReminder } = useReminder();
  const { data: reminder } = useLoad(() => read(String(noteId), workspaceId), {
    of: `${noteId}:${workspaceId}`,
    again: useCountOf(subscribeReminderChanges),
    when: noteId !== null,
  });
  return {
    reminder: reminder
      ? {
          isOverdue: reminder.isOverdue,
          open: () => router.push({ pathname: '/reminders/[id]', params: { id: reminder.id } }),
        }
      : null,
    remind: () => openReminder({ workspaceId, source: { type: 'note', id: String(noteId), title } }),
  };
}
