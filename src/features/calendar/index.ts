export { CalendarScreen } from './CalendarScreen';
export { CalendarFeedScreen } from './link/CalendarFeedScreen';
