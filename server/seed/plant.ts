/*
 * Writes a whole seed into the store and returns the new ids, keyed by address, name or title.
 * `plant` goes from what others depend on to what depends on it: people, workspaces, ties,
 * projects, loose notes and checklists, then reminders and support requests. `Gardener` handles
 * the nested content: each method builds a record from defaults, seed fields and `#base`, stores
 * it through `#put`, and `#within` goes down to its children. Both share the one `ids` object,
 * which later steps read to find earlier records by title.
 */
import type { Right } from '../access.ts';
import { legalVersions } from '../calls/legal.ts';
import type { Env } from '../env.ts';
import { lookId, placesOf } from '../rules/activity.ts';
import { nameOf } from '../rules/changes.ts';
import { newChecklist, newContent, newItem, newNote, newProject, newTask } from '../rules/defaults.ts';
import { addMember, cleanEmail, createUser, createWorkspace, userByEmail } from '../rules/people/accounts.ts';
import { submitted } from '../rules/review.ts';
import type { Content, Item } from '../store/types.ts';
import { plantMessage } from './plant-message.ts';
import { plantReminder } from './plant-reminder.ts';
import { plantSupportRequest } from './plant-support.ts';
import { plantFriendship, plantInvitation, plantTeams } from './plant-ties.ts';
import type {
  ChecklistSeed,
  ItemSeed,
  NoteSeed,
  PersonSeed,
  ProjectSeed,
  Seed,
  SeedIds,
  TaskSeed,
} from './types.ts';

/** Where a record is created. The seed can name another owner, but within a project no other workspace. */
interface Spot {
  owner?: string;
  workspaceId?: string;
  projectId?: string;
  taskId?: string;
}

/** Stores a seed. The people that it names need an account, made before or by the seed itself. */
export function plant(env: Env, seed: Seed): SeedIds {
  const ids: SeedIds = {
    people: {},
    workspaces: {},
    projects: {},
    tasks: {},
    notes: {},
    checklists: {},
    reminders: {},
    supportRequests: {},
  };
  // All writes happen inside this one `change` call, including those of the helpers in the other
  // modules.
  env.data.store.change(() => {
    for (const person of seed.people ?? []) ids.people[person.email] = plantPerson(env, person);
    for (const workspaceSeed of seed.workspaces ?? []) {
      const { members, name, description = '' } = workspaceSeed;
      // The first member with the role `owner` creates the workspace. The loop below skips that
      // address, since `createWorkspace` already received it.
      const owner = Object.keys(members).find((email) => members[email] === 'owner');
      if (!owner) throw new Error(`The workspace "${name}" has no owner`);
      const workspace = createWorkspace(env, idOf(env, owner), { name, description, type: 'company' });
      ids.workspaces[name] = workspace.id;
      for (const [email, role] of Object.entries(members)) {
        if (email !== owner) addMember(env, workspace.id, idOf(env, email), role);
      }
      plantTeams(env, workspace, workspaceSeed, (email) => idOf(env, email));
    }
    const pair = (emails: string[]) => emails.map((email) => idOf(env, email)) as [string, string];
    for (const emails of seed.friends ?? []) plantFriendship(env, pair(emails), true);
    for (const emails of seed.friendRequests ?? []) plantFriendship(env, pair(emails), false);
    // Created after the workspaces, because `#base` looks them up by name and throws if one is
    // absent.
    const gardener = new Gardener(env, ids);
    for (const project of seed.projects ?? []) gardener.project(project);
    // Everybody counts as having seen the activity of the seed's projects.
    for (const projectId of Object.values(ids.projects)) {
      // Goes through every account in the store, also those from before this seed. The demo's
      // eight projects and four people alone make 32 rows.
      for (const user of env.data.users.all()) {
        env.data.looks.put({ id: lookId(user.id, projectId), at: env.stamp() });
      }
    }
    for (const note of seed.notes ?? []) gardener.note(note, {});
    for (const checklist of seed.checklists ?? []) gardener.checklist(checklist, {});
    // Comes after the tasks and notes, whose ids a reminder's `source` needs.
    for (const reminder of seed.reminders ?? [])
      ids.reminders[reminder.title] = plantReminder(env, ids, reminder);
    for (const request of seed.supportRequests ?? [])
      ids.supportRequests[request.subject] = plantSupportRequest(env, ids, request);
  });
  return ids;
}

