import * as SplashScreen from 'expo-splash-screen';
import { useEffect, useState } from 'react';
import { preloadSplashImages } from '@/ui/splash';
import { runSplashSequence } from './splash-sequence';

const NATIVE_FADE = 180;

/** Call this before the first render: the native splash then stays until the app hides it. */
export function holdNativeSplash(): void {
  SplashScreen.preventAutoHideAsync().catch(() => undefined);
  SplashScreen.setOptions({ fade: true, duration: NATIVE_FADE });
}

/** Whether the animated splash may begin, and whether it still covers the screens, which already work. */
export function useSplash(fontsSettled: boolean, prefetch: Promise<unknown>) {
  const [splashReady, setSplashReady] = useState(false);
  const [showSplash, setShowSplash] = useState(true);
  useEffect(() => {
    if (!fontsSettled) return;
    return runSplashSequence({
      preloadImages: preloadSplashImages,
      hideNativeSplash: SplashScreen.hideAsync,
      prefetch,
      onReady: () => setSplashReady(true),
      onDone: () => setShowSplash(false),
    });
  }, [fontsSettled, prefetch]);
  return { splashReady, showSplash };
}
