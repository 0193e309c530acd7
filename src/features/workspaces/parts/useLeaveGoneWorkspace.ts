import { useRouter } from 'expo-router';
import { refreshAppData } from '@/data/app-data';
import { useWorkspace } from '@/ui/workspace';

/** Leaves a workspace's page after the user has left or deleted it, and removes its content from the app. */
export function useLeaveGoneWorkspace(): () => Promise<void> {
  const { refreshWorkspaces } = useWorkspace();
  const router = useRouter();
  return async () => {
    await refreshWorkspaces();
    // The copy for all workspaces still has this one's content. Offline, that stays until the next refresh.
    await refreshAppData({ filter: { access: 'all' }, force: true }).catch(() => undefined);
    router.replace('/');
  };
}
