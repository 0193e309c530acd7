export { CalendarFeedScreen as default } from '@/features/calendar';
