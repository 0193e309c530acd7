import 'expo-router/entry';
import { AppRegistry } from 'react-native';
import { ReminderAlarm } from '@/features/reminders/alarm-screen/ReminderAlarm';

// A ringing alarm has a window of its own, which the phone may open while the app isn't running.
AppRegistry.registerComponent('reminder-alarm', () => ReminderAlarm);
