import { ComingScreen } from '@/features/coming';

export default function CalendarScreen() {
  return <ComingScreen titleKey="calendarPage.title" />;
}
