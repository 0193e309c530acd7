import type { RecordChange } from './apply-change';

/** A change that the server has carried out, with the revision that its record got by it. */
export type DoneChange = RecordChange & { revision?: unknown };

/**
 * A read in flight. `changes` have reached the server meanwhile, so they are applied to its answer, which may
 * lack them. `isIncomplete`: it may also lack changes that can't be applied.
 */
export type ReadInFlight = { changes: DoneChange[]; isIncomplete: boolean };

const readsInFlight = new Set<ReadInFlight>();
const underWay = new Map<RecordChange, Promise<void>>();
const creations = new Set<Promise<void>>();
const others = new Set<Promise<void>>();

export function startRead(): ReadInFlight {
  const reading: ReadInFlight = { changes: [], isIncomplete: others.size > 0 };
  readsInFlight.add(reading);
  return reading;
}

export const endRead = (reading: ReadInFlight): void => void readsInFlight.delete(reading);

/** Reports a change that the server has carried out, to be applied to the answers of all reads in flight. */
export function reportWrite(change: DoneChange): void {
  for (const { changes } of readsInFlight) changes.push(change);
}

/**
 * Tracks a change that is sent without the queue. Null stands for one that can't be applied to answers: it
 * makes all reads incomplete that overlap with it.
 */
export function whileSending<T>(change: RecordChange | null, send: () => Promise<T>): Promise<T> {
  if (!change) return whileSendingOther(send);
  if (change.operationType === 'create') return whileCreating(send);
  const sent = send();
  const forget = () => void underWay.delete(change);
  underWay.set(change, sent.then(forget, forget));
  return sent;
}

/**
 * Resolves once no record in the answer has a change in flight outside the queue. Such a change may still be
 * refused, so it can't be applied to the answer. Left out, it would vanish from the screen.
 */
export async function changesAnswered(answer: string): Promise<void> {
  const next = () => [...underWay].find(([{ resourceId }]) => answer.includes(resourceId));
  for (let change = next(); change; change = next()) await change[1];
}

/** Tracks the creation of a record until its outcome is known. */
export const whileCreating = <T>(make: () => Promise<T>): Promise<T> => track(creations, make());

export const isCreating = (): boolean => creations.size > 0;

/** Resolves once the outcome of all creations in flight is known. */
export async function creationsAnswered(): Promise<void> {
  await Promise.all(creations);
}

async function whileSendingOther<T>(send: () => Promise<T>): Promise<T> {
  for (const reading of readsInFlight) reading.isIncomplete = true;
  return track(others, send());
}

/** Resolves once the outcome of all changes in flight that can't be applied to answers is known. */
export async function otherWritesSettled(): Promise<void> {
  await Promise.all(others);
}

function track<T>(running: Set<Promise<void>>, sent: Promise<T>): Promise<T> {
  const forget = () => void running.delete(settled);
  const settled: Promise<void> = sent.then(forget, forget);
  running.add(settled);
  return sent;
}
