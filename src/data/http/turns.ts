import { originalIdOf } from '../offline';
import type { Id } from '../records';

type Places = Map<string, Promise<void>>;

/** A key for one part of a record. Changes of a part wait for each other and for those of the record. */
export const partOf = (id: Id, part: string): string => `${id}/${part}`;

/** A key for the creation of a record. Changes that name its local id wait for it. */
export const creationOf = (id: Id): string => partOf(id, CREATION);
const CREATION = 'creation';

/**
 * Waits for the work that has to end first: under the same key, on the whole record if `key` names a part,
 * and on any part if it names a whole record.
 */
function before(places: Places, key: string): Promise<unknown> {
  const [whole] = key.split('/');
  const related = [...places].filter(
    ([other]) => other === key || other === whole || other.startsWith(`${key}/`),
  );
  return Promise.all(related.map(([, work]) => work));
}

const last: Places = new Map();
const inFlight: Places = new Map();

function occupy<T>(places: Places, keys: readonly string[], work: Promise<T>): Promise<T> {
  const free = () => {
    for (const key of keys) if (places.get(key) === settled) places.delete(key);
  };
  const settled: Promise<void> = work.then(free, free);
  for (const key of keys) places.set(key, settled);
  return work;
}

/**
 * Pieces of work that share a key run one after another, in the order in which they were asked for. The next
 * one begins when the work has ended, or has called `endTurn`.
 */
export function inTurn<T>(keys: readonly string[], work: (endTurn: () => void) => Promise<T>): Promise<T> {
  let endTurn = () => {};
  const ended = new Promise<void>((resolve) => {
    endTurn = resolve;
  });
  const outcome = Promise.all(keys.map((key) => before(last, key))).then(() => work(endTurn));
  occupy(last, keys, Promise.race([outcome, ended]));
  return outcome;
}

/** Whether a change of the record is in flight or waits for its turn. Ticks of its items don't count. */
export const isChanging = (id: Id): boolean => last.has(originalIdOf(id));

/**
 * Resolves once no change of an existing record has its turn or waits for it. Changes made during the wait
 * count too.
 */
export async function waitForPendingMutations(): Promise<void> {
  const pending = () =>
    [...last].filter(([key]) => !key.endsWith(partOf('', CREATION))).map(([, work]) => work);
  while (pending().length > 0) await Promise.all(pending());
}

/**
 * Marks records, or a change by its key, as in flight until `work` has ended. What was marked before stays
 * marked until the earlier work has ended too.
 */
export function trackInFlight<T>(ids: readonly Id[], work: () => Promise<T>): Promise<T> {
  const done = work();
  for (const id of ids) occupy(inFlight, [id], Promise.allSettled([inFlight.get(id), done]));
  return done;
}

export const untilIdle = async (id: Id): Promise<void> => {
  await before(inFlight, originalIdOf(id));
};
