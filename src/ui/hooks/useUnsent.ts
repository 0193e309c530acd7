import { useState } from 'react';
import type { Unsent } from '@/data/unsent';

/**
 * What was typed into a form, kept until it is sent or discarded, even if the screen or the app is closed.
 * `firstName` is the key that it is stored under, such as the record's id. Later changes of it are ignored:
 * for another record, mount the form again.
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
