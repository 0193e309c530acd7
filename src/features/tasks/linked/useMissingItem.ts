import { withEntry, withoutEntry } from '@/data/state';
import { linkedKey } from '../rules/linked-entries';
import type { LinkedRow } from '../rules/tree-rows';
import { setLinkedEntries } from '../store/changes';
import { useTaskScreen } from '../TaskScreenContext';

/**
 * Removes a linked item that the server no longer has, and loads the project again. Only once for each item:
 * if the server still lists it, this would never end.
 */
export function useMissingItem({ owner, entry }: LinkedRow): () => void {
  const { data, screen } = useTaskScreen();
  const key = linkedKey(owner, entry);
  return () => {
    const isNews = !screen.get().missingLinkedKeys.has(key);
    data.accept(
      setLinkedEntries(owner, (entries) => entries.filter((other) => linkedKey(owner, other) !== key)),
    );
    screen.set(({ openLinkedKeys, missingLinkedKeys }) => ({
      openLinkedKeys: withoutEntry(openLinkedKeys, key),
      missingLinkedKeys: withEntry(missingLinkedKeys, key),
    }));
    if (isNews) void data.load();
  };
}
