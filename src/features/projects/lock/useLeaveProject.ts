import { useRouter } from 'expo-router';

/** One step back, or to the start where a link opened the project by itself. */
export function useLeaveProject(): () => void {
  const router = useRouter();
  return () => {
    if (router.canGoBack()) router.back();
    else router.replace('/');
  };
}
