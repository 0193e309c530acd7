import { useMayBeBehindPin } from '@/ui/project-lock';
import { MESSAGE_TYPES } from './message-types';

type Placed = Parameters<ReturnType<typeof useMayBeBehindPin>>[0];
type Told = { type?: unknown; resourceType?: unknown; resourceId?: unknown };

/** Whether a notification is about a message in a project behind its PIN: its text must stay hidden. */
export function useIsHiddenMessage(): (told: Told) => boolean {
  const mayBeBehindPin = useMayBeBehindPin();
  return ({ type, resourceType, resourceId }) =>
    MESSAGE_TYPES.includes(type) &&
    mayBeBehindPin({ type: resourceType as Placed['type'], id: String(resourceId) });
}
