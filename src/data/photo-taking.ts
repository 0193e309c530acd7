import { now } from '@/platform/clock';
import { photoSince } from '@/platform/pictures/camera-files';
import { editImage } from '@/platform/pictures/image-editor';
import { type PickedImage, takePhoto } from '@/platform/pictures/image-picker';
import { isWithin } from './freshness';
import { createUnsent } from './unsent';

type PhotoOptions = { quality: number; base64?: boolean };

/** Where the photo belongs that is being taken, and when the camera was opened. */
const taking = createUnsent<{ place: string; since: number }>('photo');
const LAST = 'last';

/** A photo that the user doesn't come back for within this time is dropped. */
const KEPT_MS = 60 * 60 * 1000;

/** Opens the camera. A weak phone may end the app meanwhile: the photo then waits for `photoLeftFor`. */
export async function takePhotoFor(place: string, options: PhotoOptions): Promise<PickedImage | null> {
  const current = taking();
  current.set(LAST, { place, since: now() });
  try {
    return await takePhoto(options);
  } finally {
    current.delete(LAST);
  }
}

/** The photo that was taken for this place while the phone ended the app. Given once. */
export async function photoLeftFor(place: string, options: PhotoOptions): Promise<PickedImage | null> {
  const current = taking();
  await current.ready;
  const last = current.get(LAST);
  if (last?.place !== place) return null;
  current.delete(LAST);
  const file = isWithin(KEPT_MS, last.since) ? await photoSince(last.since) : null;
  return file ? editImage(file, options) : null;
}
