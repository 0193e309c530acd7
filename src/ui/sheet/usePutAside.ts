import { useState } from 'react';

/**
 * Closing a sheet that is at work only hides it: if the work fails, it comes back with all that was typed.
 * After a success its owner closes it for good.
 */
export function usePutAside(busy: boolean, onClose: () => void) {
  const [isPutAside, setIsPutAside] = useState(false);
  if (isPutAside && !busy) setIsPutAside(false);
  return { isPutAside, close: busy ? () => setIsPutAside(true) : onClose };
}
