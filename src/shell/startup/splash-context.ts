import { createContext, useContext } from 'react';

export const SplashContext = createContext(false);

/** Windows of their own would lie above the splash: what opens by itself waits for its end. */
export const useIsSplashShown = (): boolean => useContext(SplashContext);
