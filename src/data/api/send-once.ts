import type { RequestOptions } from '../http';
import { classify, isForTheQueue, newKey } from '../offline';
import { createUnsent, type Unsent } from '../unsent';
import { type Fields, send, type Verb } from './call';

/** The idempotency keys of requests without an answer, by method, body and revision. */
type Keys = Readonly<Record<string, readonly string[]>>;
type Store = Pick<Unsent<Keys>, 'get' | 'set' | 'delete'>;

/** By address. After a restart, the queue goes on with what it takes. All else the user may send again. */
const ofThisRun: Store = new Map<string, Keys>();
const ofAllRuns = createUnsent<Keys>('sent-once');

/** The keys of requests that may still be answered. */
const inFlight = new Set<string>();

function change(store: Store, address: string, of: (keys: Keys) => Keys): void {
  const left = Object.entries(of(store.get(address) ?? {})).filter(([, each]) => each.length > 0);
  if (left.length > 0) store.set(address, Object.fromEntries(left));
  else store.delete(address);
}

/** After this, an equal request counts as a new one. With `isOver`, only if it says so of the request's body. */
export function forgetKeys(address: string, isOver: (body: Fields) => boolean = () => true): void {
  const isLeft = ([request]: [string, unknown]) => !isOver(JSON.parse(request)[1] ?? {});
  for (const store of [ofThisRun, ofAllRuns()])
    change(store, address, (keys) => Object.fromEntries(Object.entries(keys).filter(isLeft)));
}

/**
 * Sends a request that must take effect only once, even if its answer gets lost: an unchanged retry has the same
 * idempotency key, until it succeeds. Equal requests side by side aren't retries, since two tasks may have the
 * same title. `revision` identifies the state of the work that the user saw, so that the same text about newer
 * work counts as a new request.
 */
export async function sendOnce<T>(
  method: Verb,
  address: string,
  body?: object,
  { revision = 0, ...options }: RequestOptions & { revision?: number } = {},
): Promise<T> {
  const request = JSON.stringify([method, body, revision]);
  const store = isForTheQueue(classify(address, method, { ...body })) ? ofThisRun : ofAllRuns();
  const key = store.get(address)?.[request]?.find((each) => !inFlight.has(each)) ?? newKey();
  const others = (keys: Keys) => (keys[request] ?? []).filter((each) => each !== key);
  const keep = () => change(store, address, (keys) => ({ ...keys, [request]: [...others(keys), key] }));
  inFlight.add(key);
  keep();
  try {
    const answer = await send<T>(method, address, body, { ...options, idempotencyKey: key });
    change(store, address, (keys) => ({ ...keys, [request]: others(keys) }));
    return answer;
  } catch (error) {
    // It may have been forgotten meanwhile.
    keep();
    throw error;
  } finally {
    inFlight.delete(key);
  }
}
