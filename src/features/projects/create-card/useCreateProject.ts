import { useRouter } from 'expo-router';
import { api } from '@/data/api';
import { upsertCachedEntity } from '@/data/app-data';
import type { Id, Project } from '@/data/records';
import { cacheProject } from '@/data/resource-caches';
import { useAppLoader } from '@/ui/feedback';

/** Creates a project in a workspace and opens it with the row for its first task. */
export function useCreateProject(onCreated: () => void) {
  const router = useRouter();
  const runBusy = useAppLoader();
  return async (name: string, workspaceId: Id): Promise<Project> => {
    const project = await runBusy('create', () => api.createProject(name, workspaceId));
    cacheProject(project);
    upsertCachedEntity('project', project);
    onCreated();
    router.push({
      pathname: '/tasks/[id]',
      params: { id: project._id, name: project.name, createTask: '1' },
    });
    return project;
  };
}
