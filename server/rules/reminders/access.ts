import type { Call } from '../../calls.ts';
import { forbidden, gone } from '../../refusals.ts';
import type { Reminder } from '../../store/types.ts';
import { settleReminders } from './planning.ts';

/** Whoever has left the workspace is out of its reminders too, but for their own. */
export const receives = ({ user, viewer }: Call, { recipients, ownerId, workspaceId }: Reminder) =>
  recipients.includes(user.id) && (ownerId === user.id || viewer.role(workspaceId) !== null);

export const canSee = (call: Call, reminder: Reminder) =>
  reminder.ownerId === call.user.id || receives(call, reminder);

export function findReminder(call: Call, forChange = false): Reminder {
  settleReminders(call.env);
  const reminder = call.env.data.reminders.get(call.params.reminderId);
  if (!reminder) throw gone('reminder');
  if (canSee(call, reminder) && (!forChange || reminder.ownerId === call.user.id)) return reminder;
  throw forbidden();
}
