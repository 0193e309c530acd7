import { useState } from 'react';

/**
 * For a sheet that can be closed while it saves. Closing it then only hides it: if saving fails, the sheet
 * comes back with all that was typed. After a success the caller closes it for good.
 */
export function usePutAside(busy: boolean, onClose: () => void) {
  const [isPutAside, setIsPutAside] = useState(false);
  if (isPutAside && !busy) setIsPutAside(false);
  return { isPutAside, close: busy ? () => setIsPutAside(true) : onClose };
}
