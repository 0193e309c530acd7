/*
 * Ties the project's data to the life of the screen through separate effects. One opens and closes
 * the data, one clears screen state that new data has outdated, one copies chat marks from the
 * conversation cache, and one refreshes on focus. The trash view does without the reloads and the
 * activity counts.
 */
import { useFocusEffect } from 'expo-router';
import { useCallback, useEffect, useState } from 'react';
import { api } from '@/data/api';
import { watchComingBack } from '@/data/connection/coming-back';
import {
  type ConversationCacheData,
  hydrateConversationCache,
  refreshConversationCache,
  subscribeConversationCache,
} from '@/data/conversations';
import { closeCreated, keepSelected } from '../store/screen-state';
import type { TaskScreenValue } from '../TaskScreenContext';
import { chatMarksOf } from './chat-marks';

/** Loads the project when the screen opens, and again when the user or the connection comes back. */
export function useProjectLife({ data, screen, projectId, isTrash }: TaskScreenValue): void {
  // A mutable holder kept in state: counting a visit must not render the screen again.
  const [visits] = useState({ count: 0 });

  useEffect(() => {
    void data.open();
    const stopWatching = isTrash ? () => {} : watchComingBack(() => void data.load(), data.lacksAnswer);
    return () => {
      stopWatching();
      data.close();
    };
  }, [data, isTrash]);

  useEffect(
    () =>
      data.subscribe(() => {
        const { state, index } = data.getView();
        // Before the view is ready, a task's absence from the index doesn't mean that it is gone,
        // so the selection is left alone.
        if (state !== 'ready') return;
        keepSelected(screen, (id) => index.get(id) !== undefined);
        closeCreated(screen, index.tasks);
      }),
    [data, screen],
  );

  useEffect(() => {
    const show = (copy: ConversationCacheData | null) => {
      if (copy) screen.set(chatMarksOf(copy));
    };
    // The stored copy fills the marks first; the subscription brings later changes.
    hydrateConversationCache().then(show, () => {});
    return subscribeConversationCache(show);
  }, [screen]);

  useFocusEffect(
    useCallback(() => {
      visits.count += 1;
      refreshConversationCache().catch(() => {});
      if (isTrash) return;
      // On the first focus the count is 1 and `data.open()` has just run, so a second load would
      // be wasted.
      if (visits.count > 1) void data.load();
      api.getUnseenActivity(projectId).then(
        ({ counts }) => screen.set({ unseenActivityCounts: counts ?? {} }),
        () => {},
      );
    }, [data, screen, projectId, isTrash, visits]),
  );
}
