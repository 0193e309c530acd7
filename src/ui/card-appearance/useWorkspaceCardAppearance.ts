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

/** The workspace whose own page encloses the cards: there its cards go without their decoration. */
export const WorkspacePageContext = createContext<WorkspaceLike>('');

/** The signed-in user's decoration of a workspace, which may be empty. */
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
    /** What a card draws. */
    cardAppearance: isOwnPage ? null : appearance,
    loaded,
    pending: pending.has(workspaceId),
    setAppearance: (value: AppearanceInput) => setWorkspaceCardAppearance(workspaceId, value),
  };
}
