import { referenceId } from '@/data/identity';
import type { Task } from '@/data/records';
import { LinkResourceModal } from '../link-existing';
import { useProject, useTaskScreen } from '../TaskScreenContext';

export function LinkSheet({ task }: { task: Task }) {
  const { data, screen, projectId } = useTaskScreen();
  const workspaceId = useProject(({ project }) => referenceId(project?.workspaceId));
  return (
    <LinkResourceModal
      visible
      task={task}
      projectId={projectId}
      workspaceId={workspaceId}
      onLinked={() => void data.load()}
      onClose={() => screen.set({ linkTarget: null })}
    />
  );
}
