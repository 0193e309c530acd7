import { useLocalSearchParams } from 'expo-router';
import { ProjectsScreen } from '@/features/projects';
import { WorkspaceRouteGate } from '@/features/workspaces';
import { textOf } from '@/shell/route-params';

export default function WorkspaceRoute() {
  const id = textOf(useLocalSearchParams<{ id: string }>().id);
  return (
    <WorkspaceRouteGate workspaceId={id}>
      <ProjectsScreen workspaceId={id} />
    </WorkspaceRouteGate>
  );
}
