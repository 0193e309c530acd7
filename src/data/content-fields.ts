import type { Checklist, ChecklistItem, CommonKeys, Note, Project, ReviewKeys, Task } from './records';

type OwnKeys<Kept> = Exclude<keyof Kept, keyof CommonKeys | keyof ReviewKeys>;

/**
 * What happens to a field that two people write at once. A later `name` replaces one that the server has refused,
 * unless it was typed on it in an open note. A refused `text` stays, and the note's editor goes on showing it, until the
 * person has chosen a version. Of any other `value` the later one counts.
 */
type Kind = 'name' | 'text' | 'value';

/**
 * Every field of a note, and of which kind it is if it is content. Content is saved with a new note, and kept when a
 * refused change is saved as a copy. What isn't content says where the note is and who sees it.
 */
const NOTE = {
  title: 'name',
  richContent: 'text',
  drawingData: 'text',
  images: 'value',
  sharedWith: false,
  status: false,
  projectId: false,
  projectName: false,
  taskId: false,
  taskTitle: false,
  linkOrder: false,
  hasUnseenChanges: false,
} as const satisfies Record<OwnKeys<Note>, Kind | false>;

/** The same for a checklist. */
const CHECKLIST = {
  fileName: 'name',
  color: 'value',
  items: 'value',
  images: 'value',
  completionMode: 'value',
  assignees: false,
  completionRevision: false,
  status: false,
  projectId: false,
  projectName: false,
  taskId: false,
  taskTitle: false,
  linkOrder: false,
  hasUnseenChanges: false,
  total: false,
  completedCount: false,
} as const satisfies Record<OwnKeys<Checklist>, Kind | false>;

/** The fields that can hold words. */
type Wordy<Kept> = { [Name in OwnKeys<Kept>]-?: string extends Kept[Name] ? Name : never }[OwnKeys<Kept>];

/** Of projects and tasks, only these matter here. */
const WORK = {
  name: 'name',
  title: 'name',
  description: 'text',
  startDate: 'value',
  dueDate: 'value',
  projectId: false,
  projectName: false,
  parentId: false,
  assignedByName: false,
  blockedAt: false,
  blockedNote: false,
  overdueRemindedAt: false,
} as const satisfies Record<Wordy<Project> | Wordy<Task>, Kind | false>;

/**
 * The same for an item of a checklist. Its content is saved with the whole list. All else has calls of its own;
 * only a new item takes its tick along.
 */
const ITEM = {
  text: true,
  color: true,
  images: true,
  done: false,
  createdByEmail: false,
  createdByName: false,
  completedByUserId: false,
  completedByName: false,
  completedByEmail: false,
  completedByAvatarUrl: false,
  completedAt: false,
  itemRevision: false,
  completers: false,
  priority: false,
  startDate: false,
  dueDate: false,
  assignees: false,
  isArchived: false,
} as const satisfies Record<Exclude<keyof ChecklistItem, '_id' | keyof ReviewKeys>, boolean>;

type OfKind<Fields, Wanted> = {
  [Name in keyof Fields]: Fields[Name] extends Wanted ? Name : never;
}[keyof Fields];
type Content<Fields> = OfKind<Fields, Kind | true>;
/** What people write in a note, its drawing included. */
export type NoteText = OfKind<typeof NOTE, 'text'>;

const contentOf = <Fields extends Record<string, Kind | boolean>>(fields: Fields) =>
  Object.keys(fields).filter((name) => fields[name]) as Content<Fields>[];

export const CONTENT_FIELDS = {
  note: contentOf(NOTE),
  checklist: contentOf(CHECKLIST),
  item: contentOf(ITEM),
};

/** The queue goes by names alone: the type lets no field be of one kind here and of another there. */
const ALL: typeof NOTE & typeof CHECKLIST & typeof WORK = { ...NOTE, ...CHECKLIST, ...WORK };
const ofKind = (wanted: Kind): readonly string[] =>
  Object.entries(ALL).flatMap(([name, kind]) => (kind === wanted ? [name] : []));

export const NAMES = ofKind('name');
export const TEXTS = ofKind('text');

/** The server takes no longer `richContent` of a note, in characters. */
export const LONGEST_NOTE = 50_000;
