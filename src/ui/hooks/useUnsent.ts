import { useState } from 'react';
import type { Unsent } from '@/data/unsent';

/**
 * A change on its way outlives the app. So the text is forgotten here, unless the change fails: at the next start it
 * would stand beside what it has become.
 */
function handOver<T, R>(unsent: Unsent<T>, name: string, saving: Promise<R>): Promise<R> {
  const typed = unsent.get(name);
  unsent.delete(name);
  saving.catch(() => {
    if (typed !== undefined) unsent.set(name, typed);
  });
  return saving;
}

/**
 * What was typed into a form, kept until it is sent or discarded, even if the screen or the app is closed.
 * `firstName` is the key that it is stored under, such as the record's id. Later changes of it are ignored:
 * for another record, mount the form again. `hasArrived` tells what the end of an earlier run has cut off on its
 * way, and what the server has all the same: that is forgotten.
 */
export function useUnsent<T>(
  kind: () => Unsent<T>,
  firstName: string,
  atFirst: T,
  hasArrived: (value: T) => boolean = () => false,
) {
  const [unsent] = useState(kind);
  const [name] = useState(firstName);
  const [value, setValue] = useState(() => {
    const left = unsent.get(name);
    if (left === undefined || !hasArrived(left)) return left ?? atFirst;
    unsent.delete(name);
    return atFirst;
  });
  return {
    value,
    write(next: T) {
      unsent.set(name, next);
      setValue(next);
    },
    /** To be called with a save that the queue takes, while the field can't be changed. Returns that save. */
    handOver: <R>(saving: Promise<R>) => handOver(unsent, name, saving),
    /** Once the server has it. The field still shows it while its screen is brought up to date. */
    forget: () => unsent.delete(name),
    drop() {
      unsent.delete(name);
      setValue(atFirst);
    },
  };
}
