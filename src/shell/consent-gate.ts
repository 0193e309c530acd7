import { createState } from '@/data/state';
import { useStore } from '@/ui/hooks/useStore';

const gate = createState({ isOpen: false });

/** Whether the legal documents hold the user. Questions of the app's own wait until they don't. */
export const useIsHeldByConsent = (): boolean => useStore(gate, ({ isOpen }) => isOpen);

export const setHeldByConsent = (isHeld: boolean): void => gate.set({ isOpen: isHeld });
