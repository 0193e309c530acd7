import { useEffect, useEffectEvent, useState } from 'react';
import { onlyLatest } from '@/data/concurrency/only-latest';
import { mayPass } from '@/data/connection/failure';
import { useReadAgain } from './useReadAgain';

type Options<T> = {
  /** Names what is read. When it changes, the data read before is no longer shown. */
  of?: string;
  /** Reads again when it changes. The old data stays until the answer is there. */
  again?: unknown;
  /** Reads each time it becomes true, never while it is false: for a sheet that opens, a screen in focus. */
  when?: boolean;
  /** Reads again when the user comes back to the app: a phone keeps a page open for days. */
  keepsUp?: boolean;
  /** Data that is at hand already, shown until the first answer is there. */
  known?: () => T | null | undefined;
};

type Result<T> = {
  data?: T;
  /** Why the last read failed. It stays the same while the app tries again by itself. */
  error?: unknown;
  /** Why `data` couldn't be brought up to date just now. It is shown all the same. */
  missed?: unknown;
  /** Also true before the first read. */
  isLoading: boolean;
};

const UNREAD = { isLoading: true };

async function outcomeOf<T>(read: () => Promise<T>): Promise<{ data: T } | { error: unknown }> {
  try {
    return { data: await read() };
  } catch (error) {
    return { error };
  }
}

/**
 * Reads something that a component shows, again too when the connection is back after a failure. Answers that
 * are no longer wanted are ignored.
 */
export function useLoad<T>(
  read: () => Promise<T>,
  { of = '', again, when = true, keepsUp = false, known }: Options<T> = {},
) {
  const [loads] = useState(onlyLatest);
  const [{ readOf, result }, setState] = useState<{ readOf: string; result: Result<T> }>({
    readOf: of,
    result: UNREAD,
  });
  const show = (change: (before: Result<T>) => Result<T>) =>
    setState((old) => ({ readOf: of, result: change(old.readOf === of ? old.result : UNREAD) }));

  /** Never rejects. */
  async function reload(): Promise<void> {
    const isWanted = loads.begin();
    show(({ data }) => ({ data: data === undefined ? (known?.() ?? undefined) : data, isLoading: true }));
    const outcome = await outcomeOf(read);
    if (isWanted()) show(({ data }) => ({ data, ...outcome, isLoading: false }));
  }

  const start = useEffectEvent(() => void reload());
  // biome-ignore lint/correctness/useExhaustiveDependencies: a change of these means other data to read.
  useEffect(() => {
    if (!when) return;
    start();
    return loads.drop;
  }, [when, of, again, loads]);

  const readUnseen = async () => {
    const isWanted = loads.begin();
    const outcome = await outcomeOf(read);
    if (!isWanted()) return;
    const missed = 'error' in outcome && mayPass(outcome.error) ? outcome.error : undefined;
    show((old) =>
      missed && !old.isLoading ? { ...old, missed } : { data: old.data, ...outcome, isLoading: false },
    );
  };
  const failure = result.error ?? result.missed;
  useReadAgain(when && readOf === of ? failure : undefined, readUnseen, when && keepsUp);

  /** Shows a change that the user has just made. A read in flight is ignored then. */
  const set = (data: T) => {
    loads.drop();
    show(() => ({ data, isLoading: false }));
  };

  // `known` is shown from the first render on, before the read has begun.
  const isOfNow = readOf === of && result !== UNREAD;
  const shown: Result<T> = isOfNow ? result : { ...UNREAD, data: known?.() ?? undefined };
  return { ...shown, reload, set };
}
