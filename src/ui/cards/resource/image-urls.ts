import { type FileReference, resolveFileUrl } from '@/data/files/file-references';
import { decodeReferences } from './note-text';

type WithImages = { images?: unknown };
type Illustrated = WithImages & { richContent?: string; items?: readonly WithImages[] };

const IMAGE_SOURCE = /<img\b[^>]{0,300}?\ssrc=["']([^"']*)["']/gi;
const KEPT = 2;

const imagesOf = ({ images }: WithImages): unknown[] => (Array.isArray(images) ? images : []);

/** The first images of a note or a checklist, each once. */
export function previewImageUrls(item: Illustrated, type: 'note' | 'checklist'): string[] {
  const written =
    type === 'note'
      ? [...(item.richContent ?? '').matchAll(IMAGE_SOURCE)].map(([, source]) =>
          decodeReferences(source ?? ''),
        )
      : [];
  const references = [...written, ...imagesOf(item), ...(item.items ?? []).flatMap(imagesOf)];
  const urls = references.flatMap((reference) => resolveFileUrl(reference as FileReference) ?? []);
  return [...new Set(urls)].slice(0, KEPT);
}
