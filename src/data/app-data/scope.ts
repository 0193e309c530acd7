import { userIdOf } from '../identity';
import type { Session } from '../session';
import type { AppData, AppDataFilter } from './types';

export const emptyData = (): AppData => ({
  projects: [],
  archivedProjects: [],
  trashProjects: [],
  notes: [],
  archivedNotes: [],
  trashNotes: [],
  checklists: [],
  archivedChecklists: [],
  trashChecklists: [],
  assignedTasks: [],
  users: [],
  workspaces: [],
  tasksByProject: {},
  currentUser: null,
  updatedAt: 0,
});

/** Names the part of a person's data that a filter covers. */
export function scopeKeyOf({ workspaceId, scopeWorkspaceId, access }: AppDataFilter): string {
  const workspace = workspaceId || scopeWorkspaceId;
  return workspace ? `workspace:${workspace}` : `access:${access || 'all'}`;
}

export const userKeyOf = async (session: Session): Promise<string> =>
  userIdOf((await session.signIn.credentials()).user).trim();
