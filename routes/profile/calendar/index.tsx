import { ComingScreen } from '@/features/coming';

export default function CalendarFeedScreen() {
  return <ComingScreen titleKey="calendarFeed.title" />;
}
