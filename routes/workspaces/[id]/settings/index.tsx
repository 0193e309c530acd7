import { ComingScreen } from '@/features/coming';

export default function WorkspaceSettingsScreen() {
  return <ComingScreen titleKey="workspaceSettings.title" />;
}
