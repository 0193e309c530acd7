import type { WorkspaceFilter } from '../api';
import { createListeners } from '../listeners';
import type { Workspace } from '../records';
import { ALL_FILTER } from './filters';

export type WorkspaceState = {
  userId: string;
  workspaces: Workspace[];
  filters: WorkspaceFilter[];
  /** The entry that the user chose. `filterInForce` tells on which screens it counts. */
  chosen: WorkspaceFilter;
  loading: boolean;
  /** What went wrong in the last load. */
  failure: unknown;
  /** A first result is there, even if nobody is signed in. */
  initialized: boolean;
};

const NOBODY = {
  userId: '',
  workspaces: [],
  filters: [ALL_FILTER],
  chosen: ALL_FILTER,
  loading: false,
  failure: null,
};

let state: WorkspaceState = { ...NOBODY, initialized: false };
const listeners = createListeners();

export const getWorkspaceState = (): WorkspaceState => state;

export const subscribeWorkspaces = listeners.add;

export function publishWorkspaces(change: Partial<WorkspaceState>): void {
  state = { ...state, ...change };
  listeners.emit();
}

// Grows at every sign-in and sign-out. A load that began with a smaller number publishes nothing more.
let session = 0;
export const currentWorkspaceSession = (): number => session;
export const endWorkspaceSession = (): void => void session++;

/** True until a load has published something. That first load selects all workspaces, whatever was stored. */
let firstLoad = true;
export const isFirstLoad = (): boolean => firstLoad;
export const endFirstLoad = (): void => {
  firstLoad = false;
};

export function showNobody(initialized: boolean): void {
  endWorkspaceSession();
  firstLoad = true;
  publishWorkspaces({ ...NOBODY, initialized });
}
