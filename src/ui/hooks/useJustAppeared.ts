import { useEffect, useState } from 'react';
import { after } from '@/platform/clock';

const NOTICED_MS = 800;

/**
 * True at first, and when `place` has changed: a finger that comes down then still means what was there before. For
 * buttons whose press can't be undone, where they may appear or move under a finger.
 */
export function useJustAppeared(place: string | number = ''): boolean {
  const [noticed, setNoticed] = useState<string | number>();
  useEffect(() => after(NOTICED_MS, () => setNoticed(place)), [place]);
  return noticed !== place;
}
