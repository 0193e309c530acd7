import { api, type Invitation } from '@/data/api';
import { refreshInvitationBadge } from '@/data/badges';
import { onlyLatest } from '@/data/concurrency/only-latest';
import type { Id } from '@/data/records';
import { createState, withEntry } from '@/data/state';
import { type Held, NOTHING, type OwnInvitations, ownInvitationId, takeIn } from './rules/held';

type InvitationsState = {
  held: Held;
  isLoading: boolean;
  isRefreshing: boolean;
  /** Why nothing could be read. */
  error: unknown;
  /** Why some lists could not be read. Then an empty list doesn't mean that there are no invitations. */
  partError: unknown;
};

const reasonOf = (result: PromiseSettledResult<unknown>) =>
  result.status === 'rejected' ? result.reason : null;
const answerOf = <T>(result: PromiseSettledResult<T>) =>
  result.status === 'fulfilled' ? result.value : null;

export function createInvitations() {
  const loads = onlyLatest();
  /** Invitations to content that were answered here: the server's list may still name them. */
  let answered: ReadonlySet<Id> = new Set();
  const state = createState<InvitationsState>({
    held: NOTHING,
    isLoading: true,
    isRefreshing: false,
    error: null,
    partError: null,
  });

  /** Never fails. With `isQuiet`, what is shown stays meanwhile, and also if nothing can be read. */
  async function load({ refresh = false, isQuiet = false } = {}): Promise<void> {
    const isWanted = loads.begin();
    state.set({ error: null, ...(!isQuiet && (refresh ? { isRefreshing: true } : { isLoading: true })) });
    const [overview, own] = await Promise.allSettled([
      api.getInvitationsOverview(),
      api.getMyWorkspaceInvitations() as Promise<OwnInvitations>,
    ]);
    if (!isWanted()) return;
    const isResting = { isLoading: false, isRefreshing: false };
    if (overview.status === 'rejected' && own.status === 'rejected') {
      const reason = overview.reason ?? own.reason;
      return state.set({ ...(isQuiet ? { partError: reason } : { error: reason }), ...isResting });
    }
    const held = takeIn(state.get().held, answerOf(overview), answerOf(own), answered);
    state.set({ held, partError: reasonOf(overview), ...isResting });
    void refreshInvitationBadge();
  }

  const without = (list: Invitation[], id: Id) => list.filter((row) => ownInvitationId(row) !== id);

  return {
    get: state.get,
    subscribe: state.subscribe,
    load,
    drop: loads.drop,
    /** Removes an answered invitation from its list at once. */
    leaveOut(invitation: Invitation, isToContent: boolean): void {
      const id = ownInvitationId(invitation);
      if (isToContent) answered = withEntry(answered, id);
      state.set(({ held }) => ({
        held: isToContent
          ? { ...held, receivedToContent: without(held.receivedToContent, id) }
          : { ...held, receivedToWorkspaces: without(held.receivedToWorkspaces, id) },
      }));
    },
  };
}

export type Invitations = ReturnType<typeof createInvitations>;
