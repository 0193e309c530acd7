import { now } from '@/platform/clock';
import { type AppDataAnswer, type AppDataFilter, api } from '../api';
import { storedEtag } from '../app-data/answers';
import { userKeyOf } from '../app-data/scope';
import { getDataMutationCount } from '../freshness';
import type { Workspace } from '../records';
import { currentSession, getToken, saveAuthUser } from '../session';

/** The scope of the app data that is asked for at launch. */
export const STARTUP_APP_DATA_FILTER: Readonly<AppDataFilter> = Object.freeze({ access: 'all' });

const TAKING_WINDOW_MS = 30_000;

/** The answer is null if nothing is new since the one with the ETag `known`. */
type AppDataRead = { answer: AppDataAnswer | null; known: string | undefined };
type Entries = { appData?: Promise<AppDataRead>; workspaces?: Promise<Workspace[]> };
type Outcome = { authenticated: boolean };
type StartupPrefetch = { startedAt: number; mutations: number; entries: Entries; ready: Promise<Outcome> };

let prefetch: StartupPrefetch | null = null;

async function readAppData(): Promise<AppDataRead> {
  const filter = STARTUP_APP_DATA_FILTER;
  const userKey = await userKeyOf(currentSession());
  const known = await storedEtag({ userKey, filter, withReminders: false }).catch(() => undefined);
  return { answer: await api.getAppData(filter, known), known };
}

async function run(entries: Entries): Promise<Outcome> {
  try {
    if (!(await getToken())) return { authenticated: false };
    const user = api.me();
    entries.appData = readAppData();
    entries.workspaces = api.getWorkspaces();
    // Awaited here too: if nobody takes an answer, its failure would be reported as unhandled.
    const settled = Promise.allSettled([entries.appData, entries.workspaces]);
    const me = await user;
    if (prefetch?.entries === entries) await saveAuthUser(me);
    await settled;
    return { authenticated: true };
  } catch {
    delete entries.appData;
    delete entries.workspaces;
    return { authenticated: false };
  }
}

/** Asks at launch for what the first screen needs. Once per run of the app; never fails. */
export function startStartupPrefetch(): Promise<Outcome> {
  if (!prefetch) {
    const entries: Entries = {};
    const ready = Promise.resolve({ authenticated: false });
    prefetch = { startedAt: now(), mutations: getDataMutationCount(), entries, ready };
    prefetch.ready = run(entries);
  }
  return prefetch.ready;
}

/** Returns each answer once, and only shortly after the launch. */
export function takeStartupPrefetch<Name extends keyof Entries>(
  name: Name,
): NonNullable<Entries[Name]> | null {
  if (!prefetch || now() - prefetch.startedAt > TAKING_WINDOW_MS) return null;
  const entry = prefetch.entries[name];
  delete prefetch.entries[name];
  return entry ?? null;
}

/** The app data from the launch and when it was requested; null if anything has been changed since. */
export async function takeStartupAppData({
  workspaceId,
  access = 'all',
}: AppDataFilter): Promise<(AppDataRead & { at: number }) | null> {
  const launch = prefetch;
  if (!launch || workspaceId || access !== 'all') return null;
  const read = await takeStartupPrefetch('appData')?.catch(() => null);
  return read && launch.mutations === getDataMutationCount() ? { ...read, at: launch.startedAt } : null;
}

/** At the end of a session: whoever signs in next must not be given its answers. */
export function dropStartupPrefetch(): void {
  if (prefetch) prefetch.entries = {};
}
