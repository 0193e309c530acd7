/*
 * Returns a function that creates the project behind a loader, fills the caches, tidies the screen
 * and opens the project's page. If the request fails, it rejects before any of the later steps, so
 * the caches and the page stay as they were.
 */
import { useRouter } from 'expo-router';
import { api } from '@/data/api';
import { upsertCachedEntity } from '@/data/app-data';
import type { Project } from '@/data/records';
import { cacheProject } from '@/data/resource-caches';
import { useAppLoader } from '@/ui/feedback';
import type { HubScreen } from '../store/hub-screen';

/** Creates a project in the chosen workspace and opens it with the row for its first task. */
export function useCreateProject(screen: HubScreen) {
  const router = useRouter();
  const runBusy = useAppLoader();
  return async (name: string): Promise<Project> => {
    // Read at the time of the call, before the screen is tidied, so it is the workspace chosen
    // last.
    const workspaceId = screen.get().newProjectIn ?? '';
    const project = await runBusy('create', () => api.createProject(name, workspaceId));
    cacheProject(project);
    upsertCachedEntity('project', project);
    screen.tidy();
    router.push({
      pathname: '/tasks/[id]',
      params: { id: project._id, name: project.name, createTask: '1' },
    });
    return project;
  };
}
