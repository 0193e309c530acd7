import { keyValueStore } from '@/platform/storage/key-value-store';
import { createState } from '../state';
import { readStoredValue } from '../stored-value';

const KEY = '@vemra/damaged-databases';

/** `found` counts the damaged files so far, `told` those whose notice was shown or isn't needed. */
type Damage = { found: number; told: number };

const damage = createState<Damage>({ found: 0, told: 0 });

function change(fields: Partial<Damage>): Promise<void> {
  damage.set(fields);
  // If this can't be stored, the next launch finds the damaged file again.
  return keyValueStore.set(KEY, JSON.stringify(damage.get())).catch(() => undefined);
}

/**
 * Throws on a temporary failure. If that counted as "no damage", an older file would be opened, without the
 * latest unsent changes.
 */
const readDamage = (): Promise<Damage> =>
  readStoredValue<Damage>(KEY, damage.get()).catch((error) => {
    if (!isDamaged(error)) throw error;
    return damage.get();
  });

const nameAfter = (found: number) => (found === 0 ? 'vemra-cache.db' : `vemra-cache-${found + 1}.db`);

/** The name of the file in use. Damaged files are kept, so each new one has another name. */
export async function databaseFile(): Promise<string> {
  if (damage.get().found === 0) damage.set(await readDamage());
  return nameAfter(damage.get().found);
}

export const nextDatabaseFile = (): string => nameAfter(damage.get().found + 1);

/** Whether the file itself is damaged. Any other error may be temporary. */
export const isDamaged = (error: unknown): boolean =>
  /file is not a database|database disk image is malformed/i.test(String((error as Error)?.message ?? error));

/** Switches to the next file. The person gets a notice only if unsent changes may be missing. */
export function setFileAside(hasLostChanges: boolean): Promise<void> {
  const { found, told } = damage.get();
  return change({ found: found + 1, told: hasLostChanges || told < found ? told : found + 1 });
}

export const subscribeDamage = damage.subscribe;
export const hasUntoldDamage = (): boolean => damage.get().found > damage.get().told;
export const markDamageTold = (): Promise<void> => change({ told: damage.get().found });
