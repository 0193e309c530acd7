import { useEffect, useState } from 'react';
import { after } from '@/platform/clock';

const NOTICED_MS = 800;

/**
 * True at first: a finger that comes down then still means what was there before. For buttons whose press can't be
 * undone, where they may appear under a finger.
 */
export function useJustAppeared(): boolean {
  const [hasJustAppeared, setHasJustAppeared] = useState(true);
  useEffect(() => after(NOTICED_MS, () => setHasJustAppeared(false)), []);
  return hasJustAppeared;
}
