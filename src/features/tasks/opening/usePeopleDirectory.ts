import { useEffect, useState } from 'react';
import { api } from '@/data/api';
import { referenceId } from '@/data/identity';
import { mergeDirectoryUsers, type PersonEntry, peopleIn } from '@/data/people/people-directory';
import { useProject, useTaskScreen } from '../TaskScreenContext';

/**
 * Loads the people for the project's search and sheets: everybody whom the user knows until the project's
 * workspace is known, then its members. A list that can't be loaded is left out.
 */
export function usePeopleDirectory(): void {
  const { screen } = useTaskScreen();
  const workspaceId = useProject(({ project }) => referenceId(project?.workspaceId));
  const [lists] = useState<Record<'users' | 'members', PersonEntry[]>>({ users: [], members: [] });

  useEffect(() => {
    const add = (list: keyof typeof lists) => (answer: unknown) => {
      lists[list] = peopleIn(answer);
      // Members are merged last, whichever answer arrives first: only they have a role in the workspace.
      screen.set({ directoryUsers: mergeDirectoryUsers(lists.users, lists.members) });
    };
    if (workspaceId) api.getWorkspaceMembers(workspaceId).then(add('members'), () => {});
    else api.getUsers({ optional: true }).then(add('users'), () => {});
  }, [screen, workspaceId, lists]);
}
