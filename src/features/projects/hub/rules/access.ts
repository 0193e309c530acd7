/*
 * Narrows the app data by workspace membership and picks the tasks that somebody else has assigned
 * to the user. A record passes if it names no workspace, lies in a joined one or is assigned to
 * the user; the lists of the trash also demand ownership. The two exported functions don't call
 * each other.
 */
import type { AppData } from '@/data/app-data';
import type { AuthUser, Checklist, Note, Project, Task, Workspace } from '@/data/records';
import {
  isAssignedByAnotherUser,
  isResourceAssignedToUser,
  isResourceOwnedByUser,
  sortTasks,
} from '@/data/tasks';
import { workspaceOf } from './scope';

type Listed = Project | Note | Checklist | Task;
type MaybeInvited = Workspace & { memberStatus?: string; status?: string; workspaceId?: string };

/**
 * The first status that isn't empty counts, in any case: "Pending" shuts a workspace out, while
 * one without any status counts as joined.
 */
const isJoined = ({ membership, memberStatus, status }: MaybeInvited): boolean =>
  !['pending', 'invited'].includes((membership?.status || memberStatus || status || '').toLowerCase());

/** Leaves out records of workspaces that the user hasn't joined, except records assigned to the user. */
export function filterDataByWorkspaceAccess<Data extends AppData | null>(
  data: Data,
  workspaces: readonly MaybeInvited[] | null | undefined,
): Data {
  // Without a list of workspaces nothing is filtered. An empty list does filter: only records
  // without a workspace or assigned to the user remain.
  if (!data || !Array.isArray(workspaces)) return data;
  const { currentUser } = data;
  const joined = new Set(
    workspaces.filter(isJoined).map(({ _id, id, workspaceId }) => String(_id || id || workspaceId || '')),
  );
  const isReachable = (record: Listed): boolean => {
    const workspaceId = workspaceOf(record);
    return !workspaceId || joined.has(workspaceId) || isResourceAssignedToUser(record, currentUser);
  };
  const present = <T extends Listed>(records: readonly T[] = []) =>
    records.filter((record) => !record.isDeleted && isReachable(record));
  // Doesn't test `isDeleted`, since these lists hold what was deleted.
  const own = <T extends Listed>(records: readonly T[] = []) =>
    records.filter((record) => isReachable(record) && isResourceOwnedByUser(record, currentUser));
  return {
    ...data,
    projects: present(data.projects),
    archivedProjects: present(data.archivedProjects),
    trashProjects: own(data.trashProjects),
    notes: present(data.notes),
    archivedNotes: present(data.archivedNotes),
    trashNotes: own(data.trashNotes),
    checklists: present(data.checklists),
    archivedChecklists: present(data.archivedChecklists),
    trashChecklists: own(data.trashChecklists),
    assignedTasks: (data.assignedTasks ?? []).filter(isReachable),
  };
}

/** The tasks that others have assigned to the user, each once. */
export function visibleAssignedTasks(tasks: readonly Task[] = [], user: AuthUser | null | undefined): Task[] {
  const others = tasks.filter((task) => isAssignedByAnotherUser(task, user?.email));
  // For a repeated id, `Map` keeps the place of the first task and the content of the last.
  return sortTasks([...new Map(others.map((task) => [String(task._id || task.id), task])).values()]);
}
