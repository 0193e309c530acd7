import { now } from '@/platform/clock';
import type { Surface } from '@/platform/drawing-surface';
import { writeCacheFile } from '@/platform/files/cache-files';
import type { SharePayload } from '../payload';
import { layoutPicture } from './layout';
import { pictureContent } from './paragraphs';

export type ShareImageResult = { uri: string; base64: string; width: number; height: number };

type Options = {
  /** What the picture is drawn on; null until its fonts are loaded. */
  fontMgr: Surface | null;
  /** As a data URI. */
  logo?: string;
};

/** Draws a payload as a card, and saves it as a PNG file. */
export async function renderShareImage(
  payload: SharePayload,
  { fontMgr, logo }: Options,
): Promise<ShareImageResult> {
  if (!fontMgr) throw new Error('Paylaşım fontu hazır değil');
  const content = pictureContent(payload);
  const picture = layoutPicture(payload, content, await fontMgr.measure(content.paragraphs));
  const base64 = await fontMgr.draw(picture, logo);
  if (!base64) throw new Error('Görsel oluşturulamadı');
  const uri = await writeCacheFile(`tenvolis-share-${now()}.png`, base64);
  return { uri, base64, width: picture.width, height: picture.height };
}
