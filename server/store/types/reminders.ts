export interface Reminder {
  id: string;
  revision: number;
  revisionBy: Record<string, number>;
  createdAt: string;
  updatedAt: string;
  workspaceId: string;
  ownerId: string;
  title: string;
  description: string;
  source: { type: string; id: string; itemId?: string } | null;
  timing: {
    mode: 'absolute' | 'sourceRelative';
    absolute: string | null;
    offsetMinutes: number;
    timeZone: string;
  };
  recurrence: { frequency: Frequency; interval: number };
  alerts: { type: 'notification' | 'alarm'; offsetsMinutes: number[]; allowSnooze: boolean };
  audience: { type: 'self' | 'all' | 'selected'; userIds: string[]; membershipPolicy: 'fixed' | 'dynamic' };
  completionMode: 'individual' | 'shared';
  /** The people who receive the reminder. With a dynamic audience, they are found anew when it is due. */
  recipients: string[];
  /** When the series begins: at the chosen time, or relative to the date of its source. */
  startsAt: string | null;
  cancelledAt: string | null;
}

export type Frequency =
  'once' | 'daily' | 'weekly' | 'weekdays' | 'monthly' | 'yearly' | 'lastDay' | 'lastBusinessDay';

/** One time at which a reminder is due. Those up to now and the next one are stored. */
export interface Occurrence {
  id: string;
  reminderId: string;
  at: string;
  /** Its time has come, and nobody has to be notified of it any more. */
  isDue: boolean;
  recipients: Record<string, OccurrencePart>;
}

/** What one person did with an occurrence. */
export interface OccurrencePart {
  revision: number;
  completedAt: string | null;
  snoozedUntil: string | null;
}
