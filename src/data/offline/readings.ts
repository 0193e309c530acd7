import { asRuled } from './approval-mark';
import type { LaidChange } from './lay-over';

/** The changes that an answer may lack, since they reached the server while it was read. */
export type Reading = { changes: Set<LaidChange>; missedOther: boolean };

const readings = new Set<Reading>();
const underWay = new Set<LaidChange>();
const creations = new Set<Promise<void>>();
const others = new Set<Promise<void>>();

export function openReading(): Reading {
  const reading = { changes: new Set(underWay), missedOther: others.size > 0 };
  readings.add(reading);
  return reading;
}

export const closeReading = (reading: Reading): void => void readings.delete(reading);

function add(change: LaidChange): void {
  for (const { changes } of readings) changes.add(change);
}

/**
 * Runs the sending of a change. Answers read meanwhile get it laid over them, unless it was refused;
 * what can't be laid over an answer (null) makes it incomplete.
 */
export async function whileSending<T>(change: LaidChange | null, send: () => Promise<T>): Promise<T> {
  if (!change) return whileSendingOther(send);
  if (change.operationType === 'create') return whileCreating(send);
  const { fields } = change;
  change.fields = { ...fields, isUnanswered: true };
  underWay.add(change);
  add(change);
  try {
    const answer = await send();
    change.fields = asRuled({ ...change, fields }, answer);
    return answer;
  } catch (error) {
    for (const { changes } of readings) changes.delete(change);
    throw error;
  } finally {
    underWay.delete(change);
  }
}

/** Runs the making of a record, until it is known what became of it. */
export const whileCreating = <T>(make: () => Promise<T>): Promise<T> => track(creations, make());

/** Settles once it is known what became of every record that is being made. */
export async function creationsAnswered(): Promise<void> {
  await Promise.all(creations);
}

async function whileSendingOther<T>(send: () => Promise<T>): Promise<T> {
  for (const reading of readings) reading.missedOther = true;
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

/** A record that the server has just made. */
export const noteCreated = add;
