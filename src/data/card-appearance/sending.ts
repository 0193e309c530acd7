import { api } from '../api';
import { statusOf } from '../connection/failure';
import { userIdOf } from '../identity';
import { getUser } from '../session';
import { normalizeWorkspaceCardAppearance, type WorkspaceCardAppearance } from './appearance';
import { type Entry, entryOf, getCardAppearances, putEntry } from './state';

const PERMANENT = [400, 403, 404, 422];

export const isPermanentRejection = (error: unknown): boolean => PERMANENT.includes(statusOf(error));

/** The server didn't accept a choice, or didn't answer. */
export class AppearanceNotSaved extends Error {
  override name = 'AppearanceNotSaved';
  /** The choice stays visible and is sent later. */
  readonly savedLocally: boolean;
  readonly forbidden: boolean;

  constructor(cause: unknown) {
    super(cause instanceof Error ? cause.message : '', { cause });
    this.savedLocally = !isPermanentRejection(cause);
    this.forbidden = statusOf(cause) === 403;
  }
}

/** By workspace, what its cards go back to if the newest change in flight is refused. */
const fallbacks = new Map<string, Entry>();
const turns = new Map<string, Promise<unknown>>();
/** Workspaces with a change confirmed since the last list was requested: that list may be older. */
const confirmed = new Set<string>();

export const forgetChanges = (): void => fallbacks.clear();
export const startOfList = (): void => confirmed.clear();
export const isNewerThanList = (workspaceId: string): boolean => confirmed.has(workspaceId);

export function showChange(workspaceId: string, appearance: WorkspaceCardAppearance): void {
  if (!fallbacks.has(workspaceId)) fallbacks.set(workspaceId, entryOf(workspaceId));
  putEntry(workspaceId, { item: appearance, pending: appearance });
}

/** Applies the outcome of a sent change. If there is a newer change, that one stays visible. */
function settle(userId: string, workspaceId: string, sent: WorkspaceCardAppearance, outcome: Entry): void {
  if (getCardAppearances().userId !== userId) return;
  if (entryOf(workspaceId).pending !== sent) {
    fallbacks.set(workspaceId, outcome);
    return;
  }
  fallbacks.delete(workspaceId);
  putEntry(workspaceId, outcome);
}

async function sendNow(userId: string, workspaceId: string, appearance: WorkspaceCardAppearance) {
  // Somebody else may have signed in while this waited for its turn.
  if (userIdOf(await getUser()).trim() !== userId) throw new Error('Oturum sona erdi.');
  const answer = await api.updateWorkspaceCardAppearance(workspaceId, appearance);
  const saved = normalizeWorkspaceCardAppearance(answer);
  confirmed.add(workspaceId);
  settle(userId, workspaceId, appearance, { item: saved });
  return saved;
}

/** Sends a change that `showChange` has shown, after the earlier ones of the same workspace. */
export function sendChange(
  userId: string,
  workspaceId: string,
  appearance: WorkspaceCardAppearance,
): Promise<WorkspaceCardAppearance | null> {
  const turn = (turns.get(workspaceId) ?? Promise.resolve()).then(async () => {
    try {
      return await sendNow(userId, workspaceId, appearance);
    } catch (error) {
      const before = fallbacks.get(workspaceId) ?? {};
      const refused = isPermanentRejection(error);
      const isItsOwnFallback = before.pending === appearance;
      const outcome = refused ? (isItsOwnFallback ? {} : before) : { item: appearance, pending: appearance };
      settle(userId, workspaceId, appearance, outcome);
      throw new AppearanceNotSaved(error);
    }
  });
  turns.set(
    workspaceId,
    turn.catch(() => undefined),
  );
  return turn;
}
