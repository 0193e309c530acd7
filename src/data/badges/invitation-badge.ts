import { api } from '../api';
import { createListeners } from '../listeners';
import { getToken } from '../session';

export type InvitationBadgeState = { invitations: number; friendRequests: number; total: number };

type Entry = { invitationId?: string; id?: string; _id?: string; status?: string | null };

const ZERO: InvitationBadgeState = { invitations: 0, friendRequests: 0, total: 0 };

let state = ZERO;
let running: Promise<void> | null = null;
const listeners = createListeners();

export const getInvitationBadge = (): InvitationBadgeState => state;

export const subscribeInvitationBadge = listeners.add;

function show(invitations: number, friendRequests: number): void {
  if (state.invitations === invitations && state.friendRequests === friendRequests) return;
  state = { invitations, friendRequests, total: invitations + friendRequests };
  listeners.emit();
}

/** Called at sign-out. An answer that is still in flight for that user is dropped. */
export function resetInvitationBadge(): void {
  running = null;
  show(0, 0);
}

/** Counts the invitations and friend requests that wait for the user. Concurrent calls share one count. */
export function refreshInvitationBadge(): Promise<void> {
  if (running) return running;
  const round: Promise<void> = count((...counts) => running === round && show(...counts))
    .catch((error) => console.warn('Davet sayısı alınamadı:', error?.message))
    .finally(() => {
      if (running === round) running = null;
    });
  running = round;
  return round;
}

async function count(report: (invitations: number, friendRequests: number) => void): Promise<void> {
  if (!(await getToken())) return report(0, 0);
  const [resources, workspaces, friends] = await Promise.allSettled([
    api.getMyResourceInvitations({ optional: true }),
    api.getMyWorkspaceInvitations({ optional: true }),
    api.getFriendRequests({ optional: true }),
  ]);
  const keys = new Set([...keysOf(resources, 'r'), ...keysOf(workspaces, 'w')]);
  report(keys.size, friends.status === 'fulfilled' ? pending(friends.value).length : state.friendRequests);
}

/** The same invitation can be in both lists: identifies each by its id, or else by its place in its list. */
const keysOf = (answer: PromiseSettledResult<unknown>, prefix: string): string[] =>
  answer.status === 'fulfilled'
    ? pending(answer.value).map((entry, place) =>
        String(entry.invitationId ?? entry.id ?? entry._id ?? `${prefix}-${place}`),
      )
    : [];

function pending(answer: unknown): Entry[] {
  const list = Array.isArray(answer) ? answer : (answer as { received?: unknown } | null)?.received;
  return Array.isArray(list) ? list.filter(({ status }: Entry) => !status || status === 'pending') : [];
}
