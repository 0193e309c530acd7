/** The records that the server sends. Unknown keys are kept: a newer server may send more. */

export type Id = string;
/**
 * An alias like `Id`, so the compiler accepts any string here and does not notice when an id and a
 * time are swapped.
 */
export type IsoTime = string;

/**
 * Only `_id` is sure to be there. Code that shows a person needs a fallback for a missing name or
 * email.
 */
export type Person = {
  _id: Id;
  id?: Id;
  userId?: Id;
  fullName?: string;
  name?: string;
  email?: string;
  avatarUrl?: string;
};

/** A reference is an id or the record it points to. */
export type Reference = Id | { _id?: Id; id?: Id } | null;

/**
 * A closed list: a new action has to be added here before typed code can compare with it, even if
 * a server already sends it.
 */
export type ResourceAction =
  | 'view'
  | 'edit'
  | 'delete'
  | 'share'
  | 'assign'
  | 'manage_permissions'
  | 'checklist.complete'
  | 'resource.transfer'
  | 'task.create';

export type ResourceType = 'project' | 'task' | 'note' | 'checklist';

/**
 * Shared by projects, tasks, notes and checklists. Besides `_id`, all keys are optional, so a
 * reader must cope with each being absent. The `Reference` keys may hold an id, a record or null;
 * reduce them to an id before comparing, as `projectIdOf` does with `referenceId`.
 */
export type CommonKeys = {
  _id: Id;
  id?: Id;
  __v?: number;
  createdAt?: IsoTime;
  updatedAt?: IsoTime;
  workspaceId?: Reference;
  workspaceName?: string;
  workspaceType?: 'personal' | 'company';
  ownerUserId?: Reference;
  ownerEmail?: string;
  ownerName?: string;
  createdByUserId?: Reference;
  createdByEmail?: string;
  createdByName?: string;
  createdBy?: { fullName?: string; email?: string };
  isOwnedByMe?: boolean;
  isAssignedToMe?: boolean;
  accessSource?: string;
  /**
   * Missing and empty are different values: `undefined` says nothing about permissions, while `[]`
   * lists none.
   */
  effectivePermissions?: ResourceAction[];
  accessUsers?: Person[];
  isArchived?: boolean;
  archivedAt?: IsoTime | null;
  isDeleted?: boolean;
  deletedAt?: IsoTime | null;
  /** Set by the app on a record whose last change waits to be sent. */
  syncStatus?: string;
};

export type LinkedNote = {
  _id: Id;
  title?: string;
  linkOrder?: number | null;
  createdAt?: IsoTime;
  updatedAt?: IsoTime;
  hasUnseenChanges?: boolean;
  status?: string;
  isDeleted?: boolean;
};

/**
 * Has `fileName` in place of `title`, as `Checklist` itself does, so code that labels both kinds
 * of link must choose the key by kind.
 */
export type LinkedChecklist = Omit<LinkedNote, 'title'> & {
  fileName?: string;
  done?: number;
  total?: number;
};

export type Project = CommonKeys & {
  name: string;
  description?: string;
  status?: 'active' | 'archived';
  startDate?: IsoTime | null;
  dueDate?: IsoTime | null;
  /**
   * Entries may be records or bare strings, even mixed in one list. Check the type of an entry
   * before reading a key from it.
   */
  assignees?: (Person | string)[];
  requireTaskApproval?: boolean;
  reviewReminderHours?: number;
  canReviewTasks?: boolean;
  pendingReviewCount?: number;
  limitedContext?: boolean;
  linkedNotes?: LinkedNote[];
  linkedChecklists?: LinkedChecklist[];
};

export type TaskStatus = 'todo' | 'doing' | 'done';
export type TaskPriority = 'urgent' | 'high' | 'medium' | 'low' | 'onhold';
export type TaskReviewState = 'pending' | 'changes_requested' | 'approved';

/**
 * Actions are not states: `submitted` and `reopened` have no state of that name, and the state
 * `pending` has no action. One can't be assigned to the other without a mapping.
 */
export type ReviewHistoryEntry = {
  action: 'submitted' | 'approved' | 'changes_requested' | 'reopened';
  actorName?: string;
  actorEmail?: string;
  at: IsoTime;
  note?: string;
};

/**
 * Used by tasks and by checklist items. Most keys may be absent or null, so test with `== null` or
 * for a truthy value, not against `undefined` alone.
 */
export type ReviewKeys = {
  reviewState?: TaskReviewState | null;
  reviewNote?: string | null;
  reviewSubmissionNote?: string | null;
  reviewSubmittedAt?: IsoTime | null;
  reviewSubmittedByUserId?: Id | null;
  reviewSubmittedByEmail?: string | null;
  reviewedAt?: IsoTime | null;
  reviewedByUserId?: Id | null;
  reviewedByEmail?: string | null;
  revisionCount?: number;
  reviewHistory?: ReviewHistoryEntry[];
};

