import type { PageHost } from '@/platform/web-page/document';
import type { EditorMessage, ImagePreviewMap } from './messages';
import type { NoteDraw } from './note-draw';
import type { DeletedImage } from './pictures';

declare global {
  interface Window {
    host: PageHost;
    __noteDraw: NoteDraw;
    /** Whether pictures can be pressed, pinched and dragged. */
    __noteImageTools?: boolean;
    __notePreviews: ImagePreviewMap;
    /** The last picture removed in the full-screen view. Undo puts it back. */
    __lastDeletedImage?: DeletedImage | null;
  }
}

export const post = (message: EditorMessage): void => window.host.send(message);

/** The only element of the page that scrolls. */
export const scroller = document.createElement('div');
scroller.id = 'scroller';
document.body.append(scroller);

/** Its children are the note's blocks. */
export const editableRoot = (): HTMLElement | null => scroller.querySelector('.ProseMirror');

/** Combines all calls within a frame into one. */
export function oncePerFrame(work: () => void): () => void {
  let isAsked = false;
  return () => {
    if (isAsked) return;
    isAsked = true;
    requestAnimationFrame(() => {
      isAsked = false;
      work();
    });
  };
}
