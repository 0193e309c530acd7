import { useEffect, useEffectEvent } from 'react';
import { watchComingBack } from '@/data/connection/coming-back';
import { mayPass } from '@/data/connection/failure';

const isAlways = () => true;

/**
 * Calls `read` when the connection is back, if the last read failed for the lack of one. Give no failure while
 * the screen isn't in focus: it reads again by itself when it is.
 */
export function useReadAgain(failure: unknown, read: () => void): void {
  const isWaiting = mayPass(failure);
  const readAgain = useEffectEvent(read);
  useEffect(() => (isWaiting ? watchComingBack(() => readAgain(), isAlways) : undefined), [isWaiting]);
}
