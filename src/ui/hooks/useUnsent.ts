import { useState } from 'react';
import type { Unsent } from '@/data/unsent';

/**
 * The value of a form until it is sent or discarded. It outlives the screen and the app. Later changes of
 * `firstName` are ignored: for another record, mount the form again.
 */
export function useUnsent<T>(kind: () => Unsent<T>, firstName: string, atFirst: T) {
  const [unsent] = useState(kind);
  const [name] = useState(firstName);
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
