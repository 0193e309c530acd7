import type { Invitation } from '@/data/api';
import type { AppData } from '@/data/app-data';
import { referenceId } from '@/data/identity';
import type { Change as ChangeOf } from '@/data/layers';
import { serverIdOf } from '@/data/offline';
import type { AuthUser, Checklist, Id, Note, Project, Task } from '@/data/records';
import { allTasks } from '@/data/tasks';
import type { HomeReminderEntry } from './reminder-entries';

export type HomeInvitation = Invitation & { _kind: 'workspace' | 'resource' };

/** All that home shows, of every workspace at once. Never changed in place. */
export type HomeContent = {
  /** False until content has been read, from the device or the server. */
  readonly isKnown: boolean;
  readonly user: AuthUser | null;
  readonly tasks: readonly Task[];
  readonly projects: readonly Project[];
  readonly notes: readonly Note[];
  /** Only those that aren't completed. */
  readonly checklists: readonly Checklist[];
  readonly reminders: readonly HomeReminderEntry[];
  readonly invitations: readonly HomeInvitation[];
};

export const NOTHING: HomeContent = {
  isKnown: false,
  user: null,
  tasks: [],
  projects: [],
  notes: [],
  checklists: [],
  reminders: [],
  invitations: [],
};

export type Change = ChangeOf<HomeContent>;

type Named = { name?: string; title?: string; fileName?: string } | null | undefined;

export const nameOf = (record: Named): string => record?.name || record?.title || record?.fileName || '';

export const invitationId = ({ invitationId: own, _id, id }: Invitation): Id => String(own ?? _id ?? id);

function tasksIn(data: AppData): Task[] {
  const names = new Map(data.projects.map((project) => [referenceId(project), project.name]));
  return allTasks(data, { assignedFirst: true }).map((task) => ({
    ...task,
    projectName: task.projectName || names.get(referenceId(task.projectId)) || '',
  }));
}

export const applyAppData =
  (data: AppData): Change =>
  (content) => ({
    ...content,
    isKnown: true,
    user: data.currentUser ?? content.user,
    tasks: tasksIn(data),
    projects: data.projects,
    notes: data.notes,
    checklists: data.checklists.filter(({ status }) => status !== 'completed'),
  });

export function patchTaskLocally(id: Id, fields: Partial<Task>): Change {
  // A task made offline may meanwhile have the id that the server gave it.
  const isThis = (task: Task) => serverIdOf(referenceId(task)) === serverIdOf(id);
  return (content) => ({
    ...content,
    tasks: content.tasks.map((task) => (isThis(task) ? { ...task, ...fields } : task)),
  });
}

export const patchReminderEntry =
  (key: string, fields: Partial<HomeReminderEntry>): Change =>
  (content) => ({
    ...content,
    reminders: content.reminders.map((entry) => (entry._key === key ? { ...entry, ...fields } : entry)),
  });

export const withoutInvitation =
  (id: Id): Change =>
  (content) => ({
    ...content,
    invitations: content.invitations.filter((each) => invitationId(each) !== id),
  });

/** If accepting or declining fails, the invitation comes back at the top, where it is noticed. */
export const invitationFirst =
  (id: Id): Change =>
  (content) => {
    const isThis = (each: HomeInvitation) => invitationId(each) === id;
    const { invitations } = content;
    return {
      ...content,
      invitations: [...invitations.filter(isThis), ...invitations.filter((each) => !isThis(each))],
    };
  };
