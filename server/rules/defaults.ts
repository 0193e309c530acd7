import type { ContentBase, Item, Note, Review, Task } from '../store/types.ts';

const noReview: Review = {
  state: null,
  note: null,
  submissionNote: null,
  submittedAt: null,
  submittedBy: null,
  reviewedAt: null,
  reviewedBy: null,
  revisionCount: 0,
  history: [],
};

export const newContent = {
  revision: 1,
  archivedAt: null,
  deletedAt: null,
  shares: [],
  teamShares: [],
} satisfies Partial<ContentBase>;

export const newProject = {
  kind: 'project' as const,
  description: '',
  startDate: null,
  dueDate: null,
  requireTaskApproval: false,
  reviewReminderHours: 48,
};

export const newTask = {
  kind: 'task' as const,
  parentId: null,
  description: '',
  status: 'todo',
  priority: 'medium',
  startDate: null,
  dueDate: null,
  order: null,
  assignedBy: null,
  archivedWith: null,
  review: noReview,
  blockedAt: null,
  blockedBy: null,
  blockedNote: null,
  blockedExtraDays: null,
  overdueRemindedAt: null,
} satisfies Partial<Task>;

const newLinked = { projectId: null, taskId: null, linkOrder: null, images: [] };

export const newNote = {
  kind: 'note' as const,
  ...newLinked,
  title: '',
  richContent: '',
  drawingData: [],
} satisfies Omit<Note, keyof ContentBase | 'contentChangedBy'>;

export const newChecklist = {
  kind: 'checklist' as const,
  ...newLinked,
  fileName: '',
  color: '#25282D',
  items: [],
  completionMode: 'shared' as const,
  completionRevision: 1,
};

export const newItem = {
  text: '',
  color: '#25282D',
  images: [],
  priority: null,
  startDate: null,
  dueDate: null,
  assignees: [],
  isArchived: false,
  review: noReview,
  completions: {},
} satisfies Partial<Item>;
