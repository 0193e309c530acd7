import { useEffect, useEffectEvent } from 'react';
import { watchComingBack } from '@/data/connection/coming-back';
import { NoAnswer } from '@/data/connection/exchange';
import { statusOf } from '@/data/connection/failure';

/** Whether the same read may succeed later: nobody answered, or the server itself had failed. */
export const mayPass = (failure: unknown): boolean => failure instanceof NoAnswer || statusOf(failure) >= 500;

/**
 * Calls `read` when the connection is back, if the last read failed for the lack of one. Give no failure while
 * the screen isn't in focus: it reads again by itself when it is.
 */
export function useReadAgain(failure: unknown, read: () => void): void {
  const isWaiting = mayPass(failure);
  const readAgain = useEffectEvent(read);
  useEffect(() => (isWaiting ? watchComingBack(() => readAgain()) : undefined), [isWaiting]);
}
