import type { ProjectReview, ReviewEntry } from '@/data/api';
import type { Person, TaskPriority } from '@/data/records';

export const TABS = ['pending', 'changes', 'blocked', 'overdue'] as const;
export type Tab = (typeof TABS)[number];

export type Filters = { person: string | null; priority: TaskPriority | null };

/** Identifies one submission: work that was sent back and submitted again gets another key. */
export const submissionKey = (entry: ReviewEntry): string => `${entryKey(entry)}@${entry.submittedAt}`;

/**
 * The seen entries that may be approved: those still pending as they were, and those whose approval got no
 * answer. The latter are missing from `pending` if the server did approve them.
 */
export function approvable(
  seen: readonly ReviewEntry[],
  pending: readonly ReviewEntry[],
  unanswered: ReadonlySet<string>,
): ReviewEntry[] {
  const waiting = new Set(pending.map(submissionKey));
  return seen.filter((entry) => [waiting, unanswered].some((keys) => keys.has(submissionKey(entry))));
}

type MaybePerson = Person | null | undefined;

/** Identifies an entry in all lists: a task and a checklist item may have the same id. */
export const entryKey = ({ kind, _id }: ReviewEntry): string => `${kind ?? 'task'}:${_id}`;

export const personName = (person: MaybePerson): string => person?.name || person?.email || '';

/** Identifies a person, by e-mail address if the answer has no user id. */
export const personKey = (person: MaybePerson): string =>
  String(person?.userId || person?.email || '').toLowerCase();

export function entriesOf(review: ProjectReview | null, tab: Tab): readonly ReviewEntry[] {
  const lists = {
    pending: review?.pending,
    changes: review?.changesRequested,
    blocked: review?.blocked,
    overdue: review?.health?.overdue,
  };
  return lists[tab] ?? [];
}

export const countOf = (review: ProjectReview | null, tab: Tab): number =>
  review?.counts?.[tab === 'changes' ? 'changesRequested' : tab] ?? 0;

export const isFiltered = ({ person, priority }: Filters): boolean => person !== null || priority !== null;

export function matchesFilters(entry: ReviewEntry, { person, priority }: Filters): boolean {
  if (priority && (entry.priority || 'medium') !== priority) return false;
  const people = [...(entry.assignees ?? []), entry.submittedBy, entry.forPerson];
  return person === null || people.some((one) => !!one && personKey(one) === person);
}
