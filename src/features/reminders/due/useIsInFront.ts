import { openAlarms } from '@/data/reminders';
import { currentAppState, watchAppState } from '@/platform/app-state';
import { useStore } from '@/ui/hooks/useStore';

const appState = { get: currentAppState, subscribe: watchAppState };

/**
 * Whether the user sees the app itself. A card that opened behind an alarm would show over it, on the locked
 * screen too; one that opened in the background would never show at all.
 */
export function useIsInFront(): boolean {
  const isActive = useStore(appState) === 'active';
  const { count } = useStore(openAlarms);
  return isActive && count === 0;
}
