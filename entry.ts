import 'expo-router/entry';
// The phone may start the app for an alarm, long before it opens its window. What follows can't wait for that.
import '@/platform/engine-time-zone';
import { getNotificationsModule } from '@/platform/alerts/notifications';

// While an alarm's window is open, Android takes the app for the one in front, and asks it whether to show a
// notification that arrives.
void getNotificationsModule();
