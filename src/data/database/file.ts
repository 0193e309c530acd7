import { keyValueStore } from '@/platform/storage/key-value-store';
import { createState } from '../state';
import { readStoredValue } from '../stored-value';

const KEY = '@vemra/damaged-databases';

/** How many files were damaged so far, and for how many of them the person needs no notice any more. */
type Damage = { found: number; told: number };

const damage = createState<Damage>({ found: 0, told: 0 });

function change(fields: Partial<Damage>): Promise<void> {
  damage.set(fields);
  // Unless it can be kept, the next launch finds the damaged file again.
  return keyValueStore.set(KEY, JSON.stringify(damage.get())).catch(() => undefined);
}

/** A passing failure must fail: an older file in place of the present one would hide what waits in it. */
const readDamage = (): Promise<Damage> =>
  readStoredValue<Damage>(KEY, damage.get()).catch((error) => {
    if (!isDamaged(error)) throw error;
    return damage.get();
  });

const nameAfter = (found: number) => (found === 0 ? 'vemra-cache.db' : `vemra-cache-${found + 1}.db`);

/** The name of the file in use. A damaged one stays where it is, and the next gets a name of its own. */
export async function databaseFile(): Promise<string> {
  if (damage.get().found === 0) damage.set(await readDamage());
  return nameAfter(damage.get().found);
}

export const nextDatabaseFile = (): string => nameAfter(damage.get().found + 1);

/** Whether SQLite can't use the file at all. Everything else may pass. */
export const isDamaged = (error: unknown): boolean =>
  /file is not a database|database disk image is malformed/i.test(String((error as Error)?.message ?? error));

/** From now on the next file is in use. The person is told only where unsent changes may be missing. */
export function setFileAside(hasLostChanges: boolean): Promise<void> {
  const { found, told } = damage.get();
  return change({ found: found + 1, told: hasLostChanges || told < found ? told : found + 1 });
}

export const subscribeDamage = damage.subscribe;
export const hasUntoldDamage = (): boolean => damage.get().found > damage.get().told;
export const markDamageTold = (): Promise<void> => change({ told: damage.get().found });
