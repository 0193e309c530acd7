import { peopleWith } from '../rules/audience.ts';
import type { Viewer } from '../rules/viewer.ts';
import type { Checklist, Item, Project, Review, Task } from '../store/types.ts';
import { isActive } from './linked.ts';

const day = 86_400_000;

type Entry = ReturnType<typeof taskEntry> | ReturnType<typeof itemEntry>;

/** The data for a project's management page, with all its counts: the app computes none. */
export function showConsole(viewer: Viewer, project: Project, now: number) {
  const { data } = viewer;
  const tasks = data.tasks.by('project', project.id).filter((task) => !task.archivedAt);
  const items = data.checklists
    .by('project', project.id)
    .filter(isActive)
    .flatMap((list) => list.items.filter((item) => !item.isArchived).map((item) => ({ list, item })));

  const reviews = [...tasks, ...items.map(({ item }) => item)].map(({ review }) => review);
  const inState = (state: Review['state']): Entry[] => [
    ...tasks.filter((task) => task.review.state === state).map((task) => taskEntry(viewer, task)),
    ...items
      .filter(({ item }) => item.review.state === state)
      .map(({ list, item }) => itemEntry(viewer, list, item)),
  ];
  const pending = sorted(inState('pending'), 'submittedAt');
  const changesRequested = sorted(inState('changes_requested'), 'reviewedAt');
  const entries = (rows: Task[]) => rows.map((task) => taskEntry(viewer, task));
  const open = tasks.filter((task) => task.status !== 'done');
  const blocked = sorted(entries(open.filter((task) => task.blockedAt)), 'blockedAt');
  const overdueTasks = open.filter((task) => isOverdue(task, now));
  const overdue = sorted(entries(overdueTasks), 'dueDate');
  const dueSoon = ({ dueDate }: Task) =>
    dueDate && Date.parse(dueDate) >= startOfDay(now) && Date.parse(dueDate) < now + 7 * day;
  const upcoming = sorted(entries(open.filter(dueSoon)), 'dueDate');
  const done = tasks.length - open.length;

  return {
    project: describe(viewer, project, tasks),
    members: members(viewer, project, tasks, reviews, now),
    pending,
    changesRequested,
    blocked,
    health: {
      overdue,
      upcoming,
      total: tasks.length,
      done,
      progress: tasks.length === 0 ? 0 : Math.round((done / tasks.length) * 100),
      risk:
        overdue.length * 4 > open.length ? 'high' : overdue.length + blocked.length > 0 ? 'medium' : 'low',
    },
    counts: {
      pending: pending.length,
      changesRequested: changesRequested.length,
      blocked: blocked.length,
      overdue: overdue.length,
      upcoming: upcoming.length,
    },
  };
}

/** By this computer's time zone. */
const startOfDay = (now: number) => new Date(now).setHours(0, 0, 0, 0);

/** A due date is a day, whatever time it has: nothing is overdue before that day is over. */
export const isOverdue = (task: Task, now: number) =>
  task.status !== 'done' && task.dueDate !== null && Date.parse(task.dueDate) < startOfDay(now);

function sorted<T extends Entry>(
  entries: T[],
  key: 'submittedAt' | 'reviewedAt' | 'blockedAt' | 'dueDate',
): T[] {
  return entries.sort((a, b) => String(a[key]).localeCompare(String(b[key])));
}

function describe(viewer: Viewer, project: Project, tasks: Task[]) {
  const owner = viewer.person(project.ownerId);
  const dates = (key: 'startDate' | 'dueDate') =>
    tasks
      .map((task) => task[key])
      .filter((date) => date !== null)
      .sort();
  const mainTasks = tasks.filter((task) => !task.parentId).length;
  return {
    name: project.name,
    canDelete: viewer.can(project, 'delete'),
    requireTaskApproval: project.requireTaskApproval,
    reviewReminderHours: project.reviewReminderHours,
    creatorName: owner.name,
    creatorEmail: owner.email,
    createdAt: project.createdAt,
    updatedAt: project.updatedAt,
    summary: {
      totalTasks: tasks.length,
      mainTasks,
      subtasks: tasks.length - mainTasks,
      completed: tasks.filter((task) => task.status === 'done').length,
      firstStart: dates('startDate')[0] ?? null,
      lastDue: dates('dueDate').at(-1) ?? null,
    },
  };
}

