import { api } from '@/data/api';
import { referenceId } from '@/data/identity';
import { mergeDirectoryUsers, peopleIn } from '@/data/people/people-directory';
import type { ConsoleValue } from '../ConsoleContext';

/** Loads what the share sheet needs: the project's record, and everybody with whom it could be shared. */
export async function loadProjectDirectory({ projectId, screen }: ConsoleValue): Promise<void> {
  const projectRecord = await api.getProject(projectId, { optional: true });
  screen.set({ projectRecord });
  const workspaceId = referenceId(projectRecord.workspaceId);
  const [users, members] = await Promise.all([
    api.getUsers({ optional: true }).then(peopleIn, () => []),
    workspaceId ? api.getWorkspaceMembers(workspaceId).then(peopleIn, () => []) : [],
  ]);
  screen.set({ directoryUsers: mergeDirectoryUsers(users, members) });
}
