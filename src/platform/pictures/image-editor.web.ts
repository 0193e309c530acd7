import { readFile } from '../files/cache-files.web.ts';
import type { ImageEdit, ImageSize, SavedImage } from './image-editor.ts';

export type { ImageArea, ImageEdit, ImageSize, SavedImage } from './image-editor.ts';

/** Nobody sees this code: alerts show a sentence of the app instead. */
const unreadable = () => new Error('ERR_IMAGE_UNREADABLE');

const load = (uri: string): Promise<HTMLImageElement> =>
  new Promise((resolve, reject) => {
    const image = new Image();
    image.onload = () => resolve(image);
    image.onerror = () => reject(unreadable());
    image.src = uri;
  });

export async function measureImage(uri: string): Promise<ImageSize> {
  const { naturalWidth: width, naturalHeight: height } = await load(uri);
  return { width, height };
}

/** Safari on phones draws no larger picture. */
const MOST_PIXELS = 16_777_216;

/** Draws the picture once, in its final size. The phone's library works in browsers too, but is five times slower. */
export async function editImage(
  uri: string,
  { crop, resize = {}, quality, base64 }: ImageEdit,
): Promise<SavedImage> {
  const image = await load(uri);
  const { x, y, width, height } = crop ?? {
    x: 0,
    y: 0,
    width: image.naturalWidth,
    height: image.naturalHeight,
  };
  const wide = resize.width ?? Math.ceil((width * (resize.height ?? height)) / height);
  const high = resize.height ?? Math.ceil((height * (resize.width ?? width)) / width);
  const scale = Math.min(1, Math.sqrt(MOST_PIXELS / (wide * high)));
  const canvas = document.createElement('canvas');
  canvas.width = Math.floor(wide * scale);
  canvas.height = Math.floor(high * scale);
  const pen = canvas.getContext('2d')!;
  // JPEG knows no transparency: such parts would become black.
  pen.fillStyle = 'white';
  pen.fillRect(0, 0, canvas.width, canvas.height);
  pen.imageSmoothingQuality = 'high';
  pen.drawImage(image, x, y, width, height, 0, 0, canvas.width, canvas.height);
  const file = await new Promise<Blob | null>((done) => canvas.toBlob(done, 'image/jpeg', quality));
  if (!file) throw unreadable();
  const saved = { uri: URL.createObjectURL(file), width: canvas.width, height: canvas.height };
  return base64 ? { ...saved, base64: await readFile(saved.uri) } : saved;
}
