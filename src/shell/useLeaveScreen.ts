import { useRouter } from 'expo-router';
import { getStartRoute } from './start-page/start-route';

/** One step back; a screen that a link opened by itself gives way to the start page. */
export function useLeaveScreen(): () => void {
  const router = useRouter();
  return () => {
    if (router.canGoBack()) router.back();
    else void getStartRoute().then((route) => router.replace(route));
  };
}
