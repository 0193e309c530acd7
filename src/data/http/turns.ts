import { originalIdOf } from '../offline';
import type { Id } from '../records';

type Places = Map<string, Promise<void>>;

/** A part of a record, whose changes keep their order among themselves and with those of the whole. */
export const partOf = (id: Id, part: string): string => `${id}/${part}`;

/** What has to end first: work under the same key, on the whole of a part, or on any part of a whole. */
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

/** Pieces of work that share a key run one after another, in the order in which they were asked for. */
export const inTurn = <T>(keys: readonly string[], work: () => Promise<T>): Promise<T> =>
  occupy(last, keys, Promise.all(keys.map((key) => before(last, key))).then(work));

/** Whether a change of the record is on its way or held back. */
export const isChanging = (id: Id): boolean => last.has(originalIdOf(id));

/** Settles once no change is on its way or held back, those made while it waits included. */
export async function waitForPendingMutations(): Promise<void> {
  while (last.size > 0) await Promise.all(last.values());
}

/** Marks a change that is on its way to the server: by its records, or by its key. Earlier marks hold on. */
export function trackInFlight<T>(ids: readonly Id[], work: () => Promise<T>): Promise<T> {
  const done = work();
  for (const id of ids) occupy(inFlight, [id], Promise.allSettled([inFlight.get(id), done]));
  return done;
}

export const untilIdle = async (id: Id): Promise<void> => {
  await before(inFlight, originalIdOf(id));
};
