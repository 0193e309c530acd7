import { ComingScreen } from '@/features/coming';

export default function ProjectNotesScreen() {
  return <ComingScreen titleKey="projectNotesPage.title" />;
}
