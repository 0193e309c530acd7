/*
 * Reads and saves what belongs to the signed-in user alone: the look of workspace cards, and the
 * PIN with the projects locked by it. The calls share the `SILENT` options, and the writes also
 * stay out of the offline queue. Each call about the lock yields the whole `ProjectLockState`, so
 * the caller can replace its state instead of patching it.
 */
import type { Id } from '../records';
import { dataOr, dataOrBody, get, KEEP_CACHE, ONLINE_ONLY, path, QUIET, send, UNMERGED } from './call';

const SILENT = { ...QUIET, ...KEEP_CACHE };
const SILENT_WRITE = { ...ONLINE_ONLY, ...SILENT };

export type CardAppearance = {
  workspaceId: Id;
  effect: 'none' | 'border' | 'shadow' | 'accent_left' | 'accent_top';
  colorCount?: number;
  colors?: string[];
};

const APPEARANCES = '/api/me/workspace-card-appearances';

/**
 * A 404 counts as having no appearances and gives an empty list, not an error.
 */
export const getWorkspaceCardAppearances = () =>
  get(APPEARANCES, { ...SILENT, fallbackOn404: [] }).then(dataOr<CardAppearance[]>([]));

/**
 * `Omit` keeps `workspaceId` out of `fields`, where it would win over the first argument.
 */
export const updateWorkspaceCardAppearance = (workspaceId: Id, fields: Omit<CardAppearance, 'workspaceId'>) =>
  send('PUT', APPEARANCES, { workspaceId, ...fields }, SILENT_WRITE).then(dataOrBody<CardAppearance>);

/**
 * Tells whether there is a PIN, but never contains it.
 */
export type ProjectLockState = { hasPin: boolean; lockedProjectIds: Id[] };
const lockState = dataOrBody<ProjectLockState>;

const PIN = '/api/me/project-lock/pin';
type PinChange = { pin?: string; currentPin?: string; password?: string };

export const getProjectLock = () => get('/api/me/project-lock', { ...UNMERGED, ...SILENT }).then(lockState);

/**
 * Names the three fields one by one, so nothing else in the caller's object gets into the body.
 */
export const setProjectLockPin = ({ pin, currentPin, password }: PinChange) =>
  send('PUT', PIN, { pin, currentPin, password }, SILENT_WRITE).then(lockState);

/**
 * Has a body although it is a DELETE, which keeps the PIN and password out of the address.
 */
export const removeProjectLockPin = ({ pin, password }: Omit<PinChange, 'currentPin'>) =>
  send('DELETE', PIN, { pin, password }, SILENT_WRITE).then(lockState);

export const verifyProjectLockPin = (pin: string) =>
  send('POST', '/api/me/project-lock/verify', { pin }, SILENT_WRITE).then(lockState);

/**
 * `locked` is the state wanted and not a toggle, so repeating a call asks for the same result.
 */
export const setProjectLocked = (projectId: Id, { locked, pin }: { locked: boolean; pin?: string }) =>
  send('PUT', path`/api/me/project-lock/projects/${projectId}`, { locked, pin }, SILENT_WRITE).then(
    lockState,
  );
