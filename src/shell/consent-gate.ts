import { useSyncExternalStore } from 'react';

let isOpen = false;
const listeners = new Set<() => void>();

/** Whether the legal documents hold the user. Questions of the app's own wait until they don't. */
export const useIsHeldByConsent = (): boolean => useSyncExternalStore(subscribe, read, read);

const read = () => isOpen;

function subscribe(listener: () => void): () => void {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

export function setHeldByConsent(isHeld: boolean): void {
  isOpen = isHeld;
  for (const listener of listeners) listener();
}
