import { useIsFocused } from 'expo-router';
import { api, type MyChecklistItem } from '@/data/api';
import { useLoad } from '@/ui/hooks/useLoad';

const NONE: readonly MyChecklistItem[] = [];

/** The checklist items given to the user, read anew each time the screen gains the focus. */
export function useMyChecklistItems(refreshKey: number): readonly MyChecklistItem[] {
  const isFocused = useIsFocused();
  const read = () => api.getMyChecklistItems({ optional: true });
  return useLoad(read, { again: refreshKey, when: isFocused }).data ?? NONE;
}
