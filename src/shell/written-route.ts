import { useLocalSearchParams, useNavigation } from 'expo-router';
import { useEffect, useState } from 'react';
import type { Id } from '@/data/records';
import { textOf } from './route-params';

type Params = Record<string, string | string[] | undefined>;

/** The route parameters of a note's or a checklist's screen. */
export type WrittenRoute = {
  /** Null for a new record. */
  id: Id | null;
  isTrash: boolean;
  workspaceId: Id;
  projectId: Id;
  taskId: Id;
  projectName: string;
  taskTitle: string;
  /** All parameters, for the label that links to the project. */
  params: Params;
};

/**
 * For the screen of a new record, the route stays that of a new one: `useSavedAddress` names the record in the
 * address for a screen that is opened there later.
 */
export function useWrittenRoute(): WrittenRoute {
  const params: Params = useLocalSearchParams();
  const read = (name: string) => textOf(params[name]);
  const [saved] = useState(() => read('saved'));
  return {
    id: read('id') || (saved === read('saved') && saved) || null,
    isTrash: read('trash') === '1',
    workspaceId: read('workspaceId'),
    projectId: read('projectId'),
    taskId: read('taskId'),
    projectName: read('projectName'),
    taskTitle: read('taskTitle'),
    params,
  };
}

/** Names a new record in the address once it has an id: a reload or the next start opens it, not another new one. */
export function useSavedAddress(route: WrittenRoute, id: Id | null): void {
  const navigation = useNavigation<{ setParams: (params: { saved: Id }) => void }>();
  const saved = route.id ? null : id;
  const isNamed = textOf(route.params.saved) === saved;
  useEffect(() => {
    if (saved && !isNamed) navigation.setParams({ saved });
  }, [navigation, saved, isNamed]);
}
