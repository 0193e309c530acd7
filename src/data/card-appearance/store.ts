import { api } from '../api';
import { userIdOf } from '../identity';
import { getUser } from '../session';
import {
  type AppearanceInput,
  type Appearances,
  normalizeItems,
  normalizeWorkspaceCardAppearance,
  type WorkspaceCardAppearance,
  type WorkspaceLike,
  workspaceKeyOf,
} from './appearance';
import { readDeviceCopy, writeDeviceCopy } from './device-copy';
import { forgetChanges, isNewerThanList, sendChange, showChange, startOfList } from './sending';
import { emptyState, getCardAppearances, publish } from './state';

type UserWork = { userId: string; done: Promise<void> };
let opening: UserWork | null = null;
let syncing: UserWork | null = null;

async function openDeviceCopy(userId: string): Promise<void> {
  if (getCardAppearances().userId !== userId) {
    forgetChanges();
    publish(emptyState(userId));
  }
  const { items, pending } = await readDeviceCopy(userId);
  if (getCardAppearances().userId !== userId) return;
  publish({ userId, items: new Map([...items, ...pending]), pending, loaded: true });
}

/** Makes sure that the store has the signed-in user's data, at least as stored on the device. */
async function open(): Promise<string> {
  const userId = userIdOf(await getUser()).trim();
  const { loaded, userId: held } = getCardAppearances();
  if (loaded && held === userId) return userId;
  if (opening?.userId !== userId || held !== userId) opening = { userId, done: openDeviceCopy(userId) };
  await opening.done.catch((error) => {
    opening = null;
    throw error;
  });
  return userId;
}

async function readServerList(userId: string): Promise<void> {
  startOfList();
  const list = await api.getWorkspaceCardAppearances();
  const state = getCardAppearances();
  if (state.userId !== userId) return;
  const entries = Array.isArray(list) ? list.map((entry) => [entry.workspaceId, entry] as const) : [];
  const listed = [...normalizeItems(entries)].filter(([key]) => !isNewerThanList(key));
  const newer = [...state.items].filter(([key]) => isNewerThanList(key));
  publish({ ...state, items: new Map([...listed, ...newer, ...state.pending]) });
  await writeDeviceCopy(userId, getCardAppearances());
}

/** Reads the server's list, then sends what is unsent. Runs once after a start or a change of user. */
async function syncWithServer(userId: string): Promise<void> {
  // Without an answer, the device's copy stays visible.
  if (
    !(await readServerList(userId)
      .then(() => true)
      .catch(() => false))
  )
    return;
  for (const [workspaceId, appearance] of getCardAppearances().pending) {
    const { userId: held, pending } = getCardAppearances();
    if (held !== userId) return;
    if (pending.get(workspaceId) !== appearance) continue;
    await sendChange(userId, workspaceId, appearance).catch(() => undefined);
  }
}

/** What decorates the signed-in user's cards, by workspace. */
export async function loadWorkspaceCardAppearances(): Promise<Appearances> {
  const userId = await open();
  if (userId && syncing?.userId !== userId) syncing = { userId, done: syncWithServer(userId) };
  if (userId) await syncing?.done;
  return getCardAppearances().items;
}

/** Shows the choice at once; a failure tells whether it stays (see `AppearanceNotSaved`). */
export async function setWorkspaceCardAppearance(
  workspace: WorkspaceLike,
  value: AppearanceInput,
): Promise<WorkspaceCardAppearance | null> {
  const workspaceId = workspaceKeyOf(workspace);
  const appearance = normalizeWorkspaceCardAppearance(value);
  if (!workspaceId || !appearance) {
    throw new Error('Geçerli bir görünüm ve en az iki farklı renk seçin.');
  }
  const userId = await open();
  showChange(workspaceId, appearance);
  return sendChange(userId, workspaceId, appearance);
}
