import { useDeferredValue, useSyncExternalStore } from 'react';
import type { TaskTreeRow } from '../rules/tree-rows';
import { useTaskScreen } from '../TaskScreenContext';

const FEW = 3;

/**
 * The rows to draw. A large branch comes and goes in small pieces, so that it doesn't hold up the screen.
 * Everything else shows at once: what a row had in place of a change would otherwise give way to the old one.
 */
export function useShownRows(): readonly TaskTreeRow[] {
  const { rows } = useTaskScreen();
  const latest = useSyncExternalStore(rows.subscribe, rows.getRows);
  const drawn = useDeferredValue(latest);
  return Math.abs(latest.length - drawn.length) > FEW ? drawn : latest;
}
