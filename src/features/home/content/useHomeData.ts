import { useIsFocused } from 'expo-router';
import { useEffect, useState } from 'react';
import { watchComingBack } from '@/data/connection/coming-back';
import { needsPin } from '@/data/project-lock';
import { after, now } from '@/platform/clock';
import { dayAfter } from '@/ui/calendar-days';
import { useStore } from '@/ui/hooks/useStore';
import { useIsBehindPin, useProjectLock } from '@/ui/project-lock';
import type { HomeContent } from './home-content';
import { createHomeData } from './home-data';

/** The next time at which home changes without new data: a reminder comes due, or another day begins. */
function nextChangeAt({ reminders }: HomeContent, now: Date): number {
  const midnight = dayAfter(now).getTime();
  const coming = reminders.map(({ _date }) => Date.parse(_date)).filter((at) => at > now.getTime());
  return Math.min(midnight, ...coming);
}

/** The state of home, loaded again whenever the user comes to it and when the day changes. */
export function useHomeData() {
  const [data] = useState(createHomeData);
  const state = useStore(data);
  const known = useStore(data.content);
  const lock = useProjectLock();
  const isBehindPin = useIsBehindPin();
  const isFocused = useIsFocused();
  useEffect(() => data.watch(), [data]);

  useEffect(() => {
    if (!isFocused) return;
    data.open();
    const stopWatching = watchComingBack(() => void data.loadHome(), data.isIncomplete);
    return () => {
      stopWatching();
      data.leave();
    };
  }, [isFocused, data]);

  const changeAt = nextChangeAt(known, state.now);
  useEffect(
    () => (isFocused ? after(changeAt - now(), () => void data.loadHome()) : undefined),
    [isFocused, changeAt, data],
  );

  const content: HomeContent = {
    ...known,
    tasks: known.tasks.filter((task) => !isBehindPin(task)),
    notes: known.notes.filter((note) => !isBehindPin(note)),
    checklists: known.checklists.filter((checklist) => !isBehindPin(checklist)),
  };
  const lockedTasks = known.tasks.filter(({ projectId }) => needsPin(lock, projectId));
  // Until the project lock is loaded, everything is hidden. That counts as loading, not as an empty day.
  const isLoading = state.isLoading || (!lock.loaded && !lock.failure);
  const hasFailed = state.hasFailed || (!lock.loaded && Boolean(lock.failure));
  return { data, state: { ...state, isLoading, hasFailed }, content, lockedTasks };
}
