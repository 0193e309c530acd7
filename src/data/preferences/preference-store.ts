import { createTurns } from '../concurrency/in-turn';
import { createListeners } from '../listeners';
import type { AuthUser } from '../records';
import { getUser } from '../session';

type Storage<T> = {
  /** What a user's choice is kept under, or "" for nobody. */
  userKeyOf: (user: AuthUser | null) => string;
  /** What counts as nothing chosen. */
  empty: T;
  read: (userKey: string, user: AuthUser | null) => Promise<T>;
  write: (userKey: string, value: T) => Promise<void>;
};

export type PreferenceRecord<T> = { userKey: string; value: T; loaded: boolean };

/** One choice of each user, kept on the device and shared by every screen that shows it. */
export function createPreferenceStore<T>({ userKeyOf, empty, read, write }: Storage<T>) {
  let record: PreferenceRecord<T> = { userKey: '', value: empty, loaded: false };
  const listeners = createListeners();

  // A change never meets a half-read value or another user's key.
  const inTurn = createTurns();

  function replace(next: PreferenceRecord<T>): void {
    record = next;
    listeners.tell();
  }

  async function loadNow(): Promise<T> {
    const user = await getUser().catch(() => null);
    const userKey = userKeyOf(user);
    if (record.loaded && record.userKey === userKey) return record.value;
    const value = userKey ? await read(userKey, user).catch(() => empty) : empty;
    replace({ userKey, value, loaded: true });
    return value;
  }

  async function changeNow(change: (value: T) => T): Promise<void> {
    const value = change(await loadNow());
    const { userKey } = record;
    replace({ userKey, value, loaded: true });
    // A choice that can't be written holds until the app ends.
    if (userKey) await write(userKey, value).catch(() => undefined);
  }

  return {
    load: () => inTurn(loadNow),
    change: (change: (value: T) => T) => inTurn(() => changeNow(change)),
    get: () => record,
    subscribe: listeners.add,
  };
}
