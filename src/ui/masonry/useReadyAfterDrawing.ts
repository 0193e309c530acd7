import { useEffect, useState } from 'react';

/** Becomes true two frames after the condition was first met, when the cards can be seen, and stays true. */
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
