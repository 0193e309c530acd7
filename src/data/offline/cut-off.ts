import { now } from '@/platform/clock';
import { isOpen, ownWindow, watchEnds } from '@/platform/other-windows';
import { keyValueStore } from '@/platform/storage/key-value-store';
import { createTurns } from '../concurrency/in-turn';
import { isLedgerOpen } from './ledger/ledger';
import { newKey } from './ledger/local-ids';
import type { KeyedChange } from './queue-offline-mutation';

type Kept = {
  userId: string;
  change: KeyedChange;
  /** For a window without the database: it may live on when another one starts. */
  window?: string;
};

/** Each change has an entry of its own: one that is too large takes no other with it. */
const PREFIX = 'vemra:cut-off:v2:';

const logged = (error: unknown) => console.error('A change could not be kept:', error);

/** The entries of this run, which aren't cut off, by the keys of their changes. `settled` is the end of the last write. */
const own = new Map<string, { name: string; settled: Promise<void> }>();
let last = 0;

/** The names of the entries are in the order of their changes. */
function newName(key: string): string {
  last = Math.max(now(), last + 1);
  return `${PREFIX}${String(last).padStart(16, '0')}:${key}`;
}

/** Writes to the change's entry, after the earlier writes. */
function inTurn(key: string, work: (name: string) => Promise<void>): Promise<void> {
  const { name, settled } = own.get(key) ?? { name: newName(key), settled: Promise.resolve() };
  const done = settled.then(() => work(name));
  own.set(key, { name, settled: done });
  return done;
}

const names = new WeakMap<object, string>();

/**
 * No window sends these names itself (see `windowName`): the one that made a change may live on, and write on. Each
 * sign-in has its own, since it may not show what was written before it.
 */
function nameFor(signIn: object): string {
  if (!names.has(signIn)) names.set(signIn, newKey());
  return names.get(signIn)!;
}

/** Stands for the sign-in of changes that an earlier run has made. */
const EARLIER = {};

/** The change as one of another window: whatever was written since, here too, it replaces only if the user says so. */
function ofAnotherWindow(change: KeyedChange, signIn: object): KeyedChange {
  const { method, body, shown, base } = change;
  if (body.window) return change;
  const seen = method === 'POST' ? {} : { baseRevision: base?.__v ?? shown?.__v ?? 0 };
  return { ...change, body: { ...seen, ...body, window: nameFor(signIn) } };
}

const write = (name: string, entry: Kept): Promise<void> =>
  keyValueStore.set(name, JSON.stringify(entry)).catch(logged);

/** What can't be deleted is emptied: the next start would make the change again, over newer ones. */
const forget = (name: string): Promise<void> =>
  keyValueStore
    .delete(name)
    .catch(() => keyValueStore.set(name, ''))
    .catch(logged);

/**
 * Stores a change for the next start, until `dropBackup`. A page may crash at any moment, and a browser ends one that
 * is left without waiting for a request or a transaction, but takes a text at once. An earlier backup with the same key
 * is replaced.
 */
export const backUp = (
  key: string,
  whose: Promise<string>,
  signIn: object,
  made: Promise<KeyedChange>,
): Promise<void> =>
  inTurn(key, async (name) => {
    const [userId, change] = await Promise.all([whose, made]).catch(() => []);
    if (!userId || !change) return;
    const hasDatabase = isLedgerOpen(userId);
    const kept = hasDatabase ? change : ofAnotherWindow(change, signIn);
    await write(name, {
      userId,
      // An editor's own copy, `base`, is enough: its text may be long.
      change: change.base ? { ...kept, shown: undefined } : kept,
      window: hasDatabase ? undefined : ownWindow,
    });
  });

export async function dropBackup(key: string): Promise<void> {
  if (!own.has(key)) return;
  const done = inTurn(key, forget);
  await done;
  if (own.get(key)?.settled === done) own.delete(key);
}

function parse<T = Kept>(text: string | null): T | null {
  try {
    return JSON.parse(text ?? 'null');
  } catch {
    return null;
  }
}

/** An earlier version kept all changes in one entry, by their keys. */
const TOGETHER = 'vemra:cut-off:v1';

async function takeApart(): Promise<void> {
  const together = parse<Record<string, Kept>>(await keyValueStore.get(TOGETHER));
  if (!together) return;
  for (const [key, kept] of Object.entries(together)) {
    await keyValueStore.set(newName(key), JSON.stringify(kept));
  }
  await forget(TOGETHER);
}

type Take = (change: KeyedChange) => Promise<void>;

const oneByOne = createTurns();

/**
 * Hands the changes that earlier runs have left to `take`, in their order, and later those of each window that ends.
 * If it fails, the rest waits for the next time: until then, the user may write the same anew.
 */
export function takeCutOff(userId: string, take: Take, endedLater: () => void): Promise<void> {
  const takeNow = () => oneByOne(() => takeLeft(userId, take));
  watchEnds(() => void takeNow().then(endedLater).catch(logged));
  return takeNow();
}

async function takeLeft(userId: string, take: Take): Promise<void> {
  await takeApart().catch(logged);
  const isOwn = (name: string) => [...own.values()].some((entry) => entry.name === name);
  const names = (await keyValueStore.keys()).filter((name) => name.startsWith(PREFIX) && !isOwn(name));
  let hasFailed = false;
  for (const name of names.sort()) {
    const kept = parse(await keyValueStore.get(name));
    if (kept && (kept.userId !== userId || (kept.window && (await isOpen(kept.window))))) continue;
    if (kept && !hasFailed) {
      await take(kept.change).catch((error) => {
        console.error('A change of an earlier run could not be queued:', error);
        hasFailed = true;
      });
    }
    if (kept && hasFailed) await write(name, { userId, change: ofAnotherWindow(kept.change, EARLIER) });
    else await forget(name);
  }
}
