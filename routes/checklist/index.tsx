import { ComingScreen } from '@/features/coming';

export default function ChecklistScreen() {
  return <ComingScreen titleKey="workspaceProjects.create.checklist" />;
}
