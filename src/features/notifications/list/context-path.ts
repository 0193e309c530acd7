import type { IconName } from '@/ui/icons';
import type { ListedNotification } from './category';

/** The workspace, project and task that contain what the notification is about. Null if none are known. */
export function contextPath(
  { context, resourceType }: ListedNotification,
  personal: string,
): { icon: IconName; text: string } | null {
  const { workspace, project, task } = context ?? {};
  const isPersonal = workspace?.type === 'personal';
  const parts = [
    isPersonal ? personal : workspace?.name,
    resourceType !== 'project' && project?.name,
    resourceType !== 'task' && task?.title,
  ].filter(Boolean);
  if (parts.length === 0) return null;
  const icon = isPersonal ? 'person-outline' : workspace ? 'business-outline' : 'folder-outline';
  return { icon, text: parts.join(' › ') };
}