function plantPerson(env: Env, { email, password = null, verified, consent, ...fields }: PersonSeed): string {
  const user = createUser(env, {
    ...fields,
    email: cleanEmail(email),
    fullName: fields.fullName ?? email.split('@')[0] ?? email,
    passwordHash: password === null ? null : env.hashPassword(password),
    emailVerified: verified ?? true,
    consent: consent === false ? null : legalVersions(env),
  });
  return user.id;
}

function idOf(env: Env, email: string): string {
  const user = userByEmail(env, email);
  if (!user) throw new Error(`Nobody has the address ${email}`);
  return user.id;
}

class Gardener {
  readonly #env: Env;
  readonly #ids: SeedIds;

  constructor(env: Env, ids: SeedIds) {
    this.#env = env;
    this.#ids = ids;
  }

  project(seed: ProjectSeed) {
    const { tasks, notes, checklists, assignees, ...fields } = seed;
    // A project starts from an empty spot, so its own `owner` and `workspace` decide, and the spot
    // for its content is built from the result.
    const base = this.#base(seed, {});
    const project = { ...newProject, ...fieldsOf(fields), ...base, people: this.#people(assignees) };
    this.#ids.projects[seed.name] = this.#put(project, seed.invites);
    const spot = { owner: seed.owner, workspaceId: base.workspaceId, projectId: base.id };
    this.#within({ tasks, notes, checklists }, spot, null);
  }

  task(seed: TaskSeed, spot: Spot, parentId: string | null) {
    const { subtasks, notes, checklists, assignees, submittedBy, messages, ...fields } = seed;
    const base = this.#base(seed, spot);
    const people = this.#people(assignees);
    // The order of the spreads matters: seed fields override the defaults, `#base` overrides both,
    // and a submission comes last so that its status `doing` wins.
    const task = {
      ...newTask,
      ...fieldsOf(fields),
      ...base,
      projectId: spot.projectId,
      parentId,
      people,
      assignedBy: people.length > 0 ? base.ownerId : null,
      blockedAt: seed.blockedNote ? base.updatedAt : null,
      blockedBy: seed.blockedNote ? (people[0] ?? base.ownerId) : null,
      ...(submittedBy ? { status: 'doing', review: this.#submission(submittedBy, base.updatedAt) } : {}),
    };
    const id = this.#put(task, seed.invites);
    this.#ids.tasks[seed.title] = id;
    // Messages wait until the task is stored, because `plantMessage` reads it back by id.
    for (const message of messages ?? []) plantMessage(this.#env, id, message);
    // Children get this task as parent and as `taskId`, but the owner in the spot remains the
    // project's. A task that names another owner does not pass it on.
    this.#within({ tasks: subtasks, notes, checklists }, { ...spot, taskId: base.id }, base.id);
  }

  note(seed: NoteSeed, spot: Spot) {
    const { sharedWith, ...fields } = seed;
    const base = this.#base(seed, spot);
    const note = {
      ...newNote,
      ...fieldsOf(fields),
      ...base,
      ...links(spot),
      people: this.#people(sharedWith),
    };
    // The owner counts as the last to change the content, at the update time.
    this.#ids.notes[seed.title] = this.#put(
      { ...note, contentChangedBy: { [base.ownerId]: base.updatedAt } },
      seed.invites,
    );
  }

  checklist(seed: ChecklistSeed, spot: Spot) {
    const { assignees, items = [], ...fields } = seed;
    const base = this.#base(seed, spot);
    const checklist = {
      ...newChecklist,
      ...fieldsOf(fields),
      ...base,
      ...links(spot),
      people: this.#people(assignees),
      items: items.map((item) => this.#item(item, base, seed.completionMode === 'individual')),
      contentChangedBy: { [base.ownerId]: base.updatedAt },
    };
    this.#ids.checklists[seed.fileName] = this.#put(checklist, seed.invites);
  }

  #within(
    content: Pick<TaskSeed, 'notes' | 'checklists'> & { tasks?: TaskSeed[] },
    spot: Spot,
    parentId: string | null,
  ) {
    for (const task of content.tasks ?? []) this.task(task, spot, parentId);
    for (const note of content.notes ?? []) this.note(note, spot);
    for (const checklist of content.checklists ?? []) this.checklist(checklist, spot);
  }

  /**
   * A plain string is short for an item with only a text. With individual completion each tick has
   * the user's id as key, so two names in `doneBy` give two entries. Otherwise both use `all`, and
   * the last name is the one that stays.
   */
  #item(
    seed: string | ItemSeed,
    { ownerId, updatedAt }: { ownerId: string; updatedAt: string },
    isIndividual: boolean,
  ): Item {
    const { text, doneBy = [], assignees = [], ...fields } = typeof seed === 'string' ? { text: seed } : seed;
    const completions = doneBy.map((email) => {
      const by = idOf(this.#env, email);
      return [isIndividual ? by : 'all', { done: true, at: updatedAt, by, revision: 1 }];
    });
    return {
      ...newItem,
      ...fields,
      id: this.#env.id(),
      text,
      createdBy: ownerId,
      completions: Object.fromEntries(completions),
      assignees: this.#people(assignees).map((userId) => ({ userId, actions: ['complete', 'comment'] })),
    };
  }

  /**
   * Works out what all four kinds of content share. Owner and workspace come from the seed or the
   * spot, though a workspace in the spot goes before a named one; the owner's personal workspace
   * is the last choice. Times fall back from `updatedAt` to `createdAt` to now, and archiving or
   * trashing takes the update time: "Old price list", made 90 days ago and never updated, has a
   * `deletedAt` of 90 days ago.
   */
  #base(seed: ProjectSeed | TaskSeed | NoteSeed | ChecklistSeed, spot: Spot) {
    const ownerId = idOf(this.#env, seed.owner ?? spot.owner ?? '');
    const createdAt = seed.createdAt ?? this.#env.stamp();
    const updatedAt = seed.updatedAt ?? createdAt;
    const workspace = 'workspace' in seed ? seed.workspace : undefined;
    const { data } = this.#env;
    const own = data.workspaces.by('owner', ownerId);
    const named = workspace ? [...data.workspaces.all()].find((row) => row.name === workspace) : undefined;
    if (workspace && !named) throw new Error(`There is no workspace "${workspace}"`);
    return {
      ...newContent,
      id: this.#env.id(),
      revisionBy: {},
      ownerId,
      createdAt,
      updatedAt,
      workspaceId: spot.workspaceId ?? named?.id ?? own.find((row) => row.type === 'personal')?.id ?? '',
      archivedAt: seed.isArchived ? updatedAt : null,
      deletedAt: seed.isTrashed ? updatedAt : null,
      shares: Object.entries(seed.shares ?? {}).map(([email, rights]) => ({
        userId: idOf(this.#env, email),
        rights,
        byUserId: ownerId,
        at: createdAt,
      })),
    };
  }

  /**
   * Every record of the gardener passes through here, so each gets its invitations and one
   * `created` activity, in the owner's name and with the record's creation time. That keeps the
   * history in line with the seeded dates.
   */
  #put(record: object, invites: Record<string, Right[]> = {}): string {
    const { id, kind, ownerId: actorId, createdAt } = this.#env.data.put(record as Content);
    for (const [email, rights] of Object.entries(invites)) {
      plantInvitation(this.#env, email, actorId, { kind, id, rights });
    }
    const { data } = this.#env;
    data.activities.put({
      id: this.#env.id(),
      action: 'created',
      actorId,
      kind,
      resourceId: id,
      subject: nameOf(record as Content),
      changes: [],
      places: placesOf(data, record as Content),
      createdAt,
      updatedAt: createdAt,
    });
    return id;
  }

  #people(emails: string[] = []): string[] {
    return emails.map((email) => idOf(this.#env, email));
  }

  /**
   * Starts from the empty review of `newTask`, as a first submission would.
   */
  #submission(email: string, at: string) {
    return submitted(newTask.review, { userId: idOf(this.#env, email), at });
  }
}

/**
 * Turns absent ids into null, so a loose note has both as null and one inside a project but
 * outside a task has only `taskId` null.
 */
const links = ({ projectId, taskId }: Spot) => ({ projectId: projectId ?? null, taskId: taskId ?? null });

/** The plain fields of a seed, without what `#base` turns into ids and states. */
function fieldsOf<T extends object>(seed: T) {
  // Names such as `workspace` and `isArchived` are taken out here; otherwise the spread in the
  // callers would store them on the record as they stand.
  const { owner, workspace, shares, invites, isArchived, isTrashed, ...fields } = seed as T &
    Record<string, unknown>;
  return fields;
}
