import { useEffect, useState } from 'react';
import { StyleSheet, type ViewStyle } from 'react-native';
import { after } from '@/platform/clock';

const NOTICED_MS = 800;

/**
 * The style of a view that takes no touch at first, nor when `place` has changed: a finger that comes down then still
 * means what was there before. For buttons whose press can't be undone, where they may appear or move under a finger.
 */
export function useTouchGuard(place: string | number = ''): ViewStyle | null {
  const [noticed, setNoticed] = useState<string | number>();
  useEffect(() => after(NOTICED_MS, () => setNoticed(place)), [place]);
  return noticed === place ? null : styles.untouchable;
}

const styles = StyleSheet.create({ untouchable: { pointerEvents: 'none' } });
