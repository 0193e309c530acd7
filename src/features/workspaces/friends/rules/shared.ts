import type { Id } from '@/data/records';

const KINDS = [
  { key: 'projects', title: 'Projeler', untitled: '—' },
  { key: 'tasks', title: 'Görevler', untitled: '—' },
  { key: 'notes', title: 'Notlar', untitled: 'Başlıksız not' },
  { key: 'checklists', title: "Checklist'ler", untitled: 'Başlıksız checklist' },
] as const;

export type SharedKind = (typeof KINDS)[number]['key'];

export type SharedRecord = {
  _id: Id;
  name?: string;
  title?: string;
  fileName?: string;
  workspaceName?: string;
  projectName?: string;
  projectId?: Id;
};

/** What two friends have in common, by kind. Hidden records and empty kinds are left out. */
export const sharedGroups = (
  shared: Partial<Record<SharedKind, SharedRecord[]>>,
  isHidden: (kind: SharedKind, record: SharedRecord) => boolean,
) =>
  KINDS.map(({ key, title, untitled }) => ({
    key,
    title,
    rows: (shared[key] ?? [])
      .filter((record) => !isHidden(key, record))
      .map((record) => ({
        record,
        label: record.name || record.title || record.fileName || untitled,
        detail: record.workspaceName || record.projectName || '',
      })),
  })).filter(({ rows }) => rows.length > 0);

/** The route that opens a shared record. Null for a task whose project isn't known. */
export function sharedRoute(kind: SharedKind, { _id, projectId }: SharedRecord) {
  if (kind === 'projects') return { pathname: '/tasks/[id]', params: { id: _id } } as const;
  if (kind === 'notes') return { pathname: '/blank-note', params: { id: _id } } as const;
  if (kind === 'checklists') return { pathname: '/checklist', params: { id: _id } } as const;
  return projectId ? ({ pathname: '/tasks/[id]', params: { id: projectId, focus: _id } } as const) : null;
}
