import { useLocalSearchParams } from 'expo-router';
import { ComingScreen } from '@/features/coming';
import { ProjectLockGate } from '@/features/projects';
import { textOf } from '@/shell/route-params';

export default function ProjectAdminRoute() {
  const { id, name } = useLocalSearchParams<{ id: string; name?: string }>();
  return (
    <ProjectLockGate projectId={textOf(id)} title={textOf(name)}>
      <ComingScreen titleKey="projectAdmin.title" />
    </ProjectLockGate>
  );
}
