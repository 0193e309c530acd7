import { useEffect } from 'react';
import { api } from '@/data/api';
import { referenceId } from '@/data/identity';
import { mergeDirectoryUsers, type PersonEntry } from '../rules/people';
import { useProject, useTaskScreen } from '../TaskScreenContext';

const listOf = (answer: unknown): PersonEntry[] => {
  const users = Array.isArray(answer) ? answer : (answer as { users?: unknown } | null)?.users;
  return Array.isArray(users) ? users : [];
};

/**
 * Gathers everybody whom the project's search and its sheets may name: first all whom the user knows,
 * then the members of the project's workspace. Those who can't be read are left out.
 */
export function usePeopleDirectory(): void {
  const { screen } = useTaskScreen();
  const workspaceId = useProject(({ project }) => referenceId(project?.workspaceId));

  useEffect(() => {
    const add = (answer: unknown) =>
      screen.set(({ directoryUsers }) => ({
        directoryUsers: mergeDirectoryUsers(directoryUsers, listOf(answer)),
      }));
    const asked = workspaceId ? api.getWorkspaceMembers(workspaceId) : api.getUsers({ optional: true });
    asked.then(add, () => {});
  }, [screen, workspaceId]);
}
