import type { RecordChange } from './apply-change';

/** The changes that an answer may lack, since they reached the server while it was read. */
export type ReadInFlight = { changes: RecordChange[]; isIncomplete: boolean };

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

/** The server has carried out a change: answers that are being read get it laid over them. */
export function reportWrite(change: RecordChange): void {
  for (const { changes } of readsInFlight) changes.push(change);
}

/** Runs the sending of a change outside the queue. What can't be laid over an answer (null) makes it incomplete. */
export function whileSending<T>(change: RecordChange | null, send: () => Promise<T>): Promise<T> {
  if (!change) return whileSendingOther(send);
  if (change.operationType === 'create') return whileCreating(send);
  const sent = send();
  const forget = () => void underWay.delete(change);
  underWay.set(change, sent.then(forget, forget));
  return sent;
}

/**
 * Settles once no record that an answer names has a change on its way outside the queue. Without the change
 * the answer would undo it on the screen; with it, it would go on showing what the server may yet refuse.
 */
export async function changesAnswered(answer: string): Promise<void> {
  const next = () => [...underWay].find(([{ resourceId }]) => answer.includes(resourceId));
  for (let change = next(); change; change = next()) await change[1];
}

/** Runs the making of a record, until it is known what became of it. */
export const whileCreating = <T>(make: () => Promise<T>): Promise<T> => track(creations, make());

export const isCreating = (): boolean => creations.size > 0;

/** Settles once it is known what became of every record that is being made. */
export async function creationsAnswered(): Promise<void> {
  await Promise.all(creations);
}

async function whileSendingOther<T>(send: () => Promise<T>): Promise<T> {
  for (const reading of readsInFlight) reading.isIncomplete = true;
  return track(others, send());
}

/** Settles once the changes are through that can't be laid over an answer. */
export async function otherWritesSettled(): Promise<void> {
  await Promise.all(others);
}

function track<T>(running: Set<Promise<void>>, sent: Promise<T>): Promise<T> {
  const forget = () => void running.delete(settled);
  const settled: Promise<void> = sent.then(forget, forget);
  running.add(settled);
  return sent;
}
