/** How the two places that show a whole checklist differ in working on it. */
export type ListView = {
  /** What the team's lists tell counts as done, too. */
  countsTeam: boolean;
  tickLimitMs: number;
  /** Says what a tick without an answer in time has come to. */
  tickTimeout: 'checklistDetail.errors.progressTimeout' | 'taskLinks.progressTimeout';
  /** A tick without an answer is looked up once more before it is taken back. */
  looksUpLostTicks: boolean;
  /** Items can be ticked before the server has them. */
  ticksNewItems: boolean;
};

export const ON_SCREEN: ListView = {
  countsTeam: false,
  tickLimitMs: 5000,
  tickTimeout: 'checklistDetail.errors.progressTimeout',
  looksUpLostTicks: false,
  ticksNewItems: true,
};

export const IN_TASK: ListView = {
  countsTeam: true,
  tickLimitMs: 12_000,
  tickTimeout: 'taskLinks.progressTimeout',
  looksUpLostTicks: true,
  ticksNewItems: false,
};

/** How the lists speak to the user. */
export type Feedback = {
  alert: (title: string, message?: unknown) => void;
  toast: (message: string, detail?: string) => void;
  t: (key: string, values?: Record<string, unknown>) => string;
};
