import { api } from '@/data/api';
import { now } from '@/platform/clock';
import { editImage, measureImage } from '@/platform/pictures/image-editor';

const SIDE = 512;
const QUALITY = 0.72;

/** The largest square in the middle of a picture, so that resizing doesn't distort it. */
async function squareOf(uri: string) {
  const { width, height } = await measureImage(uri);
  const side = Math.min(width, height);
  return { x: Math.round((width - side) / 2), y: Math.round((height - side) / 2), width: side, height: side };
}

type Texts = { noData: string; noAddress: string };

/** Stores a picture as the account's photo, and gives its path. */
export async function uploadPhoto(uri: string, email: string, texts: Texts): Promise<string> {
  const crop = await squareOf(uri);
  const resize = { width: SIDE, height: SIDE };
  const { base64 } = await editImage(uri, { crop, resize, quality: QUALITY, base64: true });
  if (!base64) throw new Error(texts.noData);
  const file = await api.uploadFile({
    taskId: `profile:${email}`,
    name: `avatar-${now()}.jpg`,
    type: 'image/jpeg',
    data: `data:image/jpeg;base64,${base64}`,
  });
  if (!file._id) throw new Error(texts.noAddress);
  const avatarUrl = `/api/files/${file._id}`;
  await api.updateProfile({ avatarUrl });
  return avatarUrl;
}
