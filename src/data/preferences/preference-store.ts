import { createTurns } from '../concurrency/in-turn';
import { createListeners } from '../listeners';
import type { AuthUser } from '../records';
import { getUser } from '../session';

type Storage<T> = {
  /** The part of the storage key that names the user, or "" for nobody. */
  userKeyOf: (user: AuthUser | null) => string;
  /** The value while nothing is chosen. */
  empty: T;
  read: (userKey: string, user: AuthUser | null) => Promise<T>;
  write: (userKey: string, value: T) => Promise<void>;
};

export type PreferenceRecord<T> = { userKey: string; value: T; loaded: boolean };

/** One choice of each user, kept on the device and shared by every screen that shows it. */
export function createPreferenceStore<T>({ userKeyOf, empty, read, write }: Storage<T>) {
  let record: PreferenceRecord<T> = { userKey: '', value: empty, loaded: false };
  /** Changes made while the stored value can't be read, to be applied to it later. Null once it was read. */
  let unapplied: ((value: T) => T)[] | null = [];
  const listeners = createListeners();

  // One at a time, so that no change meets a half-read value or another user's key.
  const inTurn = createTurns();

  function replace(next: PreferenceRecord<T>): void {
    record = next;
    listeners.emit();
  }

  async function loadNow(): Promise<T> {
    const user = await getUser().catch(() => null);
    const userKey = userKeyOf(user);
    if (!record.loaded || record.userKey !== userKey) {
      unapplied = [];
      record = { userKey, value: empty, loaded: false };
    }
    if (unapplied) await readNow(unapplied, user);
    return record.value;
  }

  async function readNow(changes: ((value: T) => T)[], user: AuthUser | null): Promise<void> {
    const { userKey } = record;
    try {
      const stored = userKey ? await read(userKey, user) : empty;
      unapplied = null;
      replace({ userKey, value: changes.reduce((value, change) => change(value), stored), loaded: true });
      if (changes.length > 0) await writeNow();
    } catch (error) {
      console.warn('Tercihler okunamadı:', error);
      replace({ ...record, loaded: true });
    }
  }

  // A choice that can't be written holds until the app ends.
  const writeNow = () => write(record.userKey, record.value).catch(() => undefined);

  async function changeNow(change: (value: T) => T): Promise<void> {
    const value = change(await loadNow());
    replace({ ...record, value });
    unapplied?.push(change);
    if (record.userKey && !unapplied) await writeNow();
  }

  return {
    load: () => inTurn(loadNow),
    change: (change: (value: T) => T) => inTurn(() => changeNow(change)),
    get: () => record,
    subscribe: listeners.add,
  };
}
