import { referenceId } from '@/data/identity';
import type { Checklist, Id, LinkedChecklist, LinkedNote, Note } from '@/data/records';
import type { HomeContent } from '../content/home-content';

type AnyNote = LinkedNote | Note;
type AnyChecklist = LinkedChecklist | Checklist;
export type LinkedItem = AnyNote | AnyChecklist;
export type TaskLinkSet = { notes: AnyNote[]; checklists: AnyChecklist[] };

/** The notes and checklists of each task that has any. Records with a `taskId` replace copies in the task. */
export function linksByTask({
  tasks,
  notes,
  checklists,
}: Pick<HomeContent, 'tasks' | 'notes' | 'checklists'>): ReadonlyMap<Id, TaskLinkSet> {
  const links = new Map<Id, { notes: Map<Id, AnyNote>; checklists: Map<Id, AnyChecklist> }>();
  const linksOf = (taskId: Id) => {
    const entry = links.get(taskId) ?? { notes: new Map(), checklists: new Map() };
    links.set(taskId, entry);
    return entry;
  };
  const addNote = (taskId: Id, note: AnyNote) => taskId && linksOf(taskId).notes.set(referenceId(note), note);
  const addChecklist = (taskId: Id, checklist: AnyChecklist) =>
    taskId && linksOf(taskId).checklists.set(referenceId(checklist), checklist);
  for (const task of tasks) {
    for (const note of task.linkedNotes ?? []) addNote(referenceId(task), note);
    for (const checklist of task.linkedChecklists ?? []) addChecklist(referenceId(task), checklist);
  }
  for (const note of notes) addNote(referenceId(note.taskId), note);
  for (const checklist of checklists) addChecklist(referenceId(checklist.taskId), checklist);
  return new Map(
    [...links].map(([id, entry]) => [
      id,
      { notes: [...entry.notes.values()], checklists: [...entry.checklists.values()] },
    ]),
  );
}

type Countable = { items?: unknown; total?: unknown; completedCount?: unknown; done?: unknown };

const numberIn = (value: unknown): number | null =>
  value != null && Number.isFinite(Number(value)) ? Number(value) : null;

/** How many items a checklist has, and how many are done. Some answers have only these numbers, not the items. */
export function checklistProgress(checklist: Countable) {
  const items: { done?: boolean }[] = Array.isArray(checklist.items) ? checklist.items : [];
  const total = numberIn(checklist.total) ?? items.length;
  const counted = typeof checklist.done === 'number' ? checklist.done : null;
  const done =
    numberIn(checklist.completedCount) ?? counted ?? items.filter((item) => Boolean(item.done)).length;
  return { done, total, unfinished: total > 0 && done < total };
}
