import { api } from '../api';
import { resetAppDataCache } from '../app-data';
import { userIdOf } from '../identity';
import type { AuthUser } from '../records';
import { clearResourceCaches, invalidateReminders } from '../resource-caches';
import { getToken, getUser, saveAuthUser } from '../session';
import {
  accessibleWorkspaceState,
  filterIdentity,
  PERSONAL_FILTER,
  selectedWorkspaceFilter,
  type WorkspaceLists,
} from './filters';
import { clearSessionMemory } from './session';
import {
  currentWorkspaceSession,
  endFirstLoad,
  getWorkspaceState,
  isFirstLoad,
  publishWorkspaces,
  showNobody,
} from './store';
import { readStoredChoice, readStoredLists, writeStoredChoice, writeStoredLists } from './stored-workspaces';

type Surroundings = {
  /** On the sign-in screen, there is nothing to load. */
  onSignInScreen: boolean;
  onSignedIn: () => void;
  onSignedOut: () => void;
};

function forgetUser(initialized: boolean): void {
  clearSessionMemory();
  showNobody(initialized);
}

// Grows with every load. A load that ends after a newer one has shown the server's lists shows nothing more;
// where the newer one failed, the earlier one still counts.
let newestLoad = 0;
let newestShown = 0;

/** Loads the user's workspaces: the stored lists at once, then the server's. Never fails. */
export async function refreshWorkspaces({
  onSignInScreen,
  onSignedIn,
  onSignedOut,
}: Surroundings): Promise<void> {
  if (onSignInScreen) return forgetUser(false);
  const session = currentWorkspaceSession();
  newestLoad += 1;
  const load = newestLoad;
  const isOver = () => session !== currentWorkspaceSession() || load < newestShown;
  const onShown = () => {
    newestShown = load;
  };
  try {
    const [token, storedUser] = await Promise.all([getToken(), getUser()]);
    if (isOver()) return;
    if (!token) {
      onSignedOut();
      return forgetUser(true);
    }
    publishWorkspaces({ loading: true, failure: null });
    onSignedIn();
    const preferAll = isFirstLoad();
    await showStoredLists(userIdOf(storedUser), preferAll, isOver);
    if (!isOver()) await loadFromServer(storedUser, preferAll, isOver, onShown);
  } catch (failure) {
    if (!isOver()) publishWorkspaces({ failure });
  } finally {
    if (!isOver()) publishWorkspaces({ loading: false, initialized: true });
  }
}

function publishLists(
  userId: string,
  { workspaces, filters }: WorkspaceLists,
  wanted: string | null,
  preferAll: boolean,
) {
  const chosen = selectedWorkspaceFilter(filters, wanted, preferAll);
  endFirstLoad();
  publishWorkspaces({ userId, workspaces, filters, chosen });
  return chosen;
}

async function showStoredLists(userId: string, preferAll: boolean, isOver: () => boolean): Promise<void> {
  if (!userId) return;
  const [stored, choice] = await Promise.all([readStoredLists(userId), readStoredChoice(userId)]);
  // Lists that are shown already are at least as new as the stored ones.
  if (!stored || isOver() || getWorkspaceState().userId === userId) return;
  publishLists(userId, accessibleWorkspaceState(stored.workspaces, stored.filters), choice, preferAll);
  publishWorkspaces({ initialized: true });
}

function isShown(userId: string, lists: WorkspaceLists): boolean {
  const { userId: shownUserId, workspaces, filters } = getWorkspaceState();
  return userId === shownUserId && JSON.stringify({ workspaces, filters }) === JSON.stringify(lists);
}

async function loadFromServer(
  storedUser: AuthUser | null,
  preferAll: boolean,
  isOver: () => boolean,
  onShown: () => void,
): Promise<void> {
  const [me, workspaces, filters] = await Promise.all([
    api.me(),
    api.getWorkspaces(),
    api.getWorkspaceFilters(),
  ]);
  if (isOver()) return;
  const user = { ...storedUser, ...me };
  const userId = userIdOf(user);
  if (!userId) throw new Error('Kullanıcı kimliği alınamadı.');
  await saveAuthUser(user);

  const lists = accessibleWorkspaceState(workspaces, filters);
  const storedChoice = await readStoredChoice(userId);
  if (isOver()) return;
  // If the workspaces have changed, the user may have lost access to what was read before, and gained some.
  if (!isFirstLoad() && !isShown(userId, lists)) {
    resetAppDataCache();
    clearResourceCaches();
    invalidateReminders();
  }
  const wanted = filterIdentity(getWorkspaceState().chosen);
  const chosen = publishLists(userId, lists, wanted, preferAll && isFirstLoad());
  onShown();
  await writeStoredLists(userId, lists);

  const personal = lists.filters.find((filter) => filter.type === 'personal') ?? PERSONAL_FILTER;
  const identity = filterIdentity(chosen);
  if (identity !== (storedChoice || filterIdentity(personal)) && !isOver())
    await writeStoredChoice(userId, identity);
}
