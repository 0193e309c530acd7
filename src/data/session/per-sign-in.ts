import { currentSession } from './current';
import type { Session } from './session';

/**
 * Keeps something in memory for as long as a sign-in lasts. The returned function gives what the current sign-in
 * has, and has it made the first time. The next user gets their own, and a restart of the app clears all.
 */
export function perSignIn<T extends object>(make: (session: Session) => T): () => T {
  const made = new WeakMap<Session['signIn'], T>();
  return () => {
    const session = currentSession();
    const known = made.get(session.signIn) ?? make(session);
    made.set(session.signIn, known);
    return known;
  };
}
