import { ComingScreen } from '@/features/coming';

export default function ChecklistItemScreen() {
  return <ComingScreen titleKey="checklistItem.title" />;
}
