import { ComingScreen } from '@/features/coming';

export default function RemindersScreen() {
  return <ComingScreen titleKey="remindersPage.title" />;
}
