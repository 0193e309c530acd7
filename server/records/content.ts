/*
 * Turns stored projects, tasks, notes and checklists into the objects that are sent to the app, as
 * one viewer may see them. `show` picks the form by `kind`; three forms are built here and the
 * checklist's comes from its own module. The forms here start from the common keys, add their own
 * fields and end with linked data. `satisfies Whole<...>` makes the compiler reject a form that
 * lacks a field of the app's type.
 */
import type * as App from '../../src/data/records.ts';
import type { Viewer } from '../rules/viewer.ts';
import type { Content, Note, Project, Task } from '../store/types.ts';
import { showChecklist } from './checklist.ts';
import { commonKeys, linkKeys, showReview } from './common.ts';
import { linkedOf, pendingReviews } from './linked.ts';
import type { Whole } from './whole.ts';

/** A record as it is sent: the same keys and forms in every answer. */
export function show(viewer: Viewer, record: Content): object {
  if (record.kind === 'project') return showProject(viewer, record);
  if (record.kind === 'task') return showTask(viewer, record);
  // Here the type is narrowed to a note or a checklist, so what is not a note must be a checklist.
  return record.kind === 'note' ? showNote(viewer, record) : showChecklist(viewer, record);
}

/**
 * A viewer who is limited to the project gets the same keys with emptied values: no people, no
 * description, a count of 0 and only the right to view. The overrides must stand after
 * `...common`, because the later key wins in an object literal.
 */
export function showProject(viewer: Viewer, project: Project) {
  const isLimited = viewer.isLimitedTo(project);
  const common = commonKeys(viewer, project);
  return {
    ...common,
    effectivePermissions: isLimited ? ['view'] : common.effectivePermissions,
    accessUsers: isLimited ? [] : common.accessUsers,
    name: project.name,
    description: isLimited ? '' : project.description,
    status: project.archivedAt ? 'archived' : 'active',
    startDate: project.startDate,
    dueDate: project.dueDate,
    assignees: isLimited ? [] : showPeople(viewer, project.people),
    requireTaskApproval: project.requireTaskApproval,
    reviewReminderHours: project.reviewReminderHours,
    canReviewTasks: viewer.canReview(project),
    pendingReviewCount: isLimited ? 0 : pendingReviews(viewer.data, project),
    limitedContext: isLimited,
    ...linkedOf(viewer, project),
  } satisfies Whole<App.Project>;
}

/**
 * A task whose project is not found still gets a `projectName`, an empty one, and so does
 * `assignedByName` when nobody assigned the task.
 */
export function showTask(viewer: Viewer, task: Task) {
  return {
    ...commonKeys(viewer, task),
    title: task.title,
    description: task.description,
    status: task.status,
    priority: task.priority,
    startDate: task.startDate,
    dueDate: task.dueDate,
    projectId: task.projectId,
    projectName: viewer.data.projects.get(task.projectId)?.name ?? '',
    parentId: task.parentId,
    order: task.order,
    assignees: showPeople(viewer, task.people),
    assignedByName: task.assignedBy ? viewer.person(task.assignedBy).name : '',
    ...showReview(viewer, task.review),
    blockedAt: task.blockedAt,
    blockedNote: task.blockedNote,
    blockedExtraDays: task.blockedExtraDays,
    overdueRemindedAt: task.overdueRemindedAt,
    ...linkedOf(viewer, task),
  } satisfies Whole<App.Task>;
}

/**
 * The `people` of a note go out as `sharedWith` just as they are stored, not turned into person
 * records like the assignees of projects and tasks.
 */
export function showNote(viewer: Viewer, note: Note) {
  return {
    ...commonKeys(viewer, note),
    title: note.title,
    richContent: note.richContent,
    drawingData: note.drawingData,
    images: note.images,
    sharedWith: note.people,
    status: note.archivedAt ? 'archived' : 'active',
    ...linkKeys(viewer, note),
  } satisfies Whole<App.Note>;
}

/** People as records. An e-mail address without an account stays a text. */
const showPeople = (viewer: Viewer, people: string[]) =>
  people.map((id) => (viewer.data.users.get(id) ? viewer.person(id) : id));