function members(viewer: Viewer, project: Project, tasks: Task[], reviews: Review[], now: number) {
  const { data } = viewer;
  const named = new Set([project.ownerId, ...project.people, ...project.shares.map((share) => share.userId)]);
  for (const task of tasks) for (const id of task.people) named.add(id);
  const ids = peopleWith(data, project, 'view')
    .concat([...named])
    .filter((id) => named.has(id) && data.users.get(id));
  const activities = data.activities.by('place', project.id);

  return [...new Set(ids)].map((id) => {
    const own = tasks.filter((task) => task.people.includes(id));
    const submissions = reviews.filter(({ submittedBy }) => submittedBy === id);
    const judged = tasks.filter(
      ({ review }) => review.submittedBy === id && (review.state === 'approved' || review.revisionCount > 0),
    );
    const firstTry = judged.filter(({ review }) => review.revisionCount === 0);
    const latest = activities.filter((row) => row.actorId === id).at(-1);
    const isThisWeek = (task: Task) => now - Date.parse(task.updatedAt) < 7 * day;
    return {
      person: { ...viewer.person(id), lastSeenAt: data.users.get(id)?.lastSeenAt ?? null },
      open: own.filter((task) => task.status !== 'done').length,
      overdue: own.filter((task) => isOverdue(task, now)).length,
      pending: submissions.filter(({ state }) => state === 'pending').length,
      changesRequested: submissions.filter(({ state }) => state === 'changes_requested').length,
      completedThisWeek: own.filter((task) => task.status === 'done' && isThisWeek(task)).length,
      lastActivityAt: latest?.updatedAt ?? null,
      firstTryRate: judged.length === 0 ? null : Math.round((firstTry.length / judged.length) * 100),
    };
  });
}

const personOrNull = (viewer: Viewer, id: string | null) => (id ? viewer.person(id) : null);

const reviewKeys = (viewer: Viewer, review: Review) => ({
  submittedBy: personOrNull(viewer, review.submittedBy),
  forPerson: personOrNull(viewer, review.submittedBy),
  submittedAt: review.submittedAt,
  submissionNote: review.submissionNote,
  reviewedAt: review.reviewedAt,
  reviewNote: review.note,
  reviewedBy: personOrNull(viewer, review.reviewedBy),
  revisionCount: review.revisionCount,
});

const taskEntry = (viewer: Viewer, task: Task) => ({
  _id: task.id,
  title: task.title,
  path: '',
  priority: task.priority,
  assignees: task.people.filter((id) => viewer.data.users.get(id)).map((id) => viewer.person(id)),
  ...reviewKeys(viewer, task.review),
  startDate: task.startDate,
  dueDate: task.dueDate,
  status: task.status,
  blockedBy: personOrNull(viewer, task.blockedBy),
  blockedAt: task.blockedAt,
  blockedNote: task.blockedNote,
  blockedExtraDays: task.blockedExtraDays,
  overdueRemindedAt: task.overdueRemindedAt,
});

const itemEntry = (viewer: Viewer, checklist: Checklist, item: Item) => ({
  _id: item.id,
  kind: 'checklistItem',
  checklistId: checklist.id,
  itemId: item.id,
  title: item.text,
  path: [viewer.data.tasks.get(checklist.taskId)?.title, checklist.fileName].filter(Boolean).join(' › '),
  priority: item.priority ?? 'medium',
  assignees: item.assignees.map((row) => viewer.person(row.userId)),
  ...reviewKeys(viewer, item.review),
  startDate: item.startDate,
  dueDate: item.dueDate,
  status: item.completions.all?.done ? 'done' : 'doing',
  blockedBy: null,
  blockedAt: null,
  blockedNote: null,
  blockedExtraDays: null,
  overdueRemindedAt: null,
});
