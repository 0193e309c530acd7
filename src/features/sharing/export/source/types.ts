import type { Id, LinkedChecklist, LinkedNote, Reference } from '@/data/records';

export type Row = { text: string; done: boolean };

/** A note or checklist that is linked to what is exported. */
export type LinkedShareEntry = {
  type: 'note' | 'checklist';
  title: string;
  richContent?: string;
  items?: Row[];
};

type Identity = { _id?: Id; id?: Id };
type Links = { linkedNotes?: LinkedNote[]; linkedChecklists?: LinkedChecklist[] };

export type SourceNote = Identity & { title?: string; richContent?: string; updatedAt?: string };
export type SourceChecklist = Identity & { fileName?: string; items?: SourceItem[] };
type SourceItem = Identity & { text?: string; done?: boolean; isArchived?: boolean };
export type SourceProject = Identity & Links & { name?: string };
export type SourceTask = Identity &
  Links & {
    title?: string;
    description?: string;
    status?: string;
    priority?: string;
    dueDate?: string | null;
    projectId?: Reference;
    parentId?: Reference;
    createdAt?: string;
    isDeleted?: boolean;
    isArchived?: boolean;
    children?: SourceTask[];
  };

/** What was loaded for an export. Only the fields of the exported type are set. */
export type ShareSource = {
  note?: SourceNote;
  checklist?: SourceChecklist;
  items?: Row[];
  project?: SourceProject;
  tasks?: SourceTask[];
  projectLinked?: LinkedShareEntry[];
  /** By the id of the top-level task. */
  taskLinked?: Record<Id, LinkedShareEntry[]>;
  task?: SourceTask;
  children?: SourceTask[];
  projectId?: Id;
  linked?: LinkedShareEntry[];
};
