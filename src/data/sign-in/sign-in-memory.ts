import { currentSession } from '../session';

/**
 * Keeps values in memory for as long as a sign-in lasts. The returned function gives the current sign-in's
 * map, whose keys are up to the caller. The next user gets another map, and a restart of the app clears all.
 */
export function createSignInMemory<T>(): () => Map<string, T> {
  const memories = new WeakMap<object, Map<string, T>>();
  return () => {
    const { signIn } = currentSession();
    const memory = memories.get(signIn) ?? new Map<string, T>();
    memories.set(signIn, memory);
    return memory;
  };
}
