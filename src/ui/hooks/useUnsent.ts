import { useState } from 'react';
import type { Unsent } from '@/data/unsent';

/** What a form holds until it is sent or given up: it outlives the screen and the app. */
export function useUnsent<T>(kind: () => Unsent<T>, name: string, atFirst: T) {
  const [unsent] = useState(kind);
  const [value, setValue] = useState(() => unsent.get(name) ?? atFirst);
  return {
    value,
    write(next: T) {
      unsent.set(name, next);
      setValue(next);
    },
    drop() {
      unsent.delete(name);
      setValue(atFirst);
    },
  };
}
