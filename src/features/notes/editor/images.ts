import { resolveFileUrl } from '@/data/files/file-references';
import { ownEntry } from '@/data/own-entry';
import type { ImagePreviewMap } from '../page/messages';

const SHOWABLE = /^(https?:|file:|data:image\/(png|jpeg|gif|webp);base64,)/i;

/** The id at the end of a stored picture's address. */
export const fileIdOf = (source: string): string => source.split('/').findLast(Boolean) ?? '';

export const previewOf = (previews: ImagePreviewMap, source: string): string | undefined =>
  ownEntry(previews, source) ?? ownEntry(previews, fileIdOf(source));

/** What the full-screen view shows for a pressed picture; null where its address can't be shown. */
export function viewableUrl(source: string, previews: ImagePreviewMap): string | null {
  const preview = previewOf(previews, source);
  if (preview) return preview;
  const url = resolveFileUrl(source) ?? source;
  return SHOWABLE.test(url) ? url : null;
}
