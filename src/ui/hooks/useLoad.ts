import { useEffect, useEffectEvent, useState } from 'react';
import { onlyLatest } from '@/data/concurrency/only-latest';

type Options<T> = {
  /** Names what is read. What was read of something else is not shown any more. */
  of?: string;
  /** Reads anew when it changes; until the answer is there, what is shown stays. */
  again?: unknown;
  /** Reads anew each time it becomes true, and nothing while it is false: a sheet that opens, a screen in focus. */
  when?: boolean;
  /** What is at hand already: shown until the first answer is there. */
  known?: () => T | null | undefined;
};

type Result<T> = {
  data?: T;
  /** Why the last reading failed. */
  error?: unknown;
  /** Also true before the first reading. */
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

/** Something that a component reads and shows. An answer that comes too late changes nothing. */
export function useLoad<T>(read: () => Promise<T>, { of = '', again, when = true, known }: Options<T> = {}) {
  const [loads] = useState(onlyLatest);
  const [{ readOf, result }, setState] = useState<{ readOf: string; result: Result<T> }>({
    readOf: of,
    result: UNREAD,
  });
  const show = (change: (before: Result<T>) => Result<T>) =>
    setState((old) => ({ readOf: of, result: change(old.readOf === of ? old.result : UNREAD) }));

  /** Never fails. */
  async function reload(): Promise<void> {
    const isWanted = loads.begin();
    show(({ data = known?.() ?? undefined }) => ({ data, isLoading: true }));
    const outcome = await outcomeOf(read);
    if (isWanted()) show(({ data }) => ({ data, ...outcome, isLoading: false }));
  }

  const start = useEffectEvent(() => void reload());
  // biome-ignore lint/correctness/useExhaustiveDependencies: these say when there is something else to read.
  useEffect(() => {
    if (!when) return;
    start();
    return loads.drop;
  }, [when, of, again, loads]);

  // What is at hand shows from the first drawing on, not only once the reading has begun.
  const isOfNow = readOf === of && result !== UNREAD;
  const shown: Result<T> = isOfNow ? result : { ...UNREAD, data: known?.() ?? undefined };
  return {
    ...shown,
    reload,
    /** Shows what the user has just made of it, whatever a reading under way may say. */
    set(data: T) {
      loads.drop();
      show(() => ({ data, isLoading: false }));
    },
  };
}
