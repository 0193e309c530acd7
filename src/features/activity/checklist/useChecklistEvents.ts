import { useEffect } from 'react';
import { api, type ChecklistActivityEvent } from '@/data/api';
import type { Id } from '@/data/records';
import { useLoad } from '@/ui/hooks/useLoad';

type Events = { list: readonly ChecklistActivityEvent[]; loading: boolean; failed: boolean };

async function readEvents(checklistId: Id): Promise<ChecklistActivityEvent[]> {
  const answer = await api.getChecklistActivity(checklistId);
  return Array.isArray(answer?.events) ? answer.events : [];
}

/** Reads a checklist's events each time they are shown. The previous ones stay until the new ones arrive. */
export function useChecklistEvents(isShown: boolean, checklistId: Id | null | undefined): Events {
  const id = checklistId ?? '';
  const isRead = isShown && id !== '';
  useEffect(() => {
    if (isRead) api.markActivitySeen('checklist', id).catch(() => undefined);
  }, [isRead, id]);
  const { data = [], isLoading, error } = useLoad(() => readEvents(id), { of: id, when: isRead });
  return { list: data, loading: isLoading, failed: error !== undefined };
}
