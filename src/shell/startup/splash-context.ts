import { createContext, useContext } from 'react';

export const SplashContext = createContext(false);

/** Windows would open above the splash. Those that open by themselves wait until it ends. */
export const useIsSplashShown = (): boolean => useContext(SplashContext);
