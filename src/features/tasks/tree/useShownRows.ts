import { useDeferredValue, useSyncExternalStore } from 'react';
import { hasNews, type TaskTreeRow } from '../rules/tree-rows';
import { useTaskScreen } from '../TaskScreenContext';

const FEW = 3;

/**
 * The rows to list. A large branch comes and goes in small pieces, so that it doesn't hold up the screen.
 * A few rows show at once: what stood in their place would otherwise give way to the old list. And while
 * the list stays the same, each row knows its own news.
 */
export function useShownRows(): readonly TaskTreeRow[] {
  const { rows } = useTaskScreen();
  const latest = useSyncExternalStore(rows.subscribe, rows.getRows);
  const drawn = useDeferredValue(latest);
  const more = latest.length - drawn.length;
  if (more === 0 && latest.every(({ key }, at) => key === drawn[at]?.key)) return drawn;
  return Math.abs(more) > FEW ? drawn : latest;
}

/** What has happened to a listed row shows before the whole list is drawn anew. */
export function useLatestRow(listed: TaskTreeRow): TaskTreeRow {
  const { rows } = useTaskScreen();
  return useSyncExternalStore(rows.subscribe, () => {
    const latest = rows.getRow(listed.key);
    return latest && hasNews(listed, latest) ? latest : listed;
  });
}
