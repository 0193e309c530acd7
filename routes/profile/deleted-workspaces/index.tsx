import { ComingScreen } from '@/features/coming';

export default function DeletedWorkspacesScreen() {
  return <ComingScreen titleKey="workspaceLifecycle.deleted.title" />;
}
