export { completeOccurrence, completeReminder, type OccurrenceOutcome, snoozeOnServer } from './actions';
export { alertsInTurn, beginAlignment, changeAlerts } from './alert-turns';
export {
  endAllReminderAlerts,
  endReminderAlerts,
  removeShownAlerts,
  subscribeReminderEnds,
} from './alerts';
export {
  dismissReminderOccurrence,
  getReminderDismissals,
  isReminderOccurrenceDismissed,
  type ReminderDismissals,
} from './dismissals';
export { firstOccurrenceAt, toMinute } from './first-occurrence';
export { type HeldAlert, heldAlerts } from './held-alerts';
export { pickIndicatorReminder, type ReminderIndicator, reminderIndicatorState } from './indicator';
export { occurrenceTimes } from './occurrence-times';
export {
  currentOccurrence,
  isActionable,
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
