import type { ReviewEntry } from '@/data/api';
import type { PersonEntry } from '@/data/people/people-directory';
import type { Id, Project } from '@/data/records';
import { createState } from '@/data/state';
import { createUnsent } from '@/data/unsent';
import type { RevisionItemRef } from '@/features/review';
import type { Filters, Tab } from '../rules/entries';

/** A change request that is being written. */
export type Draft = { note: string; items: readonly RevisionItemRef[] };

/** The sheet or picker that is open above the lists, one at a time. */
export type Layer =
  | { kind: 'settings' | 'hours' | 'activity' | 'share' | 'person' | 'priority' }
  | { kind: 'edit' | 'date'; entry: ReviewEntry };

/** The state of the screen, apart from the server's answer. Entries are listed by their `entryKey`. */
export type ConsoleState = {
  activeTab: Tab;
  filters: Filters;
  layer: Layer | null;

  /** The entry whose change request is open. */
  composer: string | null;
  /** Drafts stay until they are sent or cancelled, also while another one is open. */
  drafts: Readonly<Record<string, Draft>>;
  /** The entries whose review or blocker is being sent. */
  busy: ReadonlySet<string>;
  /** Approvals that got no answer, by `submissionKey`. */
  unanswered: ReadonlySet<string>;

  selecting: boolean;
  selectedKeys: ReadonlySet<string>;
  bulkApproving: boolean;

  quickSaving: boolean;
  reminding: boolean;
  approvalSaving: boolean;

  /** What the share sheet needs to know. */
  projectRecord: Project | null;
  directoryUsers: readonly PersonEntry[];
};

export const NOTHING_SELECTED = { selecting: false, selectedKeys: new Set<string>() } as const;

/** Change requests that were written but not sent, by project. */
const unsentDrafts = createUnsent<ConsoleState['drafts']>('console');

export function createConsoleState(projectId: Id) {
  const unsent = unsentDrafts();
  const state = createState<ConsoleState>({
    activeTab: 'pending',
    filters: { person: null, priority: null },
    layer: null,
    composer: null,
    drafts: unsent.get(projectId) ?? {},
    busy: new Set(),
    unanswered: new Set(),
    ...NOTHING_SELECTED,
    bulkApproving: false,
    quickSaving: false,
    reminding: false,
    approvalSaving: false,
    projectRecord: null,
    directoryUsers: [],
  });
  state.subscribe(() => {
    const { drafts } = state.get();
    if (Object.keys(drafts).length === 0) unsent.delete(projectId);
    else if (drafts !== unsent.get(projectId)) unsent.set(projectId, drafts);
  });
  return state;
}
