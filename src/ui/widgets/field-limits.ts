import { LONGEST_NOTE } from '@/data/content-fields';

/** The maximum lengths of typed texts, in characters. */
export const FIELD_LIMITS = {
  workspaceName: 30,
  taskTitle: 150,
  projectName: 120,
  noteTitle: 100,
  noteContent: LONGEST_NOTE,
  checklistName: 100,
  checklistItem: 300,
  chatMessage: 5000,
} as const;
