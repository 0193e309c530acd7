import { serverIdOf } from '@/data/offline';
import type { PersonEntry } from '@/data/people/people-directory';
import type { Checklist, Id, Note, Task } from '@/data/records';
import { perSignIn } from '@/data/session';
import { createState } from '@/data/state';
import { createUnsent } from '@/data/unsent';
import type { LinkedResourceItem } from '../rules/linked-entries';
import { parentIdOf } from '../rules/task-index';
import { type CreateRows, closeCreateRow, ifUnsaved, openCreateRow } from './create-openings';
import { type NoteDraft, reopened, type Writing, withOwnWriting } from './writing';

export type { NoteDraft };

/** A linked item as the server had it when its share sheet was opened. */
export type LinkedShareTarget = { type: 'note'; record: Note } | { type: 'checklist'; record: Checklist };

/** What the create menu adds to: a task, or the project if there is none. */
type CreateContext = { task?: Task; depth: number };
export type CreateMenu = CreateContext & { top: number; right: number };

/** The state of one open task screen, apart from the project's data. */
export type ScreenState = CreateRows & {
  expandedTaskIds: ReadonlySet<Id>;
  /** See `linkedKey`. */
  openLinkedKeys: ReadonlySet<string>;
  /** The task whose rows fade in just now. */
  recentExpand: Id | null;
  expandedAt: number;

  createMenuAnchor: CreateMenu | null;

  /** The screen is in selection mode while any task is selected. */
  selectedTaskIds: ReadonlySet<Id>;

  searchOpen: boolean;
  searchQuery: string;

  /** Everybody whom the user could work with here. */
  directoryUsers: readonly PersonEntry[];

  noteDraft: NoteDraft | null;
  /** Raised to make the draft's field finish now. */
  finishRequest: number;
  draftWantsImage: boolean;
  /** The linked item that was just made here. */
  freshLinkedId: Id | null;
  /** By linked key. Raised to open a checklist's field for new items, or to ask for a picture for a note. */
  checklistAddRequests: Readonly<Record<string, number>>;
  noteImageRequests: Readonly<Record<string, number>>;
  /** The linked key of a note that picks a picture as soon as it shows. */
  pendingImageKey: string | null;
  /** Raised to make every inline note and checklist reload. */
  refreshKey: number;

  dragArmed: boolean;
  /** The task that would become the parent of the dragged one. */
  nestTargetId: Id | null;
  /** An inline checklist drags an item of its own: the list must not scroll. */
  checklistDragActive: boolean;

  /** The keys are "task:", "note:" or "checklist:" and an id. */
  unseenActivityCounts: Readonly<Record<string, number>>;
  chatTaskIds: ReadonlySet<Id>;
  unreadChatByTask: Readonly<Record<Id, number>>;

  // The task whose sheet is open.
  statusPickerTask: Task | null;
  priorityPickerTask: Task | null;
  dateRangeTask: Task | null;
  reviewSheetTask: Task | null;
  blockerSheetTask: Task | null;
  assigneeSheetTask: Task | null;
  bulkAssignOpen: boolean;
  activitySheetTarget: { type: 'task' | 'note' | 'checklist' | 'project'; id: Id; checklistId?: Id } | null;
  checklistActivityId: Id | null;
  /** The linked checklist whose settings are open. */
  checklistSettingsTarget: LinkedResourceItem | null;
  /** Linked items that the server no longer has. Each makes the project load again only once. */
  missingLinkedKeys: ReadonlySet<string>;
  /** The task to which an existing note or checklist is being linked. */
  linkTarget: Task | null;
  projectInfoOpen: boolean;
  projectShareOpen: boolean;
  linkedShareTarget: LinkedShareTarget | null;
};

const AT_FIRST: ScreenState = {
  expandedTaskIds: new Set(),
  openLinkedKeys: new Set(),
  recentExpand: null,
  expandedAt: 0,
  openRow: null,
  createOpenings: [],
  createMenuAnchor: null,
  selectedTaskIds: new Set(),
  searchOpen: false,
  searchQuery: '',
  directoryUsers: [],
  noteDraft: null,
  finishRequest: 0,
  draftWantsImage: false,
  freshLinkedId: null,
  checklistAddRequests: {},
  noteImageRequests: {},
  pendingImageKey: null,
  refreshKey: 0,
  dragArmed: false,
  nestTargetId: null,
  checklistDragActive: false,
  unseenActivityCounts: {},
  chatTaskIds: new Set(),
  unreadChatByTask: {},
  statusPickerTask: null,
  priorityPickerTask: null,
  dateRangeTask: null,
  reviewSheetTask: null,
  blockerSheetTask: null,
  assigneeSheetTask: null,
  bulkAssignOpen: false,
  activitySheetTarget: null,
  checklistActivityId: null,
  checklistSettingsTarget: null,
  missingLinkedKeys: new Set(),
  linkTarget: null,
  projectInfoOpen: false,
  projectShareOpen: false,
  linkedShareTarget: null,
};

