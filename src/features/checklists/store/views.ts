import type { TextKey } from '@/i18n';

/** How ticking differs between the two places that show a whole checklist. */
export type ListView = {
  /** Items that are only on a team member's list of completed items count as done too. */
  countsTeam: boolean;
  tickLimitMs: number;
  /** The error text for a tick without an answer in time. */
  tickTimeout: 'checklistDetail.errors.progressTimeout' | 'taskLinks.progressTimeout';
  /** Items can be ticked before the server has them. */
  ticksNewItems: boolean;
};

export const ON_SCREEN: ListView = {
  countsTeam: false,
  tickLimitMs: 5000,
  tickTimeout: 'checklistDetail.errors.progressTimeout',
  ticksNewItems: true,
};

export const IN_TASK: ListView = {
  countsTeam: true,
  tickLimitMs: 12_000,
  tickTimeout: 'taskLinks.progressTimeout',
  ticksNewItems: false,
};

/** How a list's store shows alerts and toasts. */
export type Feedback = {
  alert: (title: string, message?: unknown) => void;
  toast: (message: string, detail?: string) => void;
  t: (key: TextKey, values?: Record<string, unknown>) => string;
};
