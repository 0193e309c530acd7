import { useIsFocused } from 'expo-router';
import { type AssignedChecklistItemEntry, api } from '@/data/api';
import { referenceId } from '@/data/identity';
import type { Id } from '@/data/records';
import { useLoad } from '@/ui/hooks/useLoad';
import { useIsBehindPin } from '@/ui/project-lock';

const NONE: readonly AssignedChecklistItemEntry[] = [];

/** Reads the checklist items given to the user, in one workspace or in all, at each focus of the screen. */
export function useMyChecklistItems(
  isWanted: boolean,
  workspaceId?: Id,
): readonly AssignedChecklistItemEntry[] {
  const isFocused = useIsFocused();
  const isBehindPin = useIsBehindPin();
  const { data = NONE } = useLoad(() => api.getMyChecklistItems({ optional: true }), {
    when: isFocused && isWanted,
    keepsUp: true,
  });
  if (!isWanted) return NONE;
  return data.filter(
    ({ checklist, project }) =>
      !isBehindPin({ projectId: project }) &&
      (!workspaceId || referenceId(checklist.workspaceId) === String(workspaceId)),
  );
}
