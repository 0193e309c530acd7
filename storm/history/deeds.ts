import type { AppData } from '../../src/data/app-data/index.ts';
import type { ChecklistItem, Id } from '../../src/data/records.ts';
import type { App } from '../world/run-app.ts';
import type { Act, Kind } from './step.ts';

type Fields = Record<string, unknown>;
type Api = App['api'];

/** How the app carries out a wish: the call that its screen would make, and what that call changes. */
export type Deed = {
  /** The fields that the call sets. Empty if it changes the record in another way. */
  fields: Fields;
  /** Fields that are sent along unchanged, as the editor had them. */
  repeated?: Fields;
  /** The text of a new note or checklist. */
  word?: string;
  /** The queue doesn't take it: nobody can tell what becomes of it if the app ends before the answer. */
  needsAnswer?: boolean;
  call: (api: Api) => Promise<unknown>;
};

/** What a person wants to do to a record in one step, with all that they know at that moment. */
export type Wish = {
  act: Act;
  kind: Kind;
  id: Id;
  /** The record as the person sees it; null if it isn't on the screen. */
  shown: Fields | null;
  /** The record as its page shows it, which may be all that is left of it. */
  held: Fields;
  /** What the person has typed into the record. The screen may not show it yet. */
  typed: Fields;
  data: AppData | null;
  /** The project or task in which to create the record, or into which to move it. */
  place: { kind: Kind; id: Id; projectId: Id | null } | null;
  /** Whether the place is in the same workspace as the record. */
  canMove: boolean;
  userId: Id;
  workspaceId: Id;
  /** A new text to write into the record, unique for each wish. */
  text: string;
  /** A random number that picks the details of the act, such as which status to set. */
  choice: number;
};

const DAY = 86_400_000;

const titleOf = (kind: Kind) => (kind === 'project' ? 'name' : 'title');

/**
 * How the screens carry out a wish; null when the person can't do this now. What is written on the screen of a
 * note or a checklist isn't done here, but by the editors.
 */
export function deedFor(wish: Wish): Deed | null {
  const { act, kind, id, choice, text, data, held } = wish;
  const plain = (call: Deed['call'], needsAnswer = false): Deed => ({ fields: {}, call, needsAnswer });
  const edit = (fields: Fields): Deed => ({ fields, call: (api) => update(api, kind, id, fields, held) });
  switch (act) {
    case 'create':
      return create(wish);
    case 'edit':
      return edit({ [titleOf(kind)]: text });
    case 'edit more':
      if (!wish.shown) return null;
      // Some texts contain the record's id: when the app replaces local ids, it must leave those in texts.
      return edit({ description: choice % 4 ? text : `${id} ${text}` });
    case 'save':
      return save(wish);
    case 'set status': {
      if (kind !== 'task') return null;
      const status = ['todo', 'doing', 'done'][choice % 3]!;
      if (choice % 5 > 0) return edit({ status });
      return { fields: { status }, needsAnswer: true, call: (api) => api.quickUpdateTask(id, { status }) };
    }
    case 'set date':
      return kind === 'task'
        ? edit({ dueDate: new Date(DAY * (20_000 + (choice % 1000))).toISOString() })
        : null;
    case 'assign': {
      const people = choice % 2 ? [wish.userId] : [];
      return {
        ...edit(kind === 'note' ? { sharedWith: people } : { assignees: people }),
        needsAnswer: true,
      };
    }
    case 'move':
      return move(wish);
    case 'begin':
    case 'draw':
    case 'paste':
    case 'tick':
      return null;
    case 'reorder': {
      const tasks = (data?.tasksByProject[id] ?? [])
        .filter(({ parentId }) => !parentId)
        .map(({ _id }) => _id);
      if (kind !== 'project' || tasks.length < 2) return null;
      const order = [...tasks.slice(1), tasks[0]!];
      return plain((api) => api.reorderTasks(id, null, order, tasks[0]), true);
    }
    case 'archive':
      if (kind === 'project') return plain((api) => api.archiveProject(id));
      if (kind === 'task') return plain((api) => api.archiveTask(id), true);
      return edit({ status: kind === 'note' ? 'archived' : 'completed' });
    case 'unarchive':
      if (kind === 'task') return plain((api) => api.unarchiveTask(id), true);
      return plain((api) => {
        if (kind === 'project') return api.unarchiveProject(id);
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
      }, true);
  }
}

/** Saves fields as the record's editor does. `held`: the record as the editor had it before this change. */
function update(api: Api, kind: Kind, id: Id, fields: Fields, held: Fields): Promise<unknown> {
  if (kind === 'project') return api.updateProject(id, fields, { base: held });
  if (kind === 'task') return api.updateTask({ id, ...fields }, { base: held });
  return kind === 'note' ? api.updateNote(id, fields) : api.updateChecklist(id, fields);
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
    const word = `${text} Text.`;
    const fields = { title: text, richContent: word, ...link };
    return { fields, word, call: (api) => api.createNote(fields, workspaceId) };
  }
  const word = `${text} Item.`;
  const items = [{ text: word, images: [], localKey: `key of ${word}` }] as unknown as ChecklistItem[];
  const fields = { fileName: text, items, ...link };
  return { fields, word, call: (api) => api.createChecklist(fields, workspaceId) };
}

/** Changes the title or the text, but sends both, as some editors do. */
function save({ kind, id, shown, held, typed, text, choice }: Wish): Deed | null {
  if (!shown) return null;
  const names = [titleOf(kind), 'description'] as const;
  const [changed, other] = choice % 2 ? names : names.toReversed();
  const fields = { [changed]: text };
  const repeated = { [other]: typed[other] ?? shown[other] ?? '' };
  return { fields, repeated, call: (api) => update(api, kind, id, { ...repeated, ...fields }, held) };
}

/** Notes and checklists move by a call of their own, which needs a connection. Tasks only get another parent. */
function move({ kind, id, place, canMove, workspaceId }: Wish): Deed | null {
  if (!place || !canMove || place.id === id || kind === 'project') return null;
  if (kind === 'task') {
    if (place.kind !== 'task') return null;
    return { fields: { parentId: place.id }, call: (api) => api.updateTask({ id, parentId: place.id }) };
  }
  const target = {
    targetWorkspaceId: workspaceId,
    ...(place.projectId && { targetProjectId: place.projectId }),
    ...(place.kind === 'task' && { targetTaskId: place.id }),
  };
  return { fields: {}, needsAnswer: true, call: (api) => api.transferResource(kind, id, target) };
}
