import { useIsFocused } from 'expo-router';
import { useEffect, useState } from 'react';
import { api, type MyChecklistItem } from '@/data/api';

/** The checklist items given to the user, read anew each time the screen gains the focus. */
export function useMyChecklistItems(refreshKey: number): readonly MyChecklistItem[] {
  const isFocused = useIsFocused();
  const [entries, setEntries] = useState<readonly MyChecklistItem[]>([]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: a changed key asks for another reading.
  useEffect(() => {
    if (!isFocused) return;
    let isWanted = true;
    api.getMyChecklistItems({ optional: true }).then(
      (read) => {
        if (isWanted) setEntries(read);
      },
      () => undefined,
    );
    return () => {
      isWanted = false;
    };
  }, [isFocused, refreshKey]);

  return entries;
}
