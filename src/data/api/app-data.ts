import { queryString } from '../connection/server-address';
import type {
  AuthUser,
  Checklist,
  Id,
  Note,
  Person,
  Project,
  ResourceType,
  Task,
  Workspace,
} from '../records';
import { dataOr, dataOrBody, type Fields, get, ONLINE_ONLY, send } from './call';
import { contentRead } from './creations';
import type { Reminder } from './reminders';
import { type AppDataFilter, scopePairs } from './scope';

export type AppDataAnswer = {
  projects?: Project[];
  archivedProjects?: Project[];
  trashProjects?: Project[];
  notes?: Note[];
  archivedNotes?: Note[];
  trashNotes?: Note[];
  checklists?: Checklist[];
  archivedChecklists?: Checklist[];
  trashChecklists?: Checklist[];
  assignedTasks?: Task[];
  tasksByProject?: Record<Id, Task[]>;
  users?: Person[];
  workspaces?: Workspace[];
  currentUser?: AuthUser;
  listOrders?: Record<string, ListOrderPlacement[]>;
  unreadConversations?: string[];
  unreadMessageCount?: number;
};
export type ListOrderPlacement = { key: string; position: number };

export type CalendarAnswer = AppDataAnswer & { reminders?: { items: Reminder[] } };

/** `known` is the ETag of the answer that the caller has. The result is null if nothing is new. */
type AppDataCall<Answer> = (filter?: AppDataFilter | null, known?: string) => Promise<Answer | null>;

async function getContent<Answer extends AppDataAnswer>(address: string, known?: string) {
  const answer = dataOrBody<Answer | null>(await get(address, { known }));
  contentRead(answer ?? {});
  return answer;
}

export const getAppData: AppDataCall<AppDataAnswer> = (filter, known) =>
  getContent(`/api/me/app-data${queryString(scopePairs(filter))}`, known);

export const getCalendarData: AppDataCall<CalendarAnswer> = (filter, known) =>
  getContent(`/api/me/app-data${queryString({ includeReminders: true, ...scopePairs(filter) })}`, known);

type AssignmentQuery = { type?: string; workspaceId?: Id; status?: string; page?: number; limit?: number };
export type AssignedItem = (Project | Task | Note | Checklist) & { type: ResourceType };
export type AssignmentPage = {
  items: AssignedItem[];
  pagination: { page: number; limit: number; total: number; pages: number };
  users?: Person[];
};

export function getAssignments(query: AssignmentQuery = {}): Promise<AssignmentPage> {
  const { type = 'all', workspaceId, status, page = 1, limit = 20 } = query;
  const empty: AssignmentPage = { items: [], pagination: { page, limit, total: 0, pages: 0 } };
  return get(`/api/me/assignments${queryString({ type, workspaceId, status, page, limit })}`).then(
    dataOr(empty),
  );
}

export type StoredResources = {
  projects?: Project[];
  notes?: Note[];
  checklists?: Checklist[];
  tasks?: Task[];
  users?: Person[];
  currentUser?: AuthUser;
};

export const getStoredResources = (
  scope: 'archive' | 'trash' | '',
  filter?: AppDataFilter | null,
): Promise<StoredResources> =>
  get(`/api/me/storage${queryString({ scope, ...scopePairs(filter) })}`).then(dataOrBody<StoredResources>);

export type BulkResourceOperation = {
  resourceType: ResourceType;
  id: Id;
  action: 'archive' | 'unarchive' | 'restore' | 'trash' | 'delete' | 'deleteForever' | 'assign' | 'transfer';
} & Fields;
export type BulkResult = {
  ok: boolean;
  resourceType?: ResourceType;
  id?: Id;
  code?: string;
  message?: string;
};
type BulkAnswer = { ok?: boolean; failedCount?: number; results?: BulkResult[] };

/** Some of the operations failed; `results` tells which. */
export class BulkError extends Error {
  readonly results: BulkResult[];

  constructor({ results = [], failedCount }: BulkAnswer) {
    const reason = results.find((result) => !result.ok)?.message;
    super(reason || `${failedCount || 1} işlem tamamlanamadı.`);
    this.results = results;
  }
}

export async function bulkResources(operations: BulkResourceOperation[]): Promise<BulkAnswer> {
  const answer = await send<BulkAnswer | null>('POST', '/api/resources/bulk', { operations }, ONLINE_ONLY);
  if (!answer?.ok) throw new BulkError(answer ?? {});
  return answer;
}
