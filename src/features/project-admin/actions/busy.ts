import type { ReviewEntry } from '@/data/api';
import { type State, withEntry, withoutEntry } from '@/data/state';
import { entryKey } from '../rules/entries';
import type { ConsoleState } from '../store/console-state';

/** Marks an entry as busy while `work` runs. Does nothing if it is busy already. */
export async function whileBusy(
  screen: State<ConsoleState>,
  entry: ReviewEntry,
  work: () => Promise<void>,
): Promise<void> {
  const key = entryKey(entry);
  if (screen.get().busy.has(key)) return;
  screen.set(({ busy }) => ({ busy: withEntry(busy, key) }));
  try {
    await work();
  } finally {
    screen.set(({ busy }) => ({ busy: withoutEntry(busy, key) }));
  }
}
