import { useState } from 'react';
import { createUnsent } from '@/data/unsent';

type Invitation<T> = { email: string; choice: T };

/**
 * The address of somebody who is about to be invited, and what was chosen for them, such as a role. It is kept
 * until it is sent or emptied, even if the screen or the app is closed. `place` names the form.
 */
export function useUnsentInvitation<T>(place: string, firstChoice: T) {
  const [unsent] = useState(createUnsent<Invitation<T>>('invitation'));
  const [shown, show] = useState(() => unsent.get(place) ?? { email: '', choice: firstChoice });
  const write = (next: Invitation<T>) => {
    show(next);
    // Without an address, the choice lasts only as long as its screen.
    if (next.email) unsent.set(place, next);
    else unsent.delete(place);
  };
  return {
    ...shown,
    setEmail: (email: string) => write({ ...shown, email }),
    setChoice: (choice: T) => write({ ...shown, choice }),
    /** Empties the field, unless the next address was typed meanwhile. The choice stays. */
    clearSent(email: string) {
      const now = unsent.get(place);
      if (now?.email === email) write({ ...now, email: '' });
    },
  };
}
