import { type Href, useRouter } from 'expo-router';
import { openProjectId, referenceId } from '@/data/identity';
import type { Project, Reference, Task } from '@/data/records';
import { useSelectAllWorkspaces } from '@/shell/useSelectAllWorkspaces';
import { nameOf } from '../content/home-content';
import type { LockedItem, RecentItem, TimelineItem } from '../sections/home-sections';
import { projectOf } from '../sections/place';
import type { LinkedItem } from '../sections/task-links';

export type LinkType = 'note' | 'checklist';

/** Opens the screens of what home lists. */
export function useOpening(projects: readonly Project[]) {
  const router = useRouter();
  const selectAllWorkspaces = useSelectAllWorkspaces();

  const inProject = (item: { projectId?: Reference }, target: { focus?: string; resource?: string }) => {
    const project = projectOf(item, projects);
    const name = project && { name: nameOf(project) };
    router.push({ pathname: '/tasks/[id]', params: { id: referenceId(item.projectId), ...target, ...name } });
  };

  const openProject = (project: Project | LockedItem) =>
    router.push({ pathname: '/tasks/[id]', params: { id: referenceId(project), name: nameOf(project) } });

  function openTask(task: Task): void {
    const id = referenceId(task);
    if (referenceId(task.projectId)) inProject(task, { focus: id });
    else router.push({ pathname: '/task-detail/[taskId]', params: { taskId: id } });
  }

  function openLinkedResource(type: LinkType, item: LinkedItem): void {
    const id = referenceId(item);
    if ('projectId' in item && openProjectId(item)) inProject(item, { resource: `${type}:${id}` });
    else router.push({ pathname: type === 'note' ? '/blank-note' : '/checklist', params: { id } });
  }

  return {
    openTask,
    openLinkedResource,
    openItem(item: TimelineItem): void {
      if (item._type === 'task') openTask(item);
      else if (item._type === 'locked') openProject(item);
      else router.push({ pathname: '/reminders/[id]', params: { id: referenceId(item), at: item._dueAt } });
    },
    openRecentItem(item: RecentItem): void {
      if (item._type !== 'project') openLinkedResource(item._type, item);
      else openProject(item);
    },
    /** Opens another page. Like home, it then shows all workspaces, whichever was chosen last. */
    openPath: (path: Href) => void selectAllWorkspaces().then(() => router.push(path)),
  };
}
