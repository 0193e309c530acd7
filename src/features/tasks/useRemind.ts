import type { ReminderSource } from '@/data/api';
import { referenceId } from '@/data/identity';
import { useReminder } from '@/features/reminders';
import { useProject } from './TaskScreenContext';

/** Opens the form for a reminder of something in the project. */
export function useRemind(): (source: ReminderSource & { title?: string }) => void {
  const { openReminder } = useReminder();
  const workspaceId = useProject(({ project }) => referenceId(project?.workspaceId));
  return (source) => openReminder({ workspaceId, source });
}
