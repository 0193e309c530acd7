import { useIsFocused } from 'expo-router';
import { type AssignedChecklistItemEntry, api } from '@/data/api';
import { useLoad } from '@/ui/hooks/useLoad';

const NONE: readonly AssignedChecklistItemEntry[] = [];

/** The checklist items given to the user, read anew each time the screen gains the focus. */
export function useMyChecklistItems(refreshKey: number): readonly AssignedChecklistItemEntry[] {
  const isFocused = useIsFocused();
  const read = () => api.getMyChecklistItems({ optional: true });
  return useLoad(read, { again: refreshKey, when: isFocused }).data ?? NONE;
}
