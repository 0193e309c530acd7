import { currentSession } from '../session';

/** What each sign-in has left on its way, by name. It goes with the app, and nobody else finds it. */
export function createSignInMemory<T>(): () => Map<string, T> {
  const memories = new WeakMap<object, Map<string, T>>();
  return () => {
    const { signIn } = currentSession();
    const memory = memories.get(signIn) ?? new Map<string, T>();
    memories.set(signIn, memory);
    return memory;
  };
}
