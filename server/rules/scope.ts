import type { Call } from '../calls.ts';
import type { Content, ContentKind } from '../store/types.ts';

export type State = 'active' | 'archive' | 'trash';

export const stateOf = (record: Content): State =>
  record.deletedAt ? 'trash' : record.archivedAt ? 'archive' : 'active';

/** The workspace that a read is limited to; null for everything that the caller may see. */
export function scopeOf(call: Call): string | null {
  const { workspaceId, access } = call.query;
  if (workspaceId) return workspaceId;
  return access === 'personal' ? call.viewer.personalWorkspace().id : null;
}

/** What the caller may see of one kind, the latest change first. */
export function recordsIn<K extends ContentKind>(
  call: Call,
  kind: K,
  state?: State,
): Extract<Content, { kind: K }>[] {
  const { data } = call.env;
  const table = { project: data.projects, task: data.tasks, note: data.notes, checklist: data.checklists }[
    kind
  ];
  const workspaceId = scopeOf(call);
  const rows: Iterable<Content> = workspaceId ? table.by('workspace', workspaceId) : table.all();
  const seen: Content[] = [];
  for (const row of rows) {
    if ((!state || stateOf(row) === state) && call.viewer.can(row, 'view')) seen.push(row);
  }
  return seen.sort(latestFirst) as Extract<Content, { kind: K }>[];
}

export const latestFirst = (a: { updatedAt: string }, b: { updatedAt: string }) =>
  a.updatedAt < b.updatedAt ? 1 : a.updatedAt > b.updatedAt ? -1 : 0;
