import { keyValueStore } from '@/platform/storage/key-value-store';
import { createState } from '../state';

const KEY = '@vemra/damaged-databases';

/** How many files were damaged so far, and of how many the person knows. */
type Damage = { found: number; told: number };

const damage = createState<Damage>({ found: 0, told: 0 });

function change(fields: Partial<Damage>): Promise<void> {
  damage.set(fields);
  // Unless it can be kept, the next launch finds the damaged file again.
  return keyValueStore.set(KEY, JSON.stringify(damage.get())).catch(() => undefined);
}

/** The name of the file in use. A damaged one stays where it is, and the next gets a name of its own. */
export async function databaseFile(): Promise<string> {
  const kept = await keyValueStore.get(KEY).catch(() => null);
  if (kept && damage.get().found === 0) damage.set(JSON.parse(kept));
  const { found } = damage.get();
  return found === 0 ? 'vemra-cache.db' : `vemra-cache-${found + 1}.db`;
}

/** Whether SQLite can't use the file at all. Everything else may pass. */
export const isDamaged = (error: unknown): boolean =>
  /file is not a database|database disk image is malformed/i.test(String((error as Error)?.message ?? error));

export const setFileAside = (): Promise<void> => change({ found: damage.get().found + 1 });

export const subscribeDamage = damage.subscribe;
export const hasUntoldDamage = (): boolean => damage.get().found > damage.get().told;
export const markDamageTold = (): Promise<void> => change({ told: damage.get().found });
