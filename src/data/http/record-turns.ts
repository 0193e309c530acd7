import type { Id } from '../records';

const last = new Map<Id, Promise<unknown>>();
const sending = new Map<Id, Promise<unknown>>();

function occupy<T>(places: Map<Id, Promise<unknown>>, ids: readonly Id[], turn: Promise<T>): Promise<T> {
  const settled = turn.then(
    () => free(),
    () => free(),
  );
  const free = () => {
    for (const id of ids) if (places.get(id) === settled) places.delete(id);
  };
  for (const id of ids) places.set(id, settled);
  return turn;
}

/** Changes that name the same record leave one after another, in the order in which they were made. */
export function inRecordTurn<T>(ids: readonly Id[], work: () => Promise<T>): Promise<T> {
  return occupy(last, ids, Promise.all(ids.map((id) => last.get(id))).then(work));
}

/** Marks records whose change is on its way to the server outside the queue. */
export const whileOnItsWay = <T>(ids: readonly Id[], work: () => Promise<T>): Promise<T> =>
  occupy(sending, ids, work());

export const nothingOnItsWay = async (id: Id): Promise<void> => void (await sending.get(id));

/** Settles once no change is on its way or waits for its turn, those made meanwhile included. */
export async function allTurnsSettled(): Promise<void> {
  while (last.size > 0) await Promise.all(last.values());
}
