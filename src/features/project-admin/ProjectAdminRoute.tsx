import { useLocalSearchParams } from 'expo-router';
import { ProjectLockGate } from '@/features/projects';
import { textOf } from '@/shell/route-params';
import { ProjectAdminScreen } from './ProjectAdminScreen';

/** "/project-admin/[id]": the console of a project, behind its PIN if it is locked. */
export function ProjectAdminRoute() {
  const params = useLocalSearchParams();
  const id = textOf(params.id);
  const name = textOf(params.name);
  return (
    <ProjectLockGate projectId={id} title={name}>
      <ProjectAdminScreen key={id} projectId={id} name={name} />
    </ProjectLockGate>
  );
}
