import type { ContentKind } from './content.ts';

export type Action =
  | 'created'
  | 'updated'
  | 'archived'
  | 'unarchived'
  | 'trashed'
  | 'restored'
  | 'deleted'
  | 'shared'
  | 'unshared'
  | 'transferred'
  | 'moved';

export interface Change {
  field: string;
  before?: unknown;
  after?: unknown;
  at: string;
}

export interface Activity {
  id: string;
  action: Action;
  actorId: string;
  kind: ContentKind;
  resourceId: string;
  /** The name of the record. */
  subject: string;
  changes: Change[];
  /** The tasks and the project that the record lay in. */
  places: string[];
  createdAt: string;
  updatedAt: string;
}

/** When a person last opened the activity of something. */
export interface Look {
  id: string;
  at: string;
}
