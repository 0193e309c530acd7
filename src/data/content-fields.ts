import type { Checklist, ChecklistItem, CommonKeys, Note, ReviewKeys } from './records';

type OwnKeys<Kept> = Exclude<keyof Kept, keyof CommonKeys>;

/**
 * Every field of a note, and whether it is content. Content is saved with a new note, and kept when a refused
 * change is saved as a copy. What isn't content says where the note is and who sees it.
 */
const NOTE = {
  title: true,
  richContent: true,
  drawingData: true,
  images: true,
  sharedWith: false,
  status: false,
  projectId: false,
  projectName: false,
  taskId: false,
  taskTitle: false,
  linkOrder: false,
  hasUnseenChanges: false,
} as const satisfies Record<OwnKeys<Note>, boolean>;

/** The same for a checklist. */
const CHECKLIST = {
  fileName: true,
  color: true,
  items: true,
  images: true,
  completionMode: true,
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
} as const satisfies Record<OwnKeys<Checklist>, boolean>;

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

type Content<Fields> = { [Name in keyof Fields]: Fields[Name] extends true ? Name : never }[keyof Fields];

const contentOf = <Fields extends Record<string, boolean>>(fields: Fields) =>
  Object.keys(fields).filter((name) => fields[name]) as Content<Fields>[];

export const CONTENT_FIELDS = {
  note: contentOf(NOTE),
  checklist: contentOf(CHECKLIST),
  item: contentOf(ITEM),
};
