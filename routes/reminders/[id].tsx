import { ComingScreen } from '@/features/coming';

export default function ReminderDetail() {
  return <ComingScreen titleKey="remindersPage.detail.title" />;
}
