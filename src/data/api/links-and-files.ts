/*
 * Saves the order of linked notes and checklists, handles share links, and uploads, lists and
 * deletes files. The writes for link order and share links are not queued while offline. An upload
 * follows the `saving` that its caller passes. Answers with a share link go through
 * `validShareLink`, which may give null, so callers have to expect null even after a successful
 * creation.
 */
import { queryString } from '../connection/server-address';
import { type FileReference, type ShareLink, validShareLink } from '../files/file-references';
import type { Id, IsoTime, ResourceType } from '../records';
import {
  dataOrBody,
  get,
  KEEP_CACHE,
  type LookUp,
  lookUp,
  type Ok,
  ONLINE_ONLY,
  path,
  QUIET,
  type Saving,
  send,
} from './call';

type LinkedOrder = {
  projectId: Id;
  /**
   * Missing or empty means the project's own order. It is then sent as null, because JSON would
   * drop an undefined field from the body.
   */
  taskId?: Id | null;
  items: { type: 'note' | 'checklist'; id: Id }[];
};

/** Saves the order of the notes and checklists that are linked to a project, or to one of its tasks. */
export const reorderLinkedResources = ({ projectId, taskId, items }: LinkedOrder) =>
  send('POST', '/api/resources/link-order', { projectId, taskId: taskId || null, items }, ONLINE_ONLY).then(
    dataOrBody<Ok>,
  );

const LINKS = '/api/share-links';

export const getShareLink = (resourceType: ResourceType, resourceId: Id): Promise<ShareLink | null> =>
  get(LINKS + queryString({ resourceType, resourceId }), { ...QUIET, ...KEEP_CACHE }).then(validShareLink);

export const createShareLink = (resourceType: ResourceType, resourceId: Id): Promise<ShareLink | null> =>
  send('POST', LINKS, { resourceType, resourceId }, { ...ONLINE_ONLY, ...QUIET }).then(validShareLink);

/**
 * Takes the id of the link, not of the shared resource. The id is in the path, so the body is
 * undefined and `write` leaves it out.
 */
export const revokeShareLink = (shareLinkId: Id) =>
  send('DELETE', path`/api/share-links/${shareLinkId}`, undefined, { ...ONLINE_ONLY, ...QUIET }).then(
    dataOrBody<Ok>,
  );

const FILES = '/api/files';

/**
 * `Extract` keeps only the object forms of a file reference, since the fields below can't be added
 * to the others.
 */
export type StoredFile = Extract<FileReference, object> & {
  fileId?: Id;
  name?: string;
  type?: string;
  size?: number;
  /** What the file belongs to: a task id, "note:<id>", "checklist:<id>:<item>" or "profile:<email>". */
  taskId?: string;
  createdAt?: IsoTime;
  data?: string;
};

/** `data` is a data URL. */
type Upload = {
  name: string;
  type: string;
  data: string;
  taskId: string;
  resourceType?: string;
  resourceId?: Id;
};

export const uploadFile = (fields: Upload, saving?: Saving) =>
  send<StoredFile>('POST', FILES, fields, { ...QUIET, ...saving });
/**
 * `taskId` takes any of the owners listed at `StoredFile`. `path` encodes it, so "note:n1" is sent
 * as "note%3An1".
 */
export const getFiles = (taskId: string, options?: LookUp) =>
  get<StoredFile[]>(path`/api/files?taskId=${taskId}`, lookUp(options));
export const getChecklistFiles = (checklistId: Id) =>
  get<StoredFile[]>(path`/api/files?checklistId=${checklistId}`);
export const deleteFile = (fileId: Id) => send<Ok>('DELETE', FILES, { id: fileId }, QUIET);
/**
 * Sends `data` alone, without the name, type and owner that `uploadFile` requires.
 */
export const uploadImage = (data: string) => send<StoredFile>('POST', '/api/upload', { data }, QUIET);
