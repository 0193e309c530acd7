import { after, now } from '@/platform/clock';
import { keyValueStore } from '@/platform/storage/key-value-store';
import { api } from '../api';
import { watchComingBack } from '../connection/coming-back';
import { isOffline } from '../connection/connectivity';
import { ApiError } from '../http';
import { userIdOf } from '../identity';
import { isLocalId, serverIdOf } from '../offline';
import { createPreferenceStore } from '../preferences/preference-store';
import type { Checklist, Id } from '../records';
import { subscribeSignIns } from '../session';
import { readStoredValue } from '../stored-value';
import { isUnsettled } from '../sync/unsettled';
import { serverFileIdOf } from './file-id';
import { isShownIn, ownerOf, type PhotoOwner, takeOut } from './record-copy';

/** How long a removed photo can be brought back. */
export const IMAGE_UNDO_MS = 5000;
const RETRY_MS = 10_000;

type Deletion = {
  fileId: Id;
  owner: PhotoOwner;
  dueAt: number;
  /** The server has had the record without the photo. If it shows there again, somebody else has saved an older copy. */
  wasOut?: boolean;
};

const keyOf = (userKey: string) => `vemra:photo-deletions:v1:${encodeURIComponent(userKey)}`;

/** Kept on the device: the app may close before a file is gone. */
const deletions = createPreferenceStore<readonly Deletion[]>({
  userKeyOf: userIdOf,
  empty: [],
  read: (userKey) => readStoredValue<readonly Deletion[]>(keyOf(userKey), []),
  write: (userKey, list) =>
    list.length > 0
      ? keyValueStore.set(keyOf(userKey), JSON.stringify(list))
      : keyValueStore.delete(keyOf(userKey)),
});

export const loadPhotoDeletions = deletions.load;

/** Whether a photo was removed on this device and only its file still exists. Such a photo isn't shown. */
export function isPhotoLeaving(url: unknown): boolean {
  const fileId = serverFileIdOf(url);
  return fileId !== null && deletions.get().value.some((deletion) => deletion.fileId === fileId);
}

const usages = new Map<Id, () => boolean>();
const saves = new Map<Id, Promise<unknown>>();

function awaitSave(fileId: Id, saved: Promise<unknown>): void {
  const noted = saved.then((isOut) => noteSaved(fileId, isOut === true));
  const settled: Promise<unknown> = noted.then(end, end);
  function end() {
    if (saves.get(fileId) === settled) saves.delete(fileId);
  }
  saves.set(fileId, settled);
}

/** Only now the person is told that the photo is gone, and can bring it back. */
const noteSaved = (fileId: Id, isOut: boolean) =>
  deletions.change((list) =>
    list.map((deletion) =>
      deletion.fileId === fileId
        ? { ...deletion, dueAt: now() + IMAGE_UNDO_MS, ...(isOut && { wasOut: true }) }
        : deletion,
    ),
  );

const forget = (fileId: Id) =>
  deletions.change((list) => list.filter((deletion) => deletion.fileId !== fileId));

type Options = {
  owner: PhotoOwner;
  delayMs?: number;
  /** Asked before the file is deleted. True keeps it: the user has put the photo back in another way. */
  stillUsed?: () => boolean;
  /**
   * The save that takes the photo out of its record. The file stays at least until this has ended. True tells that the
   * server has the record without it.
   */
  saved?: Promise<unknown>;
};

/** Deletes the file of a removed photo later on, once the server has its record without the photo. */
export async function scheduleFileDelete(url: unknown, options: Options): Promise<void> {
  const { owner, delayMs = IMAGE_UNDO_MS, stillUsed, saved } = options;
  const fileId = serverFileIdOf(url);
  if (!fileId) return;
  if (stillUsed) usages.set(fileId, stillUsed);
  else usages.delete(fileId);
  if (saved) awaitSave(fileId, saved);
  const added: Deletion = { fileId, owner, dueAt: now() + delayMs };
  await deletions.change((list) => [...list.filter((deletion) => deletion.fileId !== fileId), added]);
  plan();
}

export async function cancelFileDelete(url: unknown): Promise<void> {
  const fileId = serverFileIdOf(url);
  if (fileId) await forget(fileId);
}

const isPending = (fileId: Id) => deletions.get().value.some((deletion) => deletion.fileId === fileId);

/** Deletes the file, if it may go yet. True once nothing is left to do, also if the photo is in use again. */
async function isSettled({ fileId, owner, wasOut }: Deletion): Promise<boolean> {
  if (usages.get(fileId)?.()) return true;
  if (saves.has(fileId)) return false;
  const id = serverIdOf(owner.id);
  if (isLocalId(id)) return true;
  if (await isUnsettled(id)) return false;
  try {
    const record = await ownerOf({ ...owner, id }, fileId);
    const isShown = record !== null && isShownIn(record, fileId);
    const isBack = isShown && wasOut && owner.type === 'checklist';
    if (!record || (isShown && !isBack) || !isPending(fileId)) return true;
    // What was added here since may still wait for a connection: a save of this copy would make it anew.
    if (isBack && ((await isUnsettled(id)) || !(await takeOut(record as Checklist, fileId)))) return false;
    if (isPending(fileId)) await api.deleteFile(fileId);
    return true;
  } catch (error) {
    const isRefused = error instanceof ApiError && [400, 403, 404, 409, 422].includes(error.status);
    if (isRefused) console.warn('Görsel dosyası silinemedi:', error.message);
    return isRefused;
  }
}

let stopTimer = () => {};
let isRunning = false;

/** Sets the timer for the next deletion that is due, but not before `soonest` milliseconds from now. */
function plan(soonest = 0): void {
  stopTimer();
  const next = Math.min(...deletions.get().value.map(({ dueAt }) => dueAt));
  if (next < Infinity) stopTimer = after(Math.max(next - now(), soonest, 0), () => void deleteDue());
}

async function deleteDue(): Promise<void> {
  if (isRunning) return;
  isRunning = true;
  let hasLeft = false;
  try {
    for (const { fileId } of await deletions.load()) {
      // While the one before it was carried out, this may have been put off.
      const deletion = deletions.get().value.find((each) => each.fileId === fileId);
      if (!deletion || deletion.dueAt > now()) continue;
      if (!isOffline() && (await isSettled(deletion).catch(() => false))) await forget(fileId);
      else hasLeft = true;
    }
  } finally {
    isRunning = false;
    plan(hasLeft ? RETRY_MS : 0);
  }
}

/** Carries out deletions, also those left from earlier runs. Returns a function that stops this. */
export function watchPhotoDeletions(): () => void {
  const begin = () => void deleteDue();
  begin();
  const stops = [watchComingBack(begin), subscribeSignIns(begin)];
  return () => {
    for (const stop of stops) stop();
    stopTimer();
  };
}
