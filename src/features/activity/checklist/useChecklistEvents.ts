import { useEffect, useState } from 'react';
import { api, type ChecklistEvent } from '@/data/api';
import type { Id } from '@/data/records';

type Events = { of: Id | null; list: readonly ChecklistEvent[]; loading: boolean; failed: boolean };
const NONE: Events = { of: null, list: [], loading: true, failed: false };

/** Reads a checklist's events at each showing. Those read last stay until the new ones arrive. */
export function useChecklistEvents(isShown: boolean, checklistId: Id | null | undefined): Events {
  const [events, setEvents] = useState(NONE);

  useEffect(() => {
    if (!isShown || !checklistId) return;
    let isWanted = true;
    const settle = (change: Partial<Events>) => {
      if (isWanted) setEvents((old) => ({ ...old, ...change, of: checklistId, loading: false }));
    };
    api.markActivitySeen('checklist', checklistId).catch(() => undefined);
    setEvents((old) => ({ ...(old.of === checklistId ? old : NONE), loading: true, failed: false }));
    api.getChecklistActivity(checklistId).then(
      (answer) => settle({ list: Array.isArray(answer?.events) ? answer.events : [] }),
      () => settle({ failed: true }),
    );
    return () => {
      isWanted = false;
    };
  }, [isShown, checklistId]);

  return events.of === checklistId ? events : NONE;
}
