import type { AppDataFilter, ListOrderPlacement, Reminder } from '../api';
import type { CacheDataType } from '../freshness';
import type { AuthUser, Checklist, Id, Note, Person, Project, Task, Workspace } from '../records';

export type { AppDataFilter, ListOrderPlacement };

/** One person's data in one scope, as the screens read it. */
export type AppData = {
  projects: Project[];
  archivedProjects: Project[];
  trashProjects: Project[];
  notes: Note[];
  archivedNotes: Note[];
  trashNotes: Note[];
  checklists: Checklist[];
  archivedChecklists: Checklist[];
  trashChecklists: Checklist[];
  assignedTasks: Task[];
  users: Person[];
  workspaces: Workspace[];
  tasksByProject: Record<Id, Task[]>;
  currentUser: AuthUser | null;
  /** Read for the calendar alone: other refreshes leave them as they are. */
  reminders?: Reminder[];
  listOrders?: Record<string, ListOrderPlacement[]>;
  unreadMessageCount?: number;
  unreadConversations?: string[];
  updatedAt: number;
  /** When the server was asked for this copy. */
  _syncedAt?: number;
  _validatedAt?: Partial<Record<CacheDataType, number>>;
};

/** The records that `upsertCachedEntity` and `removeCachedEntity` take. Tasks have functions of their own. */
export type CachedEntityType = 'project' | 'note' | 'checklist';
export type CachedEntity = Project | Note | Checklist;
