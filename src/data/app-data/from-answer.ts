import type { CalendarAnswer } from '../api';
import { idOf } from '../database';
import type { CacheDataType } from '../freshness';
import type { AuthUser } from '../records';
import type { AppData, AppDataFilter } from './types';

/** The data types that every answer contains. The calendar isn't one: it also needs the reminders. */
const ALL_TYPES: CacheDataType[] = [
  'app',
  'projects',
  'tasks',
  'notes',
  'noteDetail',
  'checklists',
  'checklistProgress',
  'assigned',
  'archive',
  'trash',
];

const stampsOf = (types: Iterable<CacheDataType>, at: number) =>
  Object.fromEntries(
    [...types].flatMap((type) => (type === 'app' ? ALL_TYPES : [type])).map((type) => [type, at]),
  );

/** The timestamps of a copy that was requested at `at`. */
export const agesAt = (at: number, types: Iterable<CacheDataType>, previous: AppData) => ({
  updatedAt: at,
  _syncedAt: at,
  _validatedAt: { ...previous._validatedAt, ...stampsOf(types, at) },
});

/**
 * Raise it whenever copies take something more from the answers: otherwise a phone keeps its older copy, even
 * after an update of the app, until the server has news.
 */
export const COPY_VERSION = 1;

/** Builds a scope's new copy from the server's answer. */
export function copyFromAnswer(
  answer: CalendarAnswer,
  previous: AppData,
  {
    filter,
    types,
    at,
    user,
  }: { filter: AppDataFilter; types: Iterable<CacheDataType>; at: number; user: AuthUser | null },
): AppData {
  const isHere = (record: { workspaceId?: unknown }) =>
    !filter.workspaceId || idOf(record.workspaceId) === String(filter.workspaceId);
  return {
    projects: answer.projects ?? [],
    archivedProjects: answer.archivedProjects ?? [],
    trashProjects: answer.trashProjects ?? [],
    notes: answer.notes ?? [],
    archivedNotes: answer.archivedNotes ?? [],
    trashNotes: answer.trashNotes ?? [],
    checklists: (answer.checklists ?? []).filter((checklist) => !checklist.isDeleted),
    archivedChecklists: answer.archivedChecklists ?? [],
    trashChecklists: answer.trashChecklists ?? [],
    assignedTasks: (answer.assignedTasks ?? []).filter(isHere),
    users: answer.users ?? [],
    workspaces: previous.workspaces,
    tasksByProject: answer.tasksByProject ?? {},
    currentUser: answer.currentUser ?? user,
    reminders: answer.reminders?.items ?? previous.reminders,
    listOrders: answer.listOrders,
    unreadMessageCount: answer.unreadMessageCount ?? 0,
    unreadConversations: answer.unreadConversations ?? [],
    ...agesAt(at, types, previous),
  };
}
