import { newChecklist, newNote, newProject, newTask } from '../rules/defaults.ts';
import { Store } from './store.ts';
import type {
  Activity,
  CalendarFeed,
  Checklist,
  Comment,
  Content,
  ContentBase,
  ContentKind,
  DirectConversation,
  Friendship,
  Invitation,
  LastSeen,
  Look,
  Mail,
  Membership,
  Note,
  Notification,
  Occurrence,
  Project,
  Reminder,
  Settings,
  ShareLink,
  SignIn,
  StoredFile,
  SupportRequest,
  Task,
  Team,
  Ticket,
  Tries,
  User,
  Workspace,
} from './types.ts';

const people = (row: ContentBase) => [row.ownerId, ...row.people, ...row.shares.map((share) => share.userId)];
const content = { workspace: (row: ContentBase) => row.workspaceId, person: people };
const linked = {
  ...content,
  project: (row: { projectId: string | null }) => row.projectId,
  task: (row: { taskId: string | null }) => row.taskId,
};

export type Data = ReturnType<typeof openData>;

export function openData(path: string) {
  const store = new Store(path);
  const projects = store.table<Project, keyof typeof content>('projects', content, newProject);
  const tasks = store.table<Task, keyof typeof content | 'project' | 'parent'>(
    'tasks',
    { ...content, project: (row) => row.projectId, parent: (row) => row.parentId },
    newTask,
  );
  const notes = store.table<Note, keyof typeof linked>('notes', linked, newNote);
  const checklists = store.table<Checklist, keyof typeof linked>('checklists', linked, newChecklist);
  const byKind = { project: projects, task: tasks, note: notes, checklist: checklists };
  return {
    store,
    projects,
    tasks,
    notes,
    checklists,
    users: store.table<User, 'email' | 'leaving'>('users', {
      email: (row) => row.email,
      leaving: (row) => row.purgeAfter && 'yes',
    }),
    signIns: store.table<SignIn, 'user'>('signIns', { user: (row) => row.userId }),
    workspaces: store.table<Workspace, 'owner'>('workspaces', { owner: (row) => row.ownerId }),
    members: store.table<Membership, 'workspace' | 'user'>('members', {
      workspace: (row) => row.workspaceId,
      user: (row) => row.userId,
    }),
    teams: store.table<Team, 'workspace' | 'user'>('teams', {
      workspace: (row) => row.workspaceId,
      user: (row) => row.members.map((member) => member.userId),
    }),
    invitations: store.table<Invitation, 'email' | 'inviter' | 'about'>('invitations', {
      email: (row) => row.email,
      inviter: (row) => row.inviterId,
      about: (row) => row.about.id,
    }),
    friendships: store.table<Friendship, 'user'>('friendships', { user: (row) => row.userIds }),
    activities: store.table<Activity, 'resource' | 'place'>('activities', {
      resource: (row) => row.resourceId,
      place: (row) => row.places,
    }),
    looks: store.table<Look>('looks', {}),
    notifications: store.table<Notification, 'user' | 'comment'>('notifications', {
      user: (row) => row.userId,
      comment: (row) => row.data.commentId as string | undefined,
    }),
    reminders: store.table<Reminder, 'person'>('reminders', {
      person: (row) => [row.ownerId, ...row.recipients],
    }),
    occurrences: store.table<Occurrence, 'reminder'>('occurrences', { reminder: (row) => row.reminderId }),
    files: store.table<StoredFile, 'owner'>('files', { owner: (row) => row.ownerKey }),
    comments: store.table<Comment, 'thread'>('comments', {
      thread: (row) => `${row.resourceType}:${row.resourceId}`,
    }),
    conversations: store.table<DirectConversation, 'user'>('conversations', { user: (row) => row.userIds }),
    sightings: store.table<LastSeen>('sightings', {}),
    mails: store.table<Mail, 'to'>('mails', { to: (row) => row.to }),
    tickets: store.table<Ticket, 'secret' | 'user'>('tickets', {
      secret: (row) => row.secret,
      user: (row) => row.userId,
    }),
    supportRequests: store.table<SupportRequest, 'user'>('supportRequests', { user: (row) => row.userId }),
    shareLinks: store.table<ShareLink, 'token' | 'resource'>('shareLinks', {
      token: (row) => row.token,
      resource: (row) => row.resourceId,
    }),
    calendarFeeds: store.table<CalendarFeed, 'token'>('calendarFeeds', { token: (row) => row.token }),
    tries: store.table<Tries>('tries', {}),
    settings: store.table<Settings>('settings', {}),
    find: (kind: ContentKind, id: string): Content | undefined => byKind[kind].get(id),
    put<T extends Content>(row: T): T {
      (byKind[row.kind] as unknown as { put(row: Content): void }).put(row);
      return row;
    },
    remove: (row: Content) => byKind[row.kind].delete(row.id),
  };
}
