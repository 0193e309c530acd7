import { useMayBeBehindPin } from '@/ui/project-lock';
import { MESSAGE_TYPES } from './message-types';

type Placed = Parameters<ReturnType<typeof useMayBeBehindPin>>[0];
type Told = { type?: unknown; resourceType?: unknown; resourceId?: unknown };

/** Tells which notifications are of a message in a shut project: its words must not show now. */
export function useIsHiddenMessage(): (told: Told) => boolean {
  const mayBeBehindPin = useMayBeBehindPin();
  return ({ type, resourceType, resourceId }) =>
    MESSAGE_TYPES.includes(type) &&
    mayBeBehindPin({ type: resourceType as Placed['type'], id: String(resourceId) });
}
