export { ReminderDetail as default } from '@/features/reminders';
