import { useRouter } from 'expo-router';
import { getStartRoute } from './start-page/start-route';

/** Goes one step back. With nothing to go back to, as after a link, the start page replaces the screen. */
export function useLeaveScreen(): () => void {
  const router = useRouter();
  return () => {
    if (router.canGoBack()) router.back();
    else void getStartRoute().then((route) => router.replace(route));
  };
}
