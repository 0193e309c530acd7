import { currentSession } from '../session';

/** State of each sign-in, by name. It is lost when the app ends, and other users never see it. */
export function createSignInMemory<T>(): () => Map<string, T> {
  const memories = new WeakMap<object, Map<string, T>>();
  return () => {
    const { signIn } = currentSession();
    const memory = memories.get(signIn) ?? new Map<string, T>();
    memories.set(signIn, memory);
    return memory;
  };
}
