import { createContext, useContext, useEffect, useSyncExternalStore } from 'react';
import {
  type AppearanceInput,
  getCardAppearances,
  loadWorkspaceCardAppearances,
  setWorkspaceCardAppearance,
  subscribeCardAppearances,
  type WorkspaceLike,
  workspaceKeyOf,
} from '@/data/card-appearance';

/** On a workspace's own page, this is the workspace: its cards are drawn without decoration there. */
export const WorkspacePageContext = createContext<WorkspaceLike>('');

/** How the signed-in user has decorated a workspace's cards; `appearance` is null if they haven't. */
export function useWorkspaceCardAppearance(workspace: WorkspaceLike) {
  const { items, pending, loaded } = useSyncExternalStore(
    subscribeCardAppearances,
    getCardAppearances,
    getCardAppearances,
  );
  useEffect(() => void loadWorkspaceCardAppearances().catch(() => undefined), []);

  const workspaceId = workspaceKeyOf(workspace);
  const isOwnPage = workspaceKeyOf(useContext(WorkspacePageContext)) === workspaceId;
  const appearance = items.get(workspaceId) ?? null;
  return {
    appearance,
    /** For cards: null on the workspace's own page. */
    cardAppearance: isOwnPage ? null : appearance,
    loaded,
    pending: pending.has(workspaceId),
    setAppearance: (value: AppearanceInput) => setWorkspaceCardAppearance(workspaceId, value),
  };
}
