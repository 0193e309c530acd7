import { ComingScreen } from '@/features/coming';

export default function ChecklistsScreen() {
  return <ComingScreen titleKey="checklists.title" />;
}
