import { createContext, useContext } from 'react';

export const SplashContext = createContext(false);

/** True until the splash ends. Windows would open above it, so those that open by themselves wait. */
export const useIsSplashShown = (): boolean => useContext(SplashContext);
