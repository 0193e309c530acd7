import * as account from './account';
import * as activity from './activity';
import * as appData from './app-data';
import * as chat from './chat';
import * as checklistItems from './checklist-items';
import * as checklists from './checklists';
import * as linksAndFiles from './links-and-files';
import * as notes from './notes';
import * as notifications from './notifications';
import * as openProject from './open-project';
import * as people from './people';
import * as projectReview from './project-review';
import * as projects from './projects';
import * as reminders from './reminders';
import * as sharing from './sharing';
import * as signIn from './sign-in';
import * as support from './support';
import * as tasks from './tasks';
import * as userSettings from './user-settings';
import * as workspacePeople from './workspace-people';
import * as workspaces from './workspaces';

/** Every call to the server, by name. */
export const api = {
  ...account,
  ...activity,
  ...appData,
  ...chat,
  ...checklistItems,
  ...checklists,
  ...linksAndFiles,
  ...notes,
  ...notifications,
  ...openProject,
  ...people,
  ...projectReview,
  ...projects,
  ...reminders,
  ...sharing,
  ...signIn,
  ...support,
  ...tasks,
  ...userSettings,
  ...workspacePeople,
  ...workspaces,
};

export type * from './account';
export type * from './activity';
export type * from './app-data';
export { dataOrBody } from './call';
export type * from './chat';
export type * from './checklist-items';
export type * from './checklists';
export { forgetTypedTitles } from './creations';
export type * from './links-and-files';
export type * from './notes';
export type * from './notifications';
export type * from './people';
export type * from './project-review';
export type * from './projects';
export type * from './reminders';
export type { AppDataFilter } from './scope';
export type * from './sharing';
export type * from './sign-in';
export type * from './support';
export type * from './tasks';
export type * from './user-settings';
export type * from './workspace-people';
export type * from './workspaces';
