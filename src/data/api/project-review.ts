/*
 * Reads one project's review and acts on it. `getProjectReview` fetches everything in a single
 * GET: the lists of entries, the figures for each member, the health and the counts. A PATCH to
 * the same address saves the review settings, and a POST below it sends reminders about overdue
 * tasks. Neither write returns a `ProjectReview`, so whoever shows one must read it again to see
 * the effect.
 */
import type { Id, IsoTime, Person, Project, TaskPriority, TaskStatus } from '../records';
import { get, ONLINE_ONLY, path, send, UNMERGED } from './call';

/** A task or checklist item in one of the lists of `ProjectReview`. */
export type ReviewEntry = {
  _id: Id;
  /**
   * There is no other value, so an entry without `kind` is a task. The type doesn't tie it to
   * `checklistId` and `itemId`, so check those before use.
   */
  kind?: 'checklistItem';
  checklistId?: Id;
  itemId?: Id;
  title: string;
  path?: string;
  priority?: TaskPriority | null;
  assignees?: Person[];
  submittedBy?: Person | null;
  forPerson?: Person | null;
  submittedAt?: IsoTime | null;
  submissionNote?: string | null;
  reviewedAt?: IsoTime | null;
  reviewNote?: string | null;
  reviewedBy?: Person | null;
  revisionCount?: number;
  startDate?: IsoTime | null;
  dueDate?: IsoTime | null;
  status?: TaskStatus;
  blockedBy?: Person | null;
  blockedAt?: IsoTime | null;
  blockedNote?: string | null;
  blockedExtraDays?: number | null;
  overdueRemindedAt?: IsoTime | null;
};

export type ProjectReviewMember = {
  person: Person & { lastSeenAt?: IsoTime | null };
  open: number;
  overdue: number;
  pending: number;
  changesRequested: number;
  completedThisWeek: number;
  lastActivityAt?: IsoTime | null;
  /**
   * May be null, unlike the counts above. Test for null and not for falsiness, since a rate of 0
   * is a number like any other.
   */
  firstTryRate: number | null;
};

export type ProjectHealth = {
  overdue: ReviewEntry[];
  upcoming: ReviewEntry[];
  total: number;
  done: number;
  progress: number;
  risk: 'low' | 'medium' | 'high';
};

export type ProjectReview = {
  /**
   * `Partial` makes even `_id` and `name` optional, so this can't be passed on as a full
   * `Project`.
   */
  project: Partial<Project> & {
    canDelete?: boolean;
    creatorName?: string;
    creatorEmail?: string;
    summary?: {
      totalTasks: number;
      mainTasks: number;
      subtasks: number;
      completed: number;
      firstStart?: IsoTime | null;
      lastDue?: IsoTime | null;
    };
  };
  members: ProjectReviewMember[];
  pending: ReviewEntry[];
  changesRequested: ReviewEntry[];
  blocked: ReviewEntry[];
  health: ProjectHealth;
  /**
   * The lists for `overdue` and `upcoming` are inside `health`, those for the other three beside
   * this field.
   */
  counts: { pending: number; changesRequested: number; blocked: number; overdue: number; upcoming: number };
};

export const getProjectReview = (projectId: Id) =>
  get<ProjectReview>(path`/api/projects/${projectId}/review`, UNMERGED);

export const updateProjectReviewSettings = (
  projectId: Id,
  settings: { requireTaskApproval?: boolean; reviewReminderHours?: number },
) => send<Project>('PATCH', path`/api/projects/${projectId}/review`, settings, ONLINE_ONLY);

/**
 * `remindOverdueTasks` tests `taskIds` for truthiness: an empty array is still sent as `{ taskIds:
 * [] }`, and only null or undefined gives the empty body that means everybody.
 */
export type OverdueRemindResult = { reminded: number; cooldown: number; unassigned: number };

/** Without `taskIds`, everybody with an overdue task is reminded. */
export const remindOverdueTasks = (projectId: Id, taskIds?: Id[] | null) =>
  send<OverdueRemindResult>(
    'POST',
    path`/api/projects/${projectId}/review/remind`,
    taskIds ? { taskIds } : {},
    ONLINE_ONLY,
  );
