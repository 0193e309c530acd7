import { useRouter } from 'expo-router';
import { refreshAppData } from '@/data/app-data';
import { useWorkspace } from '@/ui/workspace';

/** Leads away from a workspace that the user has just left or deleted, and out of what the device shows. */
export function useGoneWorkspace(): () => Promise<void> {
  const { refreshWorkspaces } = useWorkspace();
  const router = useRouter();
  return async () => {
    await refreshWorkspaces();
    // The stored copy of everything holds its content until it is read anew. Offline that has to wait.
    await refreshAppData({ filter: { access: 'all' }, force: true }).catch(() => undefined);
    router.replace('/');
  };
}
