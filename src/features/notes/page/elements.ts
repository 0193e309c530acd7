import type { PageHost } from '@/platform/web-page/document';
import type { EditorMessage } from './messages';

declare global {
  interface Window {
    host: PageHost;
  }
}

export const post = (message: EditorMessage): void => window.host.send(message);

/** The only element of the page that scrolls. */
export const scroller = document.createElement('div');
scroller.id = 'scroller';
document.body.append(scroller);

/** Its children are the note's blocks. */
export const editableRoot = (): HTMLElement | null => scroller.querySelector('.ProseMirror');

/** One call for however many come within a frame. */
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
