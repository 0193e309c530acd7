import { referenceId } from '@/data/identity';
import { isOwnedByAnotherUser } from '@/data/people/resource-owner';
import type { AuthUser, Checklist, Note, Project, Task } from '@/data/records';
import { isAssignedByAnotherUser, isInsideVisibleProject } from '@/data/tasks';

/** The part of the app data that the drawer counts. */
type Countable = {
  projects?: Project[];
  notes?: Note[];
  checklists?: Checklist[];
  archivedProjects?: Project[];
  archivedNotes?: Note[];
  archivedChecklists?: Checklist[];
  assignedTasks?: Task[];
  unreadConversations?: unknown[];
  currentUser?: AuthUser | null;
};

type Item = Project | Note | Checklist;

export type SidebarCounts = Partial<Record<'all' | 'assigned' | 'messages' | 'archive', number>>;

/** By workspace id; what belongs to none counts under "personal". */
type WorkspaceCounts = Record<string, number>;

export type Counts = { pages: SidebarCounts; workspaces: WorkspaceCounts };

export function countForSidebar(data: Countable | null): Counts {
  const user = data?.currentUser ?? {};
  const items = looseItems(data ?? {});
  const assigned = (data?.assignedTasks ?? []).filter((task) => isAssignedByAnotherUser(task, user.email));
  const shared = items.filter((item) => isOwnedByAnotherUser(item, user));
  const archived = [data?.archivedProjects, data?.archivedNotes, data?.archivedChecklists]
    .flatMap((list): Item[] => list ?? [])
    .filter(isKept);

  const workspaces: WorkspaceCounts = {};
  for (const item of items) {
    const id = referenceId(item.workspaceId) || 'personal';
    workspaces[id] = (workspaces[id] ?? 0) + 1;
  }
  return {
    pages: {
      all: items.length + assigned.length,
      assigned: shared.length + assigned.length,
      messages: new Set(data?.unreadConversations).size,
      archive: archived.length,
    },
    workspaces,
  };
}

const isKept = (item: Item) => !item.isDeleted;

/** Projects, and the notes and checklists that lie in none of them. */
function looseItems({ projects = [], notes = [], checklists = [] }: Countable): Item[] {
  const kept = projects.filter(isKept);
  const projectIds = new Set(kept.map(({ _id }) => String(_id)));
  const loose = [
    ...notes.filter(({ status }) => status !== 'archived'),
    ...checklists.filter(({ status }) => status !== 'completed'),
  ].filter((item) => isKept(item) && !isInsideVisibleProject(item, projectIds));
  return [...kept, ...loose];
}
