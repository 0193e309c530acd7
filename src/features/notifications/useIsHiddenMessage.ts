import type { Notification } from '@/data/api';
import { useIsBehindPin, useMayBeBehindPin } from '@/ui/project-lock';
import { MESSAGE_TYPES } from './message-types';

type Placed = Parameters<ReturnType<typeof useMayBeBehindPin>>[0];
type Told = { type?: unknown; resourceType?: unknown; resourceId?: unknown; context?: unknown };

/** Whether a notification is about a message in a project behind its PIN: its text must stay hidden. */
export function useIsHiddenMessage(): (told: Told) => boolean {
  const isBehindPin = useIsBehindPin();
  const mayBeBehindPin = useMayBeBehindPin();
  return ({ type, resourceType, resourceId, context }) => {
    if (!MESSAGE_TYPES.includes(type)) return false;
    // Two checks: only `context` names the project of an archived task, and a push has no `context`.
    const project = (context as Notification['context'])?.project;
    return (
      isBehindPin({ projectId: project?.id }) ||
      mayBeBehindPin({ type: resourceType as Placed['type'], id: String(resourceId) })
    );
  };
}
