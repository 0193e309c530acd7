import { now } from '@/platform/clock';
import { deleteCacheFile, fileSize } from '@/platform/files/cache-files';
import { cameraFileSince } from '@/platform/pictures/camera-files';
import { editImage } from '@/platform/pictures/image-editor';
import { type PickedImage, takePhoto } from '@/platform/pictures/image-picker';
import { isWithin } from './freshness';
import { createUnsent } from './unsent';

type PhotoOptions = { quality: number; base64?: boolean };

type Taking = {
  /** Where the photo belongs. */
  place: string;
  /** When the camera was opened. */
  since: number;
  /** Known once `findLeftPhoto` has found it. */
  file?: string;
};

const taking = createUnsent<Taking>('photo');
const LAST = 'last';

/** A photo that the user doesn't come back for within this time is dropped. */
const KEPT_MS = 60 * 60 * 1000;

const forgetFile = (file: string | undefined) => file && deleteCacheFile(file).catch(() => undefined);

/** Opens the camera. A weak phone may end the app meanwhile: the photo then waits for `photoLeftFor`. */
export async function takePhotoFor(place: string, options: PhotoOptions): Promise<PickedImage | null> {
  const current = taking();
  void forgetFile(current.get(LAST)?.file);
  current.set(LAST, { place, since: now() });
  try {
    return await takePhoto(options);
  } finally {
    current.delete(LAST);
  }
}

/**
 * Finds the photo that was taken while the phone ended the app. Call this at each start: later, other pictures
 * lie beside it, perhaps another user's.
 */
export async function findLeftPhoto(): Promise<void> {
  const current = taking();
  await current.ready;
  const last = current.get(LAST);
  if (!last) return;
  const file = last.file ?? (await cameraFileSince(last.since)) ?? undefined;
  // The file stays empty if the user took no photo.
  const isKept = file && isWithin(KEPT_MS, last.since) && (await fileSize(file)) > 0;
  if (current.get(LAST) !== last) return;
  if (isKept) return current.set(LAST, { ...last, file });
  current.delete(LAST);
  await forgetFile(file);
}

/** The photo that was taken for this place while the phone ended the app. Given once. */
export async function photoLeftFor(place: string, options: PhotoOptions): Promise<PickedImage | null> {
  const current = taking();
  await current.ready;
  if (current.get(LAST)?.place !== place) return null;
  await findLeftPhoto();
  const file = current.get(LAST)?.file;
  current.delete(LAST);
  if (!file) return null;
  try {
    return await editImage(file, options);
  } finally {
    await forgetFile(file);
  }
}
