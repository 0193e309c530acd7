/*
 * Passes the signed-in user's workspaces, the current choice among them and the functions that
 * change it down the component tree, through one React context.
 */
import { createContext, useContext } from 'react';
import type { AppDataFilter, WorkspaceFilter } from '@/data/api';
import type { Workspace } from '@/data/records';

export type WorkspaceContextValue = {
  workspaces: Workspace[];
  workspaceFilters: WorkspaceFilter[];
  /** The entry of the workspace switcher that applies to this screen. */
  selectedFilter: WorkspaceFilter;
  /** The scope of content that belongs to `selectedFilter`. */
  apiFilter: AppDataFilter;
  activeWorkspace: Workspace | null;
  isAllWorkspaces: boolean;
  userId: string;
  loading: boolean;
  error: string;
  initialized: boolean;
  refreshWorkspaces: () => Promise<void>;
  selectFilter: (filter: WorkspaceFilter | null | undefined) => Promise<void>;
  selectWorkspace: (workspace: Workspace | null) => Promise<void>;
};

/**
 * Null means that there is no provider above. `useWorkspace` throws then, while
 * `useCardFooterLabel` reads the context itself and goes on with no workspaces.
 */
export const WorkspaceContext = createContext<WorkspaceContextValue | null>(null);

export function useWorkspace(): WorkspaceContextValue {
  const context = useContext(WorkspaceContext);
  if (!context) throw new Error('useWorkspace, WorkspaceProvider içinde kullanılmalıdır.');
  return context;
}
