import type { WorkspaceFilter } from '@/data/api';
import { filterIdentity } from '@/data/workspaces/filters';

/** The workspaces that one can go to: the personal one first. */
export const workspaceEntries = (filters: readonly WorkspaceFilter[]): WorkspaceFilter[] => [
  ...filters.filter(({ type }) => type === 'personal').slice(0, 1),
  ...filters.filter(({ type }) => type === 'company'),
];

/** The workspace that the bar's button opens. */
export const currentEntry = (
  entries: readonly WorkspaceFilter[],
  selected: WorkspaceFilter,
): WorkspaceFilter | undefined =>
  selected.type === 'all' ? (entries.find(({ type }) => type === 'company') ?? entries[0]) : selected;

export const countOf = (entry: WorkspaceFilter, counts: Readonly<Record<string, number>>) =>
  counts[filterIdentity(entry)] ?? (entry.type === 'personal' ? counts.personal : undefined);
