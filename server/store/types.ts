/** All that the server stores, by subject. */
export type * from './types/accounts.ts';
export type * from './types/activity.ts';
export type * from './types/content.ts';
export type * from './types/messages.ts';
export type * from './types/reminders.ts';
export type * from './types/workspaces.ts';
