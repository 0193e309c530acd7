import type { PickedImage, PickOptions } from './image-picker.ts';

export type { PickedImage, PickOptions } from './image-picker.ts';

/** The gallery and camera of a test: what they hold, and what they were asked. */
export const gallery = {
  allowed: true,
  images: [] as PickedImage[],
  /** The phone ends the app while the camera is open. */
  cameraEndsApp: false,
  asked: [] as { limit: number; options: PickOptions }[],
};

export const allowGallery = async (): Promise<boolean> => gallery.allowed;
export const allowCamera = async (): Promise<boolean> => gallery.allowed;

export async function chooseImages(limit: number, options: PickOptions = {}): Promise<PickedImage[]> {
  gallery.asked.push({ limit, options });
  return gallery.images;
}

export const takePhoto = async (_options: PickOptions = {}): Promise<PickedImage | null> =>
  gallery.cameraEndsApp ? new Promise(() => {}) : (gallery.images[0] ?? null);
