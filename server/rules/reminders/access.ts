import type { Call } from '../../calls.ts';
import { forbidden, gone } from '../../refusals.ts';
import type { Reminder } from '../../store/types.ts';
import { receives, settleReminders } from './planning.ts';

export const canSee = ({ user, viewer }: Call, reminder: Reminder) =>
  reminder.ownerId === user.id || receives(viewer, reminder);

export function findReminder(call: Call, forChange = false): Reminder {
  settleReminders(call.env);
  const reminder = call.env.data.reminders.get(call.params.reminderId);
  if (!reminder) throw gone('reminder');
  if (canSee(call, reminder) && (!forChange || reminder.ownerId === call.user.id)) return reminder;
  throw forbidden();
}
