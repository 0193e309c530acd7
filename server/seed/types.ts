import type { Right } from '../access.ts';
import type { Frequency, Role, SupportStatus, Task, Team } from '../store/types.ts';

/** Test or demo data in a short form. People are named by their e-mail address. */
export interface Seed {
  people?: PersonSeed[];
  workspaces?: WorkspaceSeed[];
  friends?: [string, string][];
  /** Who asked whom. */
  friendRequests?: [from: string, to: string][];
  projects?: ProjectSeed[];
  notes?: NoteSeed[];
  checklists?: ChecklistSeed[];
  reminders?: ReminderSeed[];
  supportRequests?: SupportSeed[];
}

export interface PersonSeed {
  email: string;
  fullName?: string;
  /** None for an account that signs in through a provider. */
  password?: string | null;
  /** True by default, like `consent`. */
  verified?: boolean;
  consent?: boolean;
  kelpoTester?: boolean;
  role?: 'user' | 'superadmin';
  locale?: 'en' | 'tr' | 'pl';
}

export interface WorkspaceSeed {
  name: string;
  description?: string;
  /** One of them is the owner. */
  members: Record<string, Role>;
  teams?: TeamSeed[];
  /** Addresses that are asked to join. */
  invites?: Record<string, Role>;
}

interface TeamSeed extends Pick<Team, 'name'>, Partial<Pick<Team, 'description' | 'color'>> {
  members: Record<string, 'lead' | 'member'>;
}

interface ContentSeed {
  /** Can be left out for what lies in a project: the default is the project's owner. */
  owner?: string;
  createdAt?: string;
  updatedAt?: string;
  shares?: Record<string, Right[]>;
  /** Addresses that are invited to the record, with the rights that each would get. */
  invites?: Record<string, Right[]>;
  isArchived?: boolean;
  isTrashed?: boolean;
}

interface LooseSeed extends ContentSeed {
  /** The name of a company workspace; the owner's personal one without it. */
  workspace?: string;
}

export interface ProjectSeed extends LooseSeed {
  name: string;
  description?: string;
  startDate?: string;
  dueDate?: string;
  assignees?: string[];
  requireTaskApproval?: boolean;
  tasks?: TaskSeed[];
  notes?: NoteSeed[];
  checklists?: ChecklistSeed[];
}

export interface TaskSeed extends ContentSeed {
  title: string;
  description?: string;
  status?: Task['status'];
  priority?: 'urgent' | 'high' | 'medium' | 'low' | 'onhold';
  startDate?: string;
  dueDate?: string;
  assignees?: string[];
  /** Submitted by this person and waiting for a reviewer. */
  submittedBy?: string;
  messages?: MessageSeed[];
  blockedNote?: string;
  subtasks?: TaskSeed[];
  notes?: NoteSeed[];
  checklists?: ChecklistSeed[];
}

export interface MessageSeed {
  from: string;
  text: string;
  at: string;
  /** Who has not read it yet. */
  unreadBy?: string[];
}

export interface NoteSeed extends LooseSeed {
  title: string;
  richContent?: string;
  drawingData?: {
    color: string;
    width: number;
    points: { x: number; y: number }[];
    /** The block of the text that the stroke moves along with. */
    anchor?: { index: number; key: string; top: number };
  }[];
  sharedWith?: string[];
}

export interface ChecklistSeed extends LooseSeed {
  fileName: string;
  assignees?: string[];
  completionMode?: 'shared' | 'individual';
  items?: (string | ItemSeed)[];
}

export interface ItemSeed {
  text: string;
  /** The people who ticked it. */
  doneBy?: string[];
  priority?: 'urgent' | 'high' | 'medium' | 'low';
  dueDate?: string;
  assignees?: string[];
}

export interface ReminderSeed {
  title: string;
  description?: string;
  owner: string;
  /** The name of a company workspace; the owner's personal one without it. */
  workspace?: string;
  /** The title or name of what it is about. */
  source?: { type: 'project' | 'task' | 'note' | 'checklist'; title: string };
  at: string;
  frequency?: Frequency;
  interval?: number;
  /** When it was last changed; by default now. */
  updatedAt?: string;
  /** Everyone in the workspace, or the people with these addresses; by default only the owner. */
  audience?: 'all' | string[];
  completionMode?: 'individual' | 'shared';
  isAlarm?: boolean;
  offsetsMinutes?: number[];
  /** Who has completed every occurrence so far. */
  completedBy?: string[];
}

export interface SupportSeed {
  owner: string;
  subject: string;
  description: string;
  /** The name of a company workspace. */
  workspace?: string;
  status?: SupportStatus;
  /** A message without an author is a reply of the staff. */
  messages?: { from?: string; body: string }[];
}

/** The ids of what was made, by address, name or title. */
export type SeedIds = Record<
  'people' | 'workspaces' | 'projects' | 'tasks' | 'notes' | 'checklists' | 'reminders' | 'supportRequests',
  Record<string, string>
>;
