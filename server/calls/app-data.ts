import type { Api, Call } from '../calls.ts';
import { show, showTask } from '../records/content.ts';
import { meOf } from '../records/people.ts';
import { showWorkspace } from '../records/workspace.ts';
import { acquaintances } from '../rules/people/acquaintances.ts';
import { recordsIn, type State, stateOf } from '../rules/scope.ts';
import type { Content, ContentKind, Project } from '../store/types.ts';
import { unreadCounts } from './notifications.ts';
import { remindersIn } from './reminders.ts';
import { assignedTasks, tasksOf } from './tasks.ts';

export function appDataCalls(api: Api) {
  api.get('/api/me/app-data', appData, { isNamed: true });
}

/** All that the app caches, in one answer. Don't leave out a list: the app would take it for an empty one. */
function appData(call: Call) {
  const { user, viewer, query } = call;
  const projects = byState(call, 'project');
  const notes = byState(call, 'note');
  const checklists = byState(call, 'checklist');
  const assigned = assignedTasks(call);
  const sent: Content[] = [...assigned];

  const tasksByProject: Record<string, (() => object)[]> = {};
  for (const project of [...projects.active, ...projects.archive, ...projects.trash] as Project[]) {
    // The app skips tasks with this mark, unless it knows of a newer change of their project.
    const mark = stateOf(project) === 'active' ? undefined : { isDeleted: true };
    const tasks = tasksOf(call, project);
    tasksByProject[project.id] = tasks.map((task) => () => ({ ...showTask(viewer, task), ...mark }));
    sent.push(...tasks);
  }
  for (const lists of [projects, notes, checklists])
    sent.push(...lists.active, ...lists.archive, ...lists.trash);

  const unread = unreadCounts(call);
  const showAll = (records: Content[]) => records.map((record) => () => show(viewer, record));
  return {
    projects: showAll(projects.active),
    archivedProjects: showAll(projects.archive),
    trashProjects: showAll(projects.trash),
    notes: showAll(notes.active),
    archivedNotes: showAll(notes.archive),
    trashNotes: showAll(notes.trash),
    checklists: showAll(checklists.active),
    archivedChecklists: showAll(checklists.archive),
    trashChecklists: showAll(checklists.trash),
    assignedTasks: assigned.map((task) => () => showTask(viewer, task)),
    tasksByProject,
    users: acquaintances(call, sent),
    workspaces: viewer.workspaces().map((row) => showWorkspace(viewer, row)),
    currentUser: meOf(call.env, user),
    listOrders: user.listOrders,
    unreadConversations: Object.keys(unread),
    unreadMessageCount: sum(unread),
    ...(query.includeReminders === 'true' ? { reminders: { items: remindersIn(call) } } : {}),
  };
}

const sum = (counts: Record<string, number>) =>
  Object.values(counts).reduce((total, count) => total + count, 0);

function byState(call: Call, kind: ContentKind): Record<State, Content[]> {
  const lists: Record<State, Content[]> = { active: [], archive: [], trash: [] };
  for (const record of recordsIn(call, kind)) lists[stateOf(record)].push(record);
  return lists;
}
