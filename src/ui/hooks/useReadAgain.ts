import { useEffect, useEffectEvent } from 'react';
import { watchComingBack } from '@/data/connection/coming-back';
import { mayPass } from '@/data/connection/failure';

/**
 * Calls `read` when the connection is back, if the last read failed for the lack of one. Give no failure while
 * the screen isn't in focus: it reads again by itself when it is. With `keepsUp`, it also reads after a success.
 */
export function useReadAgain(failure: unknown, read: () => void, keepsUp = false): void {
  const isWaiting = mayPass(failure);
  const readAgain = useEffectEvent(read);
  useEffect(
    () =>
      isWaiting || keepsUp
        ? watchComingBack(
            () => readAgain(),
            () => isWaiting,
          )
        : undefined,
    [isWaiting, keepsUp],
  );
}
