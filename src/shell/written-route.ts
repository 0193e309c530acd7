import { useLocalSearchParams, useNavigation } from 'expo-router';
import { useEffect, useState } from 'react';
import { serverIdOf, subscribeOperationQueue } from '@/data/offline';
import type { Id } from '@/data/records';
import { useStore } from '@/ui/hooks/useStore';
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

/** An open screen keeps the record with which it was opened, whatever `useSavedAddress` puts into the address since. */
export function useWrittenRoute(): WrittenRoute {
  const params: Params = useLocalSearchParams();
  const read = (name: string) => textOf(params[name]);
  const [opened] = useState(() => read('saved'));
  return {
    id: (read('saved') && opened) || read('id') || null,
    isTrash: read('trash') === '1',
    workspaceId: read('workspaceId'),
    projectId: read('projectId'),
    taskId: read('taskId'),
    projectName: read('projectName'),
    taskTitle: read('taskTitle'),
    params,
  };
}

/**
 * Names the record in the address once it has an id, or another one: a reload or the next start opens it again, not
 * another new one.
 */
export function useSavedAddress({ params }: WrittenRoute, id: Id | null): void {
  const navigation = useNavigation<{ setParams: (params: { saved: Id }) => void }>();
  // A local id means nothing to others, who may get the address.
  const saved = useStore({ get: () => id && serverIdOf(id), subscribe: subscribeOperationQueue });
  const isNamed = saved === (textOf(params.saved) || textOf(params.id));
  useEffect(() => {
    if (saved && !isNamed) navigation.setParams({ saved });
  }, [navigation, saved, isNamed]);
}
