import { useState } from 'react';

type Heights = ReadonlyMap<string, number>;

/** The measured heights by key. Simultaneous reports are all kept; one without a change causes no render. */
export function useCellHeights(): [Heights, (key: string, height: number) => void] {
  const [heights, setHeights] = useState<Heights>(new Map());
  const [store] = useState(
    () => (key: string, height: number) =>
      setHeights((stored) => (stored.get(key) === height ? stored : new Map(stored).set(key, height))),
  );
  return [heights, store];
}
