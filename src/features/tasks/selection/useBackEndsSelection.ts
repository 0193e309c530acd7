import { useIsFocused } from 'expo-router';
import { useEffect } from 'react';
import { captureBackButton } from '@/platform/screen/back-button';
import { useIsSelecting, useTaskScreen } from '../TaskScreenContext';

/** While tasks are selected, the back key clears the selection instead of leaving the screen. */
export function useBackEndsSelection(): void {
  const { screen } = useTaskScreen();
  const isSelecting = useIsSelecting();
  // A page above this one has its own way back.
  const isCaptured = useIsFocused() && isSelecting;
  useEffect(
    () => (isCaptured ? captureBackButton(() => screen.set({ selectedTaskIds: new Set() })) : undefined),
    [isCaptured, screen],
  );
}
