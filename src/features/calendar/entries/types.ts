import type { ChecklistItem, Id, IsoTime, Reference, Task } from '@/data/records';

/** In the order of the colours in a day's ring. */
export const CONTENT_TYPES = ['task', 'note', 'checklist', 'project'] as const;
export type ContentType = (typeof CONTENT_TYPES)[number];

/** The workspace of a record, as a row names it. */
export type Place = {
  workspaceId: Id | null;
  /** True in a company workspace. Only then is there a `workspaceName`. */
  isSharedWorkspace: boolean;
  workspaceName: string | null;
};

/** What the rows show of a record, whatever it is. */
type Content = {
  /** Set if the row stands for the open tasks of a locked project: it shows the project's name alone. */
  isLocked?: boolean;
  title?: string;
  name?: string;
  fileName?: string;
  status?: string;
  items?: ChecklistItem[];
  projectId?: Reference;
  projectName?: string;
  taskId?: Reference;
  taskTitle?: string;
  ownerEmail?: string;
  ownerName?: string;
};

export type DatedTask = Omit<Task, 'workspaceId' | 'workspaceName'> & Place;

/**
 * A project, a note or a checklist. Or a reminder, which is shown as the record that it is about, or the open tasks
 * of a locked project.
 */
export type CalendarEntry = Content &
  Place & {
    _id: Id;
    resourceType: ContentType;
    calendarStart: IsoTime;
    calendarEnd: IsoTime;
    /** For what isn't a record itself. Several reminders may be about one record. */
    _calendarKey?: string;
  };

export type AgendaRow = Content &
  Place & { _id: Id; resourceType: ContentType; _calendarKey?: string; isStartDay?: boolean };
