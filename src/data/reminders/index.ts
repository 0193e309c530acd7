export { formatDeviceDateTime, getDeviceTimeZone } from '../device-time';
export { completeOccurrence, completeReminder, type OccurrenceOutcome, snoozeOnServer } from './actions';
export {
  ALARM_ID_PREFIX,
  cancelReminderNotifications,
  endAllReminderAlerts,
  endReminderAlerts,
  silenceAlarm,
  subscribeReminderEnds,
} from './alerts';
export {
  dismissReminderOccurrence,
  getReminderDismissals,
  isReminderOccurrenceDismissed,
  type ReminderDismissals,
} from './dismissals';
export { firstOccurrenceAt, toMinute } from './first-occurrence';
export { pickIndicatorReminder, type ReminderIndicator, reminderIndicatorState } from './indicator';
export {
  currentOccurrence,
  isSameOccurrence,
  OCCURRENCE_FETCH_LIMIT,
  recipientRevision,
  withCurrentOccurrence,
} from './occurrences';
export {
  getReminderSnooze,
  getReminderSnoozes,
  type ReminderSnoozes,
  saveReminderSnooze,
  subscribeReminderSnoozes,
} from './snoozes';
