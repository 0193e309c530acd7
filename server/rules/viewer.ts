import { type Access, accessOf, type Right } from '../access.ts';
import { type Person, personOf } from '../records/people.ts';
import type { Data } from '../store/data.ts';
import type { Checklist, Content, Item, Project, Role, Task, Workspace } from '../store/types.ts';

/** The data as one person may see it. Remembers answers until the data changes. */
export class Viewer {
  readonly userId: string;
  readonly data: Data;
  #version = -1;
  readonly #access = new Map<string, Access>();
  readonly #roles = new Map<string, Role | null>();
  readonly #people = new Map<string, Person>();
  readonly #limited = new Map<string, boolean>();

  constructor(data: Data, userId: string) {
    this.data = data;
    this.userId = userId;
  }

  person(userId: string): Person {
    this.#refresh();
    let person = this.#people.get(userId);
    if (!person) {
      person = personOf(userId, this.data.users.get(userId));
      this.#people.set(userId, person);
    }
    return person;
  }

  /** The person's role in a workspace that still exists. */
  role(workspaceId: string): Role | null {
    this.#refresh();
    let role = this.#roles.get(workspaceId);
    if (role === undefined) {
      const isThere = this.data.workspaces.get(workspaceId)?.deletedAt === null;
      const membership = isThere
        ? this.data.members.by('user', this.userId).find((row) => row.workspaceId === workspaceId)
        : undefined;
      role = membership?.role ?? null;
      this.#roles.set(workspaceId, role);
    }
    return role;
  }

  access(record: Content): Access {
    this.#refresh();
    let access = this.#access.get(record.id);
    if (!access) {
      access = this.#work(record);
      this.#access.set(record.id, access);
    }
    return access;
  }

  can(record: Content, right: Right): boolean {
    return this.access(record).rights.includes(right);
  }

  /** What the person may do with an item because it was assigned to them. */
  ownActions(checklist: Checklist, item: Item): string[] | undefined {
    if (this.data.workspaces.get(checklist.workspaceId)?.deletedAt !== null) return undefined;
    return item.assignees.find((row) => row.userId === this.userId)?.actions;
  }

  /** The person sees the record, or at least an item of it. */
  hasPart(record: Content): boolean {
    if (this.can(record, 'view')) return true;
    return record.kind === 'checklist' && record.items.some((item) => this.ownActions(record, item));
  }

  /** Whether the person can see a task of the project, but not the project: they get a limited view of it. */
  isLimitedTo(project: Project): boolean {
    if (this.can(project, 'view')) return false;
    let isLimited = this.#limited.get(project.id);
    if (isLimited === undefined) {
      isLimited = this.data.tasks.by('project', project.id).some((task) => this.can(task, 'view'));
      this.#limited.set(project.id, isLimited);
    }
    return isLimited;
  }

  /**
   * The project and the task that a record lies in. Empty for people who can't find it there, as when only the
   * record was shared with them: they mustn't learn the names either.
   */
  placeOf(record: Content): { project?: Project; task?: Task } {
    const project = record.kind === 'project' ? record : this.data.projects.get(record.projectId);
    const taskId = record.kind === 'task' ? record.id : record.kind === 'project' ? null : record.taskId;
    const task = this.data.tasks.get(taskId);
    const seen = task ?? project;
    const isFound = seen && (this.can(seen, 'view') || (seen.kind === 'project' && this.isLimitedTo(seen)));
    return isFound ? { project, task } : {};
  }

  /** Whether the person decides on submitted work. */
  canReview(project: Project): boolean {
    return this.can(project, 'manage_permissions');
  }

  workspaces(): Workspace[] {
    const rows = this.data.members
      .by('user', this.userId)
      .map((row) => this.data.workspaces.get(row.workspaceId));
    return rows
      .filter((row): row is Workspace => row !== undefined && row.deletedAt === null)
      .sort(
        (a, b) =>
          Number(b.type === 'personal') - Number(a.type === 'personal') || a.name.localeCompare(b.name),
      );
  }

  personalWorkspace(): Workspace {
    return this.workspaces().find((row) => row.type === 'personal') as Workspace;
  }

  #refresh() {
    if (this.#version === this.data.store.version) return;
    this.#version = this.data.store.version;
    this.#access.clear();
    this.#roles.clear();
    this.#people.clear();
    this.#limited.clear();
  }

  #work(record: Content): Access {
    const workspace = this.data.workspaces.get(record.workspaceId);
    if (!workspace || workspace.deletedAt) return { rights: [], source: null, isAssigned: false };
    const container = containerOf(this.data, record);
    const role = this.role(workspace.id);
    const containerRights = container && this.#rightsThrough(container, record);
    const share = record.shares.find((row) => row.userId === this.userId);
    return accessOf(record.kind, {
      isOwner: record.ownerId === this.userId,
      reachesPlace: containerRights ? containerRights.includes('view') : role !== null,
      // In a personal workspace, the role counts only for records outside any project or task. The owner
      // needs it there: when a project is deleted, the notes that others made in it stay in the workspace.
      role: workspace.type === 'company' || !container ? role : null,
      container: containerRights,
      teams: record.teamShares.map((row) => this.#teamRights(row)),
      share: share?.rights,
      isListed: record.people.includes(this.userId),
    });
  }

  /**
   * The rights through the project or task that holds the record. Whoever moved a record to a task can't give
   * others more rights by that than they had themselves, except those that people have on the project anyway.
   */
  #rightsThrough(container: Project | Task, record: Content): Right[] {
    const { rights } = this.access(container);
    const given = 'movedWith' in record ? record.movedWith : undefined;
    if (container.kind === 'project' || !given) return rights;
    const project = this.data.projects.get(container.projectId);
    return rights.filter((right) => given.includes(right) || (project && this.can(project, right)));
  }

  #teamRights(share: Content['teamShares'][number]): Right[] {
    const team = this.data.teams.get(share.teamId);
    if (!team?.members.some((member) => member.userId === this.userId)) return [];
    return share.overrides[this.userId] ?? share.rights;
  }
}

/** The project or task that a record lies in. */
export function containerOf(data: Data, record: Content): Project | Task | undefined {
  if (record.kind === 'project') return undefined;
  if (record.kind === 'task') return data.tasks.get(record.parentId) ?? data.projects.get(record.projectId);
  return data.tasks.get(record.taskId) ?? data.projects.get(record.projectId);
}
