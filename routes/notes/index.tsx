import { ComingScreen } from '@/features/coming';

export default function NotesScreen() {
  return <ComingScreen titleKey="notesPage.title" />;
}
