import { useLocalSearchParams } from 'expo-router';
import { WorkspaceSettingsScreen } from '@/features/workspaces';
import { textOf } from '@/shell/route-params';

export default function WorkspaceSettingsRoute() {
  const id = textOf(useLocalSearchParams<{ id: string }>().id);
  return <WorkspaceSettingsScreen key={id} workspaceId={id} />;
}
