import { usePathname, useRouter } from 'expo-router';
import { useEffect, useEffectEvent } from 'react';
import { BackHandler } from 'react-native';
import { isSignInPath } from './sign-in-paths';
import { START_PAGES, startRouteFor, useStartPage } from './start-page';

/**
 * With no screen to go back to, the phone's back action opens the start page. It leaves the app only from
 * there and from the sign-in screens. Mounted before the screens, so that their own handlers are asked first.
 */
export function BackToStartPage() {
  const router = useRouter();
  const path = usePathname();
  const { page } = useStartPage();

  const goBack = useEffectEvent((): boolean => {
    const startPath = page === START_PAGES.ALL_NOTES ? '/projects' : '/home';
    if (isSignInPath(path) || path === startPath || router.canGoBack()) return false;
    router.replace(startRouteFor(page));
    return true;
  });
  useEffect(() => {
    const subscription = BackHandler.addEventListener('hardwareBackPress', () => goBack());
    return () => subscription.remove();
  }, []);
  return null;
}
