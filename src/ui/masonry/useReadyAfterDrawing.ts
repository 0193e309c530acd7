import { useEffect, useState } from 'react';

/** Becomes true for good two frames after the condition first held: by then the cards can be seen. */
export function useReadyAfterDrawing(condition: boolean): boolean {
  const [ready, setReady] = useState(false);
  useEffect(() => {
    if (!condition || ready) return;
    let frame = requestAnimationFrame(() => {
      frame = requestAnimationFrame(() => setReady(true));
    });
    return () => cancelAnimationFrame(frame);
  }, [condition, ready]);
  return ready;
}
