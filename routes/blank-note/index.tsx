import { ComingScreen } from '@/features/coming';

export default function BlankNoteScreen() {
  return <ComingScreen titleKey="workspaceProjects.create.note" />;
}
