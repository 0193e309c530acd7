import { useState } from 'react';

type Heights = ReadonlyMap<string, number>;

/** The measured heights by key. Reports that come together are all kept, and nothing is drawn without a change. */
export function useCellHeights(): [Heights, (key: string, height: number) => void] {
  const [heights, setHeights] = useState<Heights>(new Map());
  const [store] = useState(
    () => (key: string, height: number) =>
      setHeights((stored) => (stored.get(key) === height ? stored : new Map(stored).set(key, height))),
  );
  return [heights, store];
}
