import { ComingScreen } from '@/features/coming';

export default function WorkspaceOverviewScreen() {
  return <ComingScreen titleKey="workspaceProjects.nav.workspace" />;
}
