import type { Right } from '../access.ts';

export type Role = 'owner' | 'admin' | 'member' | 'guest';
export type ContentKind = 'project' | 'task' | 'note' | 'checklist';

export interface User {
  id: string;
  email: string;
  fullName: string;
  phone: string;
  avatarUrl: string;
  role: 'user' | 'superadmin';
  kelpoTester: boolean;
  passwordHash: string | null;
  emailVerified: boolean;
  emailChangedAt: string | null;
  locale: string;
  consent: { privacy: string; terms: string } | null;
  pinHash: string | null;
  lockedProjectIds: string[];
  listOrders: Record<string, { key: string; position: number }[]>;
  cardAppearances: CardAppearance[];
  lastSeenAt: string | null;
  purgeAfter: string | null;
  createdAt: string;
}

interface CardAppearance {
  workspaceId: string;
  effect: string;
  colorCount?: number;
  colors?: unknown[];
}

/** One device that someone signed in on. Its tokens are made from it, never stored. */
export interface SignIn {
  id: string;
  userId: string;
  turn: number;
  turnedAt: number;
  accessEndsAt: number;
  /** The first turn that came with a refresh token. None yet after a registration. */
  refreshSince: number | null;
  createdAt: string;
}

export interface Workspace {
  id: string;
  name: string;
  type: 'personal' | 'company';
  description: string;
  ownerId: string;
  createdAt: string;
  updatedAt: string;
  deletedAt: string | null;
  /** The member whom the owner has asked to take over, until then. */
  offer?: { toUserId: string; expiresAt: string } | null;
}

export interface Membership {
  id: string;
  workspaceId: string;
  userId: string;
  role: Role;
  createdAt: string;
}

export interface Team {
  id: string;
  workspaceId: string;
  name: string;
  description: string;
  color: string;
  members: { userId: string; role: 'lead' | 'member' }[];
  createdAt: string;
}

/** Asks whoever has an address to join a workspace, or to take part in one record. */
export interface Invitation {
  id: string;
  email: string;
  inviterId: string;
  about: { kind: 'workspace'; id: string; role: Role } | { kind: ContentKind; id: string; rights: Right[] };
  answer: 'accepted' | 'declined' | 'revoked' | null;
  expiresAt: string;
  createdAt: string;
}

/** Two friends, or a request that waits for the second one. */
export interface Friendship {
  id: string;
  userIds: [from: string, to: string];
  isAccepted: boolean;
  createdAt: string;
}

export interface Share {
  userId: string;
  rights: Right[];
  byUserId: string;
  at: string;
}

export interface TeamShare {
  teamId: string;
  rights: Right[];
  overrides: Record<string, Right[]>;
}

export interface ContentBase {
  id: string;
  revision: number;
  /** The last revision that each sign-in made: tells whether a change was made against an old copy. */
  revisionBy: Record<string, number>;
  createdAt: string;
  updatedAt: string;
  workspaceId: string;
  ownerId: string;
  archivedAt: string | null;
  deletedAt: string | null;
  shares: Share[];
  teamShares: TeamShare[];
  /** Assignees, for notes the people it is shared with: user ids, or addresses without an account. */
  people: string[];
}

/** The address under which anyone can read a record without signing in. */
export interface ShareLink {
  id: string;
  token: string;
  kind: ContentKind;
  resourceId: string;
  byUserId: string;
  viewCount: number;
  createdAt: string;
}

/** Its id is that of the person. */
export interface CalendarFeed {
  id: string;
  token: string;
  createdAt: string;
}

type ReviewState = 'pending' | 'changes_requested' | 'approved';

export interface Review {
  state: ReviewState | null;
  note: string | null;
  submissionNote: string | null;
  submittedAt: string | null;
  submittedBy: string | null;
  reviewedAt: string | null;
  reviewedBy: string | null;
  revisionCount: number;
  history: { action: string; userId: string; at: string; note?: string }[];
}

export interface Project extends ContentBase {
  kind: 'project';
  name: string;
  description: string;
  startDate: string | null;
  dueDate: string | null;
  requireTaskApproval: boolean;
  reviewReminderHours: number;
}

export interface Task extends ContentBase {
  kind: 'task';
  title: string;
  description: string;
  status: 'todo' | 'doing' | 'done';
  priority: string;
  startDate: string | null;
  dueDate: string | null;
  projectId: string;
  parentId: string | null;
  order: number | null;
  assignedBy: string | null;
  /** The task whose archiving took this one along. */
  archivedWith: string | null;
  review: Review;
  blockedAt: string | null;
  blockedBy: string | null;
  blockedNote: string | null;
  blockedExtraDays: number | null;
  overdueRemindedAt: string | null;
}

interface Linked extends ContentBase {
  projectId: string | null;
  taskId: string | null;
  linkOrder: number | null;
  /** When each person last changed the content. */
  contentChangedBy: Record<string, string>;
}

export interface Note extends Linked {
  kind: 'note';
  title: string;
  richContent: string;
  drawingData: unknown[];
  images: unknown[];
}

export interface Completion {
  done: boolean;
  at: string | null;
  by: string | null;
  revision: number;
}

export interface Item {
  id: string;
  text: string;
  color: string | null;
  images: unknown[];
  createdBy: string;
  priority: string | null;
  startDate: string | null;
  dueDate: string | null;
  assignees: { userId: string; actions: string[] }[];
  isArchived: boolean;
  review: Review;
  /** Keyed "all" in shared mode, by person in individual mode. */
  completions: Record<string, Completion>;
}

