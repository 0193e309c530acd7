import { useEffect, useState } from 'react';

/** Counts the changes that `subscribe` reports: as its `again`, it makes `useLoad` read after each. */
export function useCountOf(subscribe: (listener: () => void) => () => void): number {
  const [count, setCount] = useState(0);
  useEffect(() => subscribe(() => setCount((old) => old + 1)), [subscribe]);
  return count;
}
