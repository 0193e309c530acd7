import { useNavigation, useRouter } from 'expo-router';
import type { Breadcrumb } from '../rules/breadcrumb';

type Route = { name: string; params?: { id?: string | string[] } };

/** Opens the project of the thread's subject, or goes back if the user came from there. */
export function useOpenSource(): (source: Breadcrumb) => void {
  const router = useRouter();
  const navigation = useNavigation();
  return ({ projectId, focusTaskId }) => {
    if (!projectId) return;
    const { routes = [], index = 0 } = (navigation.getState() ?? {}) as { routes?: Route[]; index?: number };
    const previous = routes[index - 1];
    if (previous?.name.startsWith('tasks/[id]') && [previous.params?.id].flat()[0] === projectId) {
      return router.back();
    }
    const focus = focusTaskId ? { focus: focusTaskId } : {};
    router.push({ pathname: '/tasks/[id]', params: { id: projectId, ...focus } });
  };
}