export interface Checklist extends Linked {
  kind: 'checklist';
  fileName: string;
  color: string;
  images: unknown[];
  items: Item[];
  completionMode: 'shared' | 'individual';
  completionRevision: number;
}

export type Content = Project | Task | Note | Checklist;
export type LinkedContent = Note | Checklist;

export type Action =
  | 'created'
  | 'updated'
  | 'archived'
  | 'unarchived'
  | 'trashed'
  | 'restored'
  | 'deleted'
  | 'shared'
  | 'unshared'
  | 'transferred'
  | 'moved';

export interface Change {
  field: string;
  before?: unknown;
  after?: unknown;
  at: string;
}

export interface Activity {
  id: string;
  action: Action;
  actorId: string;
  kind: ContentKind;
  resourceId: string;
  /** The name of the thing. */
  subject: string;
  changes: Change[];
  /** The tasks and the project that the thing lay in. */
  places: string[];
  createdAt: string;
  updatedAt: string;
}

/** When a person last opened the activity of something. */
export interface Look {
  id: string;
  at: string;
}

export interface Reminder {
  id: string;
  revision: number;
  revisionBy: Record<string, number>;
  createdAt: string;
  updatedAt: string;
  workspaceId: string;
  ownerId: string;
  title: string;
  description: string;
  source: { type: string; id: string; itemId?: string } | null;
  timing: {
    mode: 'absolute' | 'sourceRelative';
    absolute: string | null;
    offsetMinutes: number;
    timeZone: string;
  };
  recurrence: { frequency: Frequency; interval: number };
  alerts: { type: 'notification' | 'alarm'; offsetsMinutes: number[]; allowSnooze: boolean };
  audience: { type: 'self' | 'all' | 'selected'; userIds: string[]; membershipPolicy: 'fixed' | 'dynamic' };
  completionMode: 'individual' | 'shared';
  /** Those who receive it; with a dynamic audience as of its latest occurrence. */
  recipients: string[];
  /** Where the series begins: the chosen time, or what the date of its source makes of it. */
  startsAt: string | null;
  cancelledAt: string | null;
}

export type Frequency =
  'once' | 'daily' | 'weekly' | 'weekdays' | 'monthly' | 'yearly' | 'lastDay' | 'lastBusinessDay';

/** One time of a reminder. Stored are those up to now and the next one. */
export interface Occurrence {
  id: string;
  reminderId: string;
  at: string;
  /** It has fallen due, and its recipients were told. */
  isDue: boolean;
  recipients: Record<string, OccurrencePart>;
}

/** What one person did with an occurrence. */
export interface OccurrencePart {
  revision: number;
  completedAt: string | null;
  snoozedUntil: string | null;
}

export interface Notification {
  id: string;
  userId: string;
  type: string;
  title: string;
  body: string;
  resourceType: string | null;
  resourceId: string | null;
  data: Record<string, unknown>;
  context: { workspace?: object; project?: object; task?: object };
  createdAt: string;
  readAt: string | null;
}

export interface StoredFile {
  id: string;
  /** What it belongs to; the app calls this "taskId" whatever it is. */
  ownerKey: string;
  name: string;
  type: string;
  size: number;
  uploaderId: string;
  createdAt: string;
}

export interface Comment {
  id: string;
  resourceType: string;
  resourceId: string;
  authorId: string;
  text: string;
  imageUrl: string | null;
  fileId: string | null;
  fileUrl: string | null;
  fileName: string | null;
  fileType: string | null;
  fileSize: number | null;
  reactions: { emoji: string; userId: string }[];
  replyTo: object | null;
  isEdited: boolean;
  createdAt: string;
}

/** Messages between two people. */
export interface DirectConversation {
  id: string;
  userIds: string[];
  createdAt: string;
  updatedAt: string;
}

/** What a person last saw of a note or checklist, to tell what is new to them. */
export interface Sighting {
  id: string;
  at: string;
  /** The lines of a note, or the texts of a checklist's items by id. */
  lines: string[];
  items: Record<string, string>;
}

/** A mail that would have been sent. */
export interface Mail {
  id: string;
  to: string;
  subject: string;
  text: string;
  link: string | null;
  code: string | null;
  at: string;
}

/** What a mailed link or code stands for. */
export interface Ticket {
  id: string;
  purpose: 'verify' | 'reset' | 'email' | 'reauth';
  userId: string;
  email: string;
  secret: string;
  endsAt: number;
  triesLeft: number;
}

/** What somebody asked of the people behind the app, and what was answered. */
export interface SupportRequest {
  id: string;
  number: string;
  userId: string;
  subject: string;
  description: string;
  workspaceId: string | null;
  status: SupportStatus;
  deviceInfo: unknown;
  /** Without an author it is a reply of the staff. */
  messages: { id: string; authorId: string | null; body: string; createdAt: string }[];
  createdAt: string;
}

export type SupportStatus =
  'new' | 'in_review' | 'waiting_user' | 'in_progress' | 'resolved' | 'closed' | 'rejected' | 'duplicate';

/** Wrong tries in a row, counted past the refusals that they caused. */
export interface Tries {
  id: string;
  count: number;
  blockedUntil: number;
}

export interface Settings {
  id: 'settings';
  signingKey: string;
  legal: { privacy: string; terms: string };
  demoPassword: string | null;
}
