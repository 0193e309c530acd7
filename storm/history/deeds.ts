import type { AppData } from '../../src/data/app-data/index.ts';
import type { Checklist, ChecklistItem, Id } from '../../src/data/records.ts';
import type { ItemChange } from '../judge/journal.ts';
import type { App } from '../world/run-app.ts';
import type { Act, Kind } from './step.ts';

type Fields = Record<string, unknown>;
type Api = App['api'];

export type Deed = {
  /** The fields that it gives the record. Empty for an act that changes the record in another way. */
  fields: Fields;
  /** Fields that are sent along unchanged, as the editor had them. */
  repeated?: Fields;
  item?: ItemChange;
  call: (api: Api) => Promise<unknown>;
};

export type Wish = {
  act: Act;
  kind: Kind;
  id: Id;
  /** The record, as the person sees it. */
  shown: Fields | null;
  /** What the person has typed into the record. The screen may not show it yet. */
  typed: Fields;
  data: AppData | null;
  /** Where to create or move it. */
  place: { kind: Kind; id: Id; projectId: Id | null } | null;
  /** Whether the place is in the same workspace as the record. */
  canMove: boolean;
  userId: Id;
  workspaceId: Id;
  /** Unique for each wish. */
  text: string;
  choice: number;
  /** Shows a checklist as it was just read again. */
  draw: (list: Checklist) => void;
};

const TITLE = { project: 'name', task: 'title', note: 'title', checklist: 'fileName' } as const;
const MORE = {
  project: 'description',
  task: 'description',
  note: 'richContent',
  checklist: 'items',
} as const;
const DAY = 86_400_000;

/** How the screens carry out a wish; null when the person can't do this now. */
export function deedFor(wish: Wish): Deed | null {
  const { act, kind, id, choice, text, data } = wish;
  const held = { ...wish.shown, ...wish.typed };
  const plain = (call: Deed['call']): Deed => ({ fields: {}, call });
  const edit = (fields: Fields): Deed => ({ fields, call: (api) => update(api, kind, id, fields, held) });
  switch (act) {
    case 'create':
      return create(wish);
    case 'edit':
      return edit({ [TITLE[kind]]: text });
    case 'edit more':
      // Some texts contain the record's id. The app replaces local ids when it sends, but never in texts.
      if (kind === 'checklist') return editItems(wish);
      if (!wish.shown) return null;
      return edit({ [MORE[kind]]: choice % 4 ? text : `${id} ${text}` });
    case 'save':
      return save(wish);
    case 'set status': {
      if (kind !== 'task') return null;
      const status = ['todo', 'doing', 'done'][choice % 3]!;
      if (choice % 5 > 0) return edit({ status });
      return { fields: { status }, call: (api) => api.quickUpdateTask(id, { status }) };
    }
    case 'set date':
      return kind === 'task'
        ? edit({ dueDate: new Date(DAY * (20_000 + (choice % 1000))).toISOString() })
        : null;
    case 'assign': {
      const people = choice % 2 ? [wish.userId] : [];
      return edit(kind === 'note' ? { sharedWith: people } : { assignees: people });
    }
    case 'move':
      return move(wish);
    case 'tick':
      return tick(wish);
    case 'reorder': {
      const tasks = (data?.tasksByProject[id] ?? [])
        .filter(({ parentId }) => !parentId)
        .map(({ _id }) => _id);
      if (kind !== 'project' || tasks.length < 2) return null;
      const order = [...tasks.slice(1), tasks[0]!];
      return plain((api) => api.reorderTasks(id, null, order, tasks[0]));
    }
    case 'archive':
      if (kind === 'project') return plain((api) => api.archiveProject(id));
      if (kind === 'task') return plain((api) => api.archiveTask(id));
      return edit({ status: kind === 'note' ? 'archived' : 'completed' });
    case 'unarchive':
      return plain((api) => {
        if (kind === 'project') return api.unarchiveProject(id);
        if (kind === 'task') return api.unarchiveTask(id);
        return kind === 'note' ? api.unarchiveNote(id) : api.unarchiveChecklist(id);
      });
    case 'trash':
      return kind === 'task' ? null : plain((api) => trash(api, kind, id));
    case 'restore':
      return kind === 'task' ? null : plain((api) => restore(api, kind, id));
    case 'delete':
      return plain((api) => {
        if (kind === 'project') return api.removeProjectForever(id);
        if (kind === 'task') return api.deleteTask(id);
        return kind === 'note' ? api.removeNoteForever(id) : api.removeChecklistForever(id);
      });
  }
}

/** `held` is what the editor was filled with, or has last saved. */
function update(api: Api, kind: Kind, id: Id, fields: Fields, held: Fields): Promise<unknown> {
  if (kind === 'project') return api.updateProject(id, fields, { base: held });
  if (kind === 'task') return api.updateTask({ id, ...fields }, { base: held });
  if (kind === 'checklist')
    return api.updateChecklist(id, fields, 'fileName' in fields ? { base: held } : {});
  // A text is sent with the revision that it was written on. If it is refused, it joins the queue, as after
  // the editor was left.
  const baseRevision = 'richContent' in fields ? { baseRevision: held.__v } : {};
  return api.updateNote(id, { ...fields, ...baseRevision }, { base: held, keepAfter: () => true });
}

