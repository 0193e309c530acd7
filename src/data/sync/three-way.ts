import { CONTENT_FIELDS } from '../content-fields';
import { isSameContent } from '../is-same';
import { type Fields, METADATA_KEYS, type OfflineOperation, type SavedItem } from '../offline';
import { mergeItems } from './merge-items';

type Items = SavedItem[];

export type ThreeWayAnalysis = { fieldConflicts: string[]; safeMerge: Fields | null };

/** Compared in every change, beside the fields that it sets. */
const COMPARED: Record<OfflineOperation['resource_type'], string[]> = {
  project: ['name', 'description', 'status', 'isArchived'],
  task: ['title', 'description', 'status', 'priority', 'startDate', 'dueDate', 'parentId'],
  note: [...CONTENT_FIELDS.note, 'status'],
  checklist: [...CONTENT_FIELDS.checklist, 'status', 'completionRevision'],
  'checklist-progress': ['done', 'revision', 'itemRevision', 'completionMode'],
};

const differs = (one: unknown, other: unknown) => !isSameContent(one, other);

/** "Done" also approves a task, though others have sent it back since. */
const isApprovedUnseen = (base: Fields, local: Fields, server: Fields) =>
  local.status === 'done' && Number(server.revisionCount ?? 0) > Number(base.revisionCount ?? 0);

/** Finds the fields that both sides changed differently. Without any, `safeMerge` joins the two sides. */
export function analyzeThreeWay(
  resourceType: OfflineOperation['resource_type'],
  base: Fields | null | undefined,
  local: Fields | null | undefined,
  server: Fields | null | undefined,
): ThreeWayAnalysis {
  if (!base || !local || !server) return { fieldConflicts: [], safeMerge: null };
  const id = local.id ?? local._id;
  const merged: Fields = id === undefined ? {} : { id };
  const fieldConflicts: string[] = [];
  const sent = Object.keys(local).filter((name) => !METADATA_KEYS.includes(name));
  for (const name of new Set([...(COMPARED[resourceType] ?? []), ...sent])) {
    if (name === 'items' && [base, local, server].every(({ items }) => Array.isArray(items))) {
      const items = mergeItems(...([base, local, server].map((side) => side.items) as [Items, Items, Items]));
      if (items) merged.items = items;
      else fieldConflicts.push(name);
      continue;
    }
    // A change has only the fields that it sets.
    const isChangedHere = name in local && differs(local[name], base[name]);
    const isChangedThere =
      differs(server[name], base[name]) || (name === 'status' && isApprovedUnseen(base, local, server));
    if (isChangedHere && isChangedThere && differs(local[name], server[name])) fieldConflicts.push(name);
    const value = isChangedHere ? local[name] : server[name];
    if (value !== undefined) merged[name] = value;
  }
  return { fieldConflicts, safeMerge: fieldConflicts.length === 0 ? merged : null };
}
