import { idOf } from '../../database';
import type { Id } from '../../records';
import type { Fields } from '../ledger/operation';
import { applyChange, arraysFor, type RecordChange } from './apply-change';
import { applyFields } from './checklist-items';
import { withLinkedItem } from './linked-items';
import type { DoneChange } from './reads-in-flight';

type Query = Record<string, string | undefined>;

export function partsOf(path: string): { address: string; query: Query } {
  const [address = '', search = ''] = path.split('?');
  const pairs = search.split('&').map((pair) => pair.split('=').map(decodeURIComponent));
  return { address, query: Object.fromEntries(pairs) };
}

const CONTENT =
  /^\/api\/(projects|tasks|notes|checklists|me\/(app-data|storage|assignments|checklist-items))(?![\w-])/;
export const isContentRead = (path: string): boolean => CONTENT.test(path);

/** Whether the answer is a list, in which a record that was just created here could appear twice. */
export function isListRead(path: string): boolean {
  const { address, query } = partsOf(path);
  return isContentRead(path) && !query.id && /^\/api\/(me\/[\w-]+|\w+)$/.test(address);
}

const TYPES = { '/api/projects': 'project', '/api/notes': 'note', '/api/checklists': 'checklist' } as const;
type ListedType = (typeof TYPES)[keyof typeof TYPES];

const scopeKeyOf = ({ workspaceId, access }: Query): string =>
  workspaceId ? `workspace:${workspaceId}` : `access:${access || 'all'}`;

/** Updates a server's answer with changes that the server didn't know yet. */
export function applyToAnswer(path: string, answer: unknown, changes: RecordChange[]): unknown {
  if (changes.length === 0 || typeof answer !== 'object' || answer === null) return answer;
  const { address, query } = partsOf(path);
  const scopeKey = scopeKeyOf(query);
  const apply = <T extends object>(copy: T): T =>
    changes.reduce((data, change) => applyChange(data, change, scopeKey), copy);

  if (address === '/api/me/app-data') {
    const { data } = answer as { data?: object };
    return data ? { ...answer, data: apply(data) } : apply(answer);
  }
  if (address === '/api/tasks' && query.projectId && Array.isArray(answer)) {
    return apply({ tasksByProject: { [query.projectId]: answer } }).tasksByProject[query.projectId];
  }
  const type = TYPES[address as keyof typeof TYPES];
  if (type && Array.isArray(answer)) return applyToList(type, query, answer, apply);
  // Such as one project.
  const record = Array.isArray(answer) ? answer : changes.reduce(withLinkedItem, answer as Fields);
  return withFields(record, fieldsById(changes));
}

/** Leaves out changes of records that others have changed since: their newer copies in the answer have both. */
export function withoutOutdated(changes: DoneChange[], answer: unknown): RecordChange[] {
  if (changes.length === 0 || typeof answer !== 'object' || answer === null) return changes;
  const { data = answer as Fields } = answer as { data?: Fields };
  const records = [data, ...listed(data), ...listed(data.tasksByProject ?? {})];
  return changes.filter(
    ({ resourceId, revision }) =>
      revision === undefined ||
      !records.some((record) => idOf(record) === resourceId && Number(record.__v) > Number(revision)),
  );
}

const listed = (lists: object): Fields[] =>
  Object.values(lists)
    .flat()
    .filter((entry) => typeof entry === 'object' && entry !== null);

function applyToList(
  type: ListedType,
  query: Query,
  records: unknown[],
  apply: (lists: Record<string, unknown[]>) => Record<string, unknown[]>,
): unknown[] {
  const [active, archived, trash] = arraysFor(type);
  const isArchive = query.archive === 'true' || query.scope === 'archive';
  const name = isArchive ? archived : query.trash === 'true' || query.scope === 'trash' ? trash : active;
  // A search shows only what the server found.
  const known = new Set(records.map(idOf));
  const changed = apply({ [name]: records })[name]!;
  return query.q ? changed.filter((record) => known.has(idOf(record))) : changed;
}

function fieldsById(changes: RecordChange[]): Map<Id, Fields> {
  const fields = new Map<Id, Fields>();
  for (const change of changes) {
    if (change.resourceType === 'checklist-progress' || change.operationType === 'create') continue;
    fields.set(change.resourceId, { ...fields.get(change.resourceId), ...change.fields });
  }
  return fields;
}

function withFields(value: unknown, fields: Map<Id, Fields>): unknown {
  if (Array.isArray(value)) return value.map((entry) => withFields(entry, fields));
  if (typeof value !== 'object' || value === null) return value;
  const entries = Object.entries(value).map(([name, entry]) => [name, withFields(entry, fields)]);
  return applyFields(Object.fromEntries(entries), fields.get(idOf(value)) ?? {});
}
