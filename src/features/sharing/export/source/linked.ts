import { api } from '@/data/api';
import { mapLimited } from '@/data/concurrency/map-limited';
import type { Id, LinkedChecklist, LinkedNote } from '@/data/records';
import { identityOf, isListed, parentOf } from '../payload/tasks';
import { named } from './answer';
import { checklistItems } from './checklist-items';
import type { LinkedShareEntry, SourceChecklist, SourceNote, SourceProject, SourceTask } from './types';

const MOST_LINKS = 30;

type Reference = (LinkedNote & LinkedChecklist) & { type: 'note' | 'checklist' };
type Owner = { linkedNotes?: LinkedNote[]; linkedChecklists?: LinkedChecklist[] };

const timeOf = ({ createdAt }: Reference) => new Date(createdAt || 0).getTime();

/** The links of a task or project by `linkOrder`; links without one come last, oldest first. */
export function linkedEntries({ linkedChecklists, linkedNotes }: Owner): Reference[] {
  const references = [
    ...(linkedChecklists ?? []).map((row) => ({ ...row, type: 'checklist' }) as Reference),
    ...(linkedNotes ?? []).map((row) => ({ ...row, type: 'note' }) as Reference),
  ];
  const orderOf = (row: Reference) => row.linkOrder ?? Number.POSITIVE_INFINITY;
  return references.sort((a, b) => {
    if (orderOf(a) !== orderOf(b)) return orderOf(a) - orderOf(b);
    return timeOf(a) - timeOf(b) || 0;
  });
}

/** Null for a record that can't be read: the export leaves it out. */
async function loadEntry(reference: Reference): Promise<LinkedShareEntry | null> {
  const id = identityOf(reference);
  const { type } = reference;
  try {
    if (type === 'note') {
      const answer = await api.getNote(id, { optional: true });
      if (!answer) return null;
      const note = named<SourceNote>(answer, 'note');
      return { type, title: note.title || reference.title || '', richContent: note.richContent || '' };
    }
    const answer = await api.getChecklistDetail(id, { fresh: true });
    if (!answer) return null;
    const title = named<SourceChecklist>(answer, 'checklist').fileName || reference.fileName || '';
    return { type, title, items: checklistItems(answer) };
  } catch {
    return null;
  }
}

const isEntry = (entry: LinkedShareEntry | null): entry is LinkedShareEntry => entry !== null;

export const loadTaskLinkedContent = async (task: Owner): Promise<LinkedShareEntry[]> =>
  (await mapLimited(linkedEntries(task), loadEntry)).filter(isEntry);

/** The first links of a project: its own, then those of its top-level tasks. */
export async function loadProjectLinkedContent(project: SourceProject, tasks: readonly SourceTask[]) {
  const owners: [key: Id | null, owner: Owner][] = [
    [null, project],
    ...tasks
      .filter((task) => !parentOf(task) && isListed(task))
      .map((task): [Id, Owner] => [identityOf(task), task]),
  ];
  const links = owners.flatMap(([key, owner]) =>
    linkedEntries(owner).map((reference) => ({ key, reference })),
  );
  const kept = links.slice(0, MOST_LINKS);
  const entries = await mapLimited(kept, ({ reference }) => loadEntry(reference));

  const projectLinked: LinkedShareEntry[] = [];
  const taskLinked: Record<Id, LinkedShareEntry[]> = {};
  for (const [i, entry] of entries.entries()) {
    const key = kept[i]?.key;
    if (!entry) continue;
    if (!key) projectLinked.push(entry);
    else taskLinked[key] = [...(taskLinked[key] ?? []), entry];
  }
  return { projectLinked, taskLinked };
}