export type Task = CommonKeys &
  ReviewKeys & {
    title: string;
    description?: string;
    status?: TaskStatus;
    priority?: TaskPriority;
    startDate?: IsoTime | null;
    dueDate?: IsoTime | null;
    projectId?: Reference;
    projectName?: string;
    parentId?: Reference;
    /**
     * May be null or absent. In a subtraction null counts as 0 but `undefined` gives NaN, so a
     * sort needs a default for both.
     */
    order?: number | null;
    assignees?: (Person | string)[];
    assignedByName?: string;
    blockedAt?: IsoTime | null;
    blockedNote?: string | null;
    blockedExtraDays?: number | null;
    overdueRemindedAt?: IsoTime | null;
    linkedNotes?: LinkedNote[];
    linkedChecklists?: LinkedChecklist[];
  };

export type NoteStroke = {
  color: string;
  width: number;
  points: { x: number; y: number }[];
  anchor?: unknown;
};

/** HTML as the note editor writes it. An empty note is `<p></p>`, and a paragraph follows each picture. */
export type NoteRichContent = string;

/**
 * The drawing and the images are readonly arrays: make a new array to change them. The images are
 * `unknown` and must be narrowed before use.
 */
export type Note = CommonKeys & {
  title: string;
  richContent?: NoteRichContent;
  drawingData?: readonly NoteStroke[];
  images?: readonly unknown[];
  sharedWith?: Id[];
  status?: 'active' | 'archived';
  projectId?: Reference;
  projectName?: string;
  taskId?: Reference;
  taskTitle?: string;
  linkOrder?: number | null;
  hasUnseenChanges?: boolean;
};

/**
 * No key is required, so even `{}` fits. Don't count on `userId` to tell two completers apart.
 */
export type Completer = { userId?: Id; name?: string; email?: string; avatarUrl?: string };

export type ChecklistItem = ReviewKeys & {
  _id: Id;
  text: string;
  done?: boolean;
  color?: string;
  images?: unknown[];
  createdByEmail?: string;
  createdByName?: string;
  completedByUserId?: Id;
  completedByName?: string;
  completedByEmail?: string;
  completedByAvatarUrl?: string;
  completedAt?: IsoTime | null;
  itemRevision?: number;
  completers?: Completer[];
  /**
   * Takes its values from `TaskPriority` without `onhold`, so a task's priority can't be copied to
   * an item unchecked. A value added to `TaskPriority` becomes valid here too.
   */
  priority?: Exclude<TaskPriority, 'onhold'> | null;
  startDate?: IsoTime | null;
  dueDate?: IsoTime | null;
  assignees?: (Person & { actions?: ('complete' | 'edit' | 'comment')[] })[];
  isArchived?: boolean;
};

export type CompletionMode = 'shared' | 'individual';

export type Checklist = CommonKeys & {
  fileName: string;
  color?: string;
  items?: ChecklistItem[];
  images?: unknown[];
  /**
   * Plain ids here, unlike the assignees of a project, a task or a checklist item.
   */
  assignees?: Id[];
  completionMode?: CompletionMode;
  completionRevision?: number;
  /** A completed checklist is an archived one. */
  status?: 'active' | 'completed';
  projectId?: Reference;
  projectName?: string;
  taskId?: Reference;
  taskTitle?: string;
  linkOrder?: number | null;
  hasUnseenChanges?: boolean;
  /**
   * Nothing in the type ties the two counts to `items`, which may be absent while they are
   * present. After changing items locally, the counts have to be adjusted separately.
   */
  total?: number;
  completedCount?: number;
};

/**
 * Names its item by `itemId`, where `ChecklistItem` has `_id`, and requires `done`, which is
 * optional there. Spreading an entry over an item would therefore add a stray key.
 */
export type ChecklistProgressEntry = {
  itemId: Id;
  done: boolean;
  completedByUserId?: Id;
  completedByName?: string;
  completedByEmail?: string;
  completedByAvatarUrl?: string;
  completedAt?: IsoTime | null;
  itemRevision?: number;
  completers?: Completer[];
  reviewState?: TaskReviewState | null;
  reviewNote?: string | null;
};

export type ChecklistProgress = {
  mode: CompletionMode;
  revision: number;
  items: ChecklistProgressEntry[];
  team?: (Completer & { itemIds: Id[]; completedAt?: IsoTime })[];
};

export type WorkspaceRole = 'owner' | 'admin' | 'member' | 'guest';

export type Workspace = {
  _id: Id;
  id?: Id;
  name: string;
  type: 'personal' | 'company';
  description?: string;
  /**
   * `role` is a closed list but `status` is any string, so the compiler won't catch a misspelt
   * status. The whole membership may be missing.
   */
  membership?: { role: WorkspaceRole; status: string };
};

/** The signed-in user, stored whole as the server sent it. */
export type AuthUser = Partial<Person> & {
  phone?: string;
  role?: string;
  kelpoTester?: boolean;
  hasPassword?: boolean;
  emailVerified?: boolean;
  /**
   * Null and absent both mean that there is no new address to show.
   */
  pendingEmailChange?: { newEmail: string } | null;
  locale?: string;
  createdAt?: IsoTime;
};
