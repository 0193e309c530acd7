import { api } from '@/data/api';
import { referenceId } from '@/data/identity';
import { mergeDirectoryUsers, peopleIn } from '@/data/people/people-directory';
import type { ConsoleValue } from '../ConsoleContext';

/** Reads what the share sheet needs: the project's own record, and everybody who could be given a part in it. */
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
