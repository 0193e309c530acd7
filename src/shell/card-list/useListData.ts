import { useIsFocused } from 'expo-router';
import { useEffect, useEffectEvent, useState } from 'react';
import { useReadAgain } from '@/ui/hooks/useReadAgain';
import { useStore } from '@/ui/hooks/useStore';
import { createListData, type ListSource } from './list-data';

type Options = ListSource & {
  /** The list is read whenever this changes. */
  readFor: string;
  /** Called when the screen gets the focus or `readFor` changes. */
  onArrive?: () => void;
  /** Called if loading fails and there is nothing to show. */
  onFailure: (error: unknown) => void;
};

/** The data of a list screen, read whenever the user comes to it, or back to the app. */
export function useListData({ filter, read, hasCards, readFor, onArrive, onFailure }: Options) {
  const [list] = useState(createListData);
  const { data, archivedTasks, isLoading, failure } = useStore(list);
  const { departures } = list;
  const away = useStore(departures);
  const [isRefreshing, setIsRefreshing] = useState(false);
  const isFocused = useIsFocused();
  useEffect(() => list.watch(), [list]);

  const arrive = useEffectEvent(() => {
    onArrive?.();
    list.open({ filter, read, hasCards }).catch(onFailure);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: `readFor` stands for what is read
  useEffect(() => {
    if (!isFocused) return;
    arrive();
    return list.leave;
  }, [isFocused, readFor, list]);
  useReadAgain(isFocused && failure, () => void list.load({ isQuiet: true }).catch(() => {}), isFocused);

  /** Never fails: errors go to `onFailure`. */
  const load = (options?: { isForced?: boolean }) => list.load(options).catch(onFailure);
  const refresh = async () => {
    setIsRefreshing(true);
    await load({ isForced: true });
    setIsRefreshing(false);
  };
  return { data, archivedTasks, isLoading, away, departures, load, refresh, isRefreshing };
}
