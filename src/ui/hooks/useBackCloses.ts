import { useIsFocused } from 'expo-router';
import { useEffect, useEffectEvent } from 'react';
import { captureBackButton } from '@/platform/screen/back-button';

/** While `isOpen`, the back key calls `close` instead of leaving the page. A page above it has its own way back. */
export function useBackCloses(isOpen: boolean, close: () => void): void {
  const onBack = useEffectEvent(close);
  const isCaptured = useIsFocused() && isOpen;
  useEffect(() => (isCaptured ? captureBackButton(() => onBack()) : undefined), [isCaptured]);
}