const BRANCHES = ['expandedTaskIds', 'openLinkedKeys'] as const;
const WRITING = ['openRow', 'createOpenings', 'noteDraft'] as const;
type Kept<Names extends readonly (keyof ScreenState)[]> = Partial<Pick<ScreenState, Names[number]>>;

const branchesOfSignIn = perSignIn(() => new Map<string, Kept<typeof BRANCHES>>());
/**
 * `current` holds the objects that the screens write into, not copies: a screen that was left may still be saving one,
 * and clears its text afterwards. `stored` is what this tab has last read or stored of them.
 */
const writingOfSignIn = perSignIn(() => new Map<string, { current: Writing; stored: Writing }>());
const unsentWriting = createUnsent<Writing>('tasks');
const copyOf = (writing: Writing): Writing => JSON.parse(JSON.stringify(writing));

/**
 * Remembers open branches while the app runs, and unsaved texts also after a restart. A project that is
 * opened from the trash has a state of its own.
 */
export function createScreenState(projectId: Id, isTrash: boolean, createsTask = false) {
  const key = `${projectId}:${isTrash ? 'trash' : 'active'}`;
  const branches = branchesOfSignIn();
  const memory = writingOfSignIn();
  const unsent = unsentWriting();
  const left = unsent.get(key) ?? {};
  const known = memory.get(key) ?? { current: reopened(copyOf(left)), stored: copyOf(left) };
  memory.set(key, known);
  const written = known.current;
  const state = createState<ScreenState>({
    ...AT_FIRST,
    expandedTaskIds: new Set(written.unfolded),
    ...branches.get(key),
    openRow: ifUnsaved(written.openRow),
    createOpenings: written.createOpenings ?? [],
    noteDraft: ifUnsaved(written.noteDraft),
  });

  function keepWriting(news: Writing = {}) {
    const unfolded = [...state.get().expandedTaskIds];
    const { current, stored } = memory.get(key) ?? known;
    const writing = { ...current, ...news, unfolded };
    const own = copyOf(writing);
    memory.set(key, { current: writing, stored: own });
    const all = withOwnWriting(unsent.get(key) ?? {}, stored, own);
    if (all) unsent.set(key, all);
    else unsent.delete(key);
  }
  let before = state.get();
  state.subscribe(() => {
    const now = state.get();
    // Only the changed fields: the project may be open on a newer screen by now.
    const newsOf = (names: readonly (keyof ScreenState)[]) =>
      Object.fromEntries(names.filter((name) => now[name] !== before[name]).map((name) => [name, now[name]]));
    const [opened, writing] = [newsOf(BRANCHES), newsOf(WRITING)];
    before = now;
    if (Object.keys(opened).length > 0) branches.set(key, { ...branches.get(key), ...opened });
    if (Object.keys(writing).length > 0) keepWriting(writing);
  });
  if (createsTask) openCreateRow(state);
  return {
    ...state,
    /** To be called after each letter: typing changes a row or a note in place, not the state. */
    keepTyped: () => keepWriting(),
  };
}

export type ScreenStore = ReturnType<typeof createScreenState>;

/** Deselects tasks that somebody else has deleted. */
export function keepSelected(screen: ScreenStore, isKnown: (id: Id) => boolean): void {
  screen.set(({ selectedTaskIds }) =>
    [...selectedTaskIds].every(isKnown)
      ? {}
      : { selectedTaskIds: new Set([...selectedTaskIds].filter(isKnown)) },
  );
}

/** Closes the rows whose save the end of an earlier run has cut off, if it came to something all the same. */
export function closeCreated(screen: ScreenStore, tasks: readonly Task[]): void {
  for (const row of screen.get().createOpenings) {
    const parentId = serverIdOf(row.task?._id ?? '');
    const isCreated = ({ title, ...task }: Task) =>
      title === row.text.trim() && parentIdOf(task) === parentId;
    if (!row.wasBeingSaved || row.isBeingSaved || !tasks.some(isCreated)) continue;
    closeCreateRow(screen, row);
    screen.keepTyped();
  }
}

/** Keeps tasks made offline open and selected when they get their ids from the server. */
export function renameTasks(screen: ScreenStore, ids: ReadonlyMap<Id, Id>): void {
  const renamed = (set: ReadonlySet<Id>) =>
    [...set].some((id) => ids.has(id)) ? new Set([...set].map((id) => ids.get(id) ?? id)) : set;
  screen.set(({ expandedTaskIds, selectedTaskIds }) => ({
    expandedTaskIds: renamed(expandedTaskIds),
    selectedTaskIds: renamed(selectedTaskIds),
  }));
}
