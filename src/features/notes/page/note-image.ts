import { Image } from '@tiptap/extension-image';
import { ownEntry } from '@/data/own-entry';
import { serverFileIdOf } from '@/data/photo-deletion/file-id';
import type { ImagePreviewMap, NewPictures } from './messages';

/** Shown until the app has sent the picture: only the app may fetch it from the server. */
const BLANK = 'data:image/gif;base64,R0lGODlhAQABAIAAAAAAAP///yH5BAEAAAAALAAAAAABAAEAAAIBRAA7';

/** The addresses that a note may keep. Pasted pictures may have file paths, which work on one device only. */
const PICTURE = /^\s*(https?:|data:image\/|\/api\/files\/)/i;

window.__notePreviews = {};
/** The new pictures that the app knows. */
export const newPictures = new Map<string, NewPictures[string]>();
const shown = new Set<HTMLImageElement>();

const lastSegment = (src: string) => src.split('/').findLast(Boolean) ?? '';

/** The address that the note keeps, whatever the element shows. */
export const storedSource = (image: Element): string =>
  image.getAttribute('data-persisted-src') ?? image.getAttribute('src') ?? '';

function showPreview(image: HTMLImageElement): void {
  const source = storedSource(image);
  const fallback = serverFileIdOf(source) || source.startsWith('pasted:') ? BLANK : source;
  const previews = window.__notePreviews;
  const next = ownEntry(previews, source) ?? ownEntry(previews, lastSegment(source)) ?? fallback;
  if (image.getAttribute('src') !== next) image.src = next;
}

export function addPreviews(more: ImagePreviewMap): void {
  Object.assign(window.__notePreviews, more);
  shown.forEach(showPreview);
}

/** A picture whose element can show a preview instead of the address that is saved. */
export const NoteImage = Image.extend({
  parseHTML: () => [
    {
      tag: 'img[src]',
      getAttrs(image) {
        const source = image.getAttribute('src')!;
        // Of pictures that aren't stored yet, only those of this note are known.
        const isKnown = newPictures.has(source) || ownEntry(window.__notePreviews, source) !== undefined;
        return (PICTURE.test(source) || isKnown) && null;
      },
    },
  ],
  addNodeView() {
    return ({ node }) => {
      const dom = document.createElement('img');
      shown.add(dom);
      const update = ({ attrs }: typeof node) => {
        dom.alt = attrs.alt ?? '';
        dom.title = attrs.title ?? '';
        dom.draggable = false;
        dom.setAttribute('data-persisted-src', attrs.src ?? '');
        const width = Number.parseInt(attrs.width, 10);
        dom.toggleAttribute('width', width > 0);
        dom.style.width = width > 0 ? `${width}px` : '';
        dom.style.height = '';
        showPreview(dom);
      };
      update(node);
      return {
        dom,
        update(next) {
          if (next.type !== node.type) return false;
          update(next);
          return true;
        },
        // The outline and the size during a resize are set on the element, and don't change the note.
        ignoreMutation: () => true,
        destroy: () => void shown.delete(dom),
      };
    };
  },
});
