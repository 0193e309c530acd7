import { createState } from '@/data/state';
import { useStore } from '@/ui/hooks/useStore';

const gate = createState({ isOpen: false });

/** True while the user must accept the legal documents. The app's own questions wait until that is done. */
export const useIsHeldByConsent = (): boolean => useStore(gate, ({ isOpen }) => isOpen);

export const setHeldByConsent = (isHeld: boolean): void => gate.set({ isOpen: isHeld });
