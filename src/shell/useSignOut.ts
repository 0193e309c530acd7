import { useRouter } from 'expo-router';
import { signOut } from '@/data/sign-in/sign-out';
import { useAppLoader } from '@/ui/feedback';
import { openAlone } from './pending-route';

/** Signs out and opens the sign-in form. Fails, without leaving, if the credentials can't be deleted. */
export function useSignOut(): () => Promise<void> {
  const router = useRouter();
  const runBusy = useAppLoader();
  return async () => {
    await runBusy('loading', signOut);
    openAlone(router, '/');
  };
}
