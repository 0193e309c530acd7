import { referenceId } from '../identity';
import type { Checklist, Note } from '../records';

/** A note or checklist as a project card shows it. */
export type LinkedPreview = {
  id: string;
  type: 'note' | 'checklist';
  title: string;
  total: number;
  done: number;
};

type CountedChecklist = Checklist & { done?: number };

/** Reads a number or a numeric string. Null counts as 0; anything else leads to the fallback. */
function countOr(value: unknown, fallback: () => number): number {
  const count = value === undefined ? Number.NaN : Number(value);
  return Number.isFinite(count) ? count : fallback();
}

const notePreview = (note: Note): LinkedPreview => ({
  id: String(note._id),
  type: 'note',
  title: note.title || '',
  total: 0,
  done: 0,
});

function checklistPreview(checklist: CountedChecklist): LinkedPreview {
  const items = checklist.items ?? [];
  const countDone = () =>
    typeof checklist.done === 'number' ? checklist.done : items.filter((item) => item.done).length;
  return {
    id: String(checklist._id),
    type: 'checklist',
    title: checklist.fileName || '',
    total: countOr(checklist.total, () => items.length),
    done: countOr(checklist.completedCount, countDone),
  };
}

const changedAt = (record: { updatedAt?: string }) => (record.updatedAt && Date.parse(record.updatedAt)) || 0;

/** The notes and checklists of each project, mixed, newest change first. */
export function linkedPreviewsByProject(
  notes: readonly Note[] | null | undefined,
  checklists: readonly CountedChecklist[] | null | undefined,
): Map<string, LinkedPreview[]> {
  const linked = [
    ...(notes ?? []).map((record) => ({ record, preview: notePreview(record) })),
    ...(checklists ?? []).map((record) => ({ record, preview: checklistPreview(record) })),
  ].sort((a, b) => changedAt(b.record) - changedAt(a.record));

  const byProject = new Map<string, LinkedPreview[]>();
  for (const { record, preview } of linked) {
    const projectId = referenceId(record.projectId);
    if (projectId) byProject.set(projectId, [...(byProject.get(projectId) ?? []), preview]);
  }
  return byProject;
}