const trash = (api: Api, kind: Kind, id: Id) =>
  kind === 'project' ? api.deleteProject(id) : kind === 'note' ? api.deleteNote(id) : api.deleteChecklist(id);

const restore = (api: Api, kind: Kind, id: Id) =>
  kind === 'project'
    ? api.restoreProject(id)
    : kind === 'note'
      ? api.restoreNote(id)
      : api.restoreChecklist(id);

function create({ kind, text, place, workspaceId }: Wish): Deed | null {
  if (kind === 'project')
    return { fields: { name: text }, call: (api) => api.createProject(text, workspaceId) };
  if (kind === 'task') {
    if (!place?.projectId) return null;
    const parentId = place.kind === 'task' ? place.id : null;
    const fields = { title: text, projectId: place.projectId, parentId };
    return { fields, call: (api) => api.createTask({ ...fields, assignees: [] }) };
  }
  const link = place ? { projectId: place.projectId, taskId: place.kind === 'task' ? place.id : null } : {};
  if (kind === 'note') {
    const fields = { title: text, richContent: `${text}, text`, ...link };
    return { fields, call: (api) => api.createNote(fields, workspaceId) };
  }
  const item = { added: `${text}, item` };
  const fields = { fileName: text, items: [newItem(item.added)], ...link };
  return { fields, item, call: (api) => api.createChecklist(fields as Partial<Checklist>, workspaceId) };
}

/** An editor that always sends title and text, whichever of them was changed. */
function save({ kind, id, shown, typed, text, choice }: Wish): Deed | null {
  if (!shown || kind === 'checklist') return null;
  const [changed, other] = choice % 2 ? [TITLE[kind], MORE[kind]] : [MORE[kind], TITLE[kind]];
  const fields = { [changed]: text };
  const repeated = { [other]: typed[other] ?? shown[other] ?? '' };
  const held = { ...shown, ...typed };
  return { fields, repeated, call: (api) => update(api, kind, id, { ...repeated, ...fields }, held) };
}

type Items = ChecklistItem[];

const newItem = (text: string) =>
  ({ text, color: '#25282D', images: [], localKey: `key of ${text}` }) as unknown as ChecklistItem;

const bodyOf = ({ _id, text, done, color, images, ...item }: ChecklistItem) =>
  ({ _id, text, done, color, images, localKey: (item as { localKey?: string }).localKey }) as ChecklistItem;

/** Adds an item, rewords or removes one. The checklist's screen saves the whole list. */
function editItems({ id, shown, typed, text, choice, draw }: Wish): Deed | null {
  // The screen doesn't show the last save yet.
  if (!shown || 'items' in typed) return null;
  const items = (shown.items ?? []) as Items;
  const old = choice % 3 ? items[choice % Math.max(1, items.length)] : undefined;
  const isThis = (item: ChecklistItem) => item.text === old?.text;
  const added = old && choice % 3 === 2 ? undefined : text;
  const change = (list: Items): Items => {
    // If others have removed the item meanwhile, its new text becomes a new item.
    if (!old || (added && !list.some(isThis))) return [...list, newItem(text)];
    return added
      ? list.map((item) => (isThis(item) ? { ...item, text } : item))
      : list.filter((item) => !isThis(item));
  };
  const fields = { items: change(items).map(bodyOf) };
  return { fields, item: { added, gone: old?.text }, call: (api) => saveItems(api, id, shown, change, draw) };
}

/** Saves a changed list. If others have changed it too, shows theirs and makes the change again on that. */
async function saveItems(
  api: Api,
  id: Id,
  list: Partial<Checklist>,
  change: (items: Items) => Items,
  draw: Wish['draw'],
): Promise<unknown> {
  try {
    const items = list.items ?? [];
    const body = { items: change(items).map(bodyOf), baseRevision: list.__v };
    return await api.updateChecklist(id, body, { base: { items: items.map(bodyOf) } });
  } catch (error) {
    if ((error as { code?: string }).code !== 'REVISION_CONFLICT') throw error;
    const present = await api.getChecklist(id);
    draw(present);
    return saveItems(api, id, present, change, draw);
  }
}

function move({ kind, id, place, canMove }: Wish): Deed | null {
  if (!place || !canMove || place.id === id || kind === 'project') return null;
  if (kind === 'task') {
    if (place.kind !== 'task') return null;
    return { fields: { parentId: place.id }, call: (api) => api.updateTask({ id, parentId: place.id }) };
  }
  const fields = { projectId: place.projectId, taskId: place.kind === 'task' ? place.id : null };
  return { fields, call: (api) => update(api, kind, id, fields, {}) };
}

function tick({ id, shown, choice }: Wish): Deed | null {
  const { items = [], completionMode, completionRevision } = (shown ?? {}) as Partial<Checklist>;
  const item = items[choice % Math.max(1, items.length)];
  if (!item?._id) return null;
  const { _id, done, itemRevision = 0 } = item;
  return {
    fields: {},
    call: (api) =>
      api.updateChecklistItemProgress(id, _id, !done, completionRevision, itemRevision, completionMode),
  };
}
