import { useEffect, useEffectEvent, useState } from 'react';
import { api } from '@/data/api';
import { onlyLatest } from '@/data/concurrency/only-latest';
import { statusOf } from '@/data/connection/failure';
import type { Workspace } from '@/data/records';
import { userErrorMessage } from '@/ui/feedback';
import { useWorkspace } from '@/ui/workspace';
import { type CreateTarget, createTargets, plainChoice, storedTargets } from './choices';

type State = { targets: CreateTarget[]; loading: boolean; error: string };

const LOADING: State = { targets: [], loading: true, error: '' };

/** A refusal has a status. An error without a status means that the server wasn't reached. */
const isRefusal = (error: unknown) => statusOf(error) > 0;

async function findTargets(resourceType: string, workspaces: readonly Workspace[]): Promise<CreateTarget[]> {
  try {
    return createTargets(await api.getCreatableWorkspaces(resourceType));
  } catch (error) {
    const stored = storedTargets(workspaces);
    if (isRefusal(error) || stored.length === 0) throw error;
    return stored;
  }
}

/** The workspaces that take an item of this type. Calls `onPlainChoice` if the user needn't be asked. */
export function useCreateTargets(
  isAsked: boolean,
  resourceType: string,
  onPlainChoice: (target: CreateTarget) => void,
): State {
  const { selectedFilter, workspaces } = useWorkspace();
  const [state, setState] = useState(LOADING);
  const [loads] = useState(onlyLatest);
  const choose = useEffectEvent(onPlainChoice);

  useEffect(() => {
    if (!isAsked) return;
    const isWanted = loads.begin();
    setState(LOADING);
    findTargets(resourceType, workspaces)
      .then((targets) => {
        if (!isWanted()) return;
        setState({ targets, loading: false, error: '' });
        const choice = plainChoice(targets, selectedFilter);
        if (choice) choose(choice);
      })
      .catch((failure) => {
        const error = userErrorMessage(failure, 'Oluşturulabilir çalışma alanları alınamadı.');
        if (isWanted()) setState({ targets: [], loading: false, error });
      });
    return loads.drop;
  }, [loads, isAsked, resourceType, selectedFilter, workspaces]);

  return state;
}
