import type { Right } from '../../access.ts';

export type ContentKind = 'project' | 'task' | 'note' | 'checklist';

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
  /** The last revision that each sign-in made, or each window of it. Shows what was changed on an old copy. */
  revisionBy: Record<string, number>;
  createdAt: string;
  updatedAt: string;
  workspaceId: string;
  ownerId: string;
  archivedAt: string | null;
  deletedAt: string | null;
  shares: Share[];
  teamShares: TeamShare[];
  /** Who is assigned, or whom a note is shared with: user ids, or e-mail addresses that have no account. */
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
  /** The task above with which this one was archived. */
  archivedWith: string | null;
  review: Review;
  blockedAt: string | null;
  blockedBy: string | null;
  blockedNote: string | null;
  blockedExtraDays: number | null;
  overdueRemindedAt: string | null;
}

export interface Linked extends ContentBase {
  projectId: string | null;
  taskId: string | null;
  linkOrder: number | null;
  /** The rights that the person who moved the record here had on it before. */
  movedWith?: Right[];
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

export interface StoredFile {
  id: string;
  /** What the file belongs to, see `ownerRecord`. The app calls this "taskId", for a note's files too. */
  ownerKey: string;
  name: string;
  type: string;
  size: number;
  uploaderId: string;
  createdAt: string;
}

/** What a person last saw of a note or checklist, to find what is new to them. */
export interface LastSeen {
  id: string;
  at: string;
  /** `lines` is for notes, `items` for checklists: the text of each item by its id. */
  lines: string[];
  items: Record<string, string>;
}
