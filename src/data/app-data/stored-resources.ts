import { api, type StoredResources } from '../api';
import { onlyLatest } from '../concurrency/only-latest';
import { isOffline } from '../connection/connectivity';
import { noConnection } from '../connection/exchange';
import { getDataMutationCount } from '../freshness';
import { waitForPendingMutations } from '../http';
import { passSettled } from '../offline';
import type { Person, Task } from '../records';
import { currentSession } from '../session';
import { hydrateAppDataCache } from './hydrate';
import { markDataValidated, mergeAppDataCache } from './merge';
import type { AppData, AppDataFilter } from './types';

type Place = 'archive' | 'trash';
/** `archivedTasks` is null without a connection: no copy has them. */
type Stored = { data: AppData; archivedTasks: Task[] | null };

const TRIES = 3;
const readings = onlyLatest();

/**
 * Reads only the archive or the trash, and merges it into the scope's copy. Null if a later call or a
 * sign-out came before the answer.
 */
export async function refreshStoredResources(place: Place, filter: AppDataFilter): Promise<Stored | null> {
  const isWanted = readings.begin();
  const session = currentSession();
  const copy = await hydrateAppDataCache(filter, { allowStale: true });
  if (isOffline()) {
    if (copy) return { data: copy, archivedTasks: null };
    throw noConnection();
  }
  const answer = await ask(place, filter);
  if (!isWanted() || session.hasEnded) return null;
  const { projects = [], notes = [], checklists = [], tasks: archivedTasks = [] } = answer;
  const lists =
    place === 'archive'
      ? { archivedProjects: projects, archivedNotes: notes, archivedChecklists: checklists }
      : { trashProjects: projects, trashNotes: notes, trashChecklists: checklists };
  const users = joinPeople(copy?.users ?? [], answer.users ?? []);
  const data = mergeAppDataCache({ ...lists, users, currentUser: answer.currentUser }, { filter });
  markDataValidated(place, filter);
  return data && { data, archivedTasks };
}

/** Reads the archive or the trash, and again if content was changed in the meantime. */
async function ask(place: Place, filter: AppDataFilter): Promise<StoredResources> {
  for (let attempt = 1; ; attempt += 1) {
    await passSettled();
    await waitForPendingMutations();
    const changes = getDataMutationCount();
    const answer = await api.getStoredResources(place, filter);
    if (changes === getDataMutationCount() || attempt === TRIES) return answer;
  }
}

const keyOf = ({ _id, id, email }: Person) => String(_id || id || email);

const joinPeople = (known: readonly Person[], sent: readonly Person[]): Person[] => [
  ...new Map([...known, ...sent].map((person) => [keyOf(person), person])).values(),
];
