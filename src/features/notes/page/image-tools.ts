import type { Editor } from '@tiptap/core';
import { editableRoot, post } from './elements';
import { storedSource } from './note-image';

const MIN_IMAGE_WIDTH = 60;
/** A second press within this time counts as the same one. */
const TAP_REPEAT_GUARD_MS = 500;
const TAP_SLOP = 10;
const HANDLE_SIZE = 30;
/** Nearer to the edge, a phone takes a finger that drags the handle inwards for one that goes back. */
const EDGE = 44;

const handle = document.createElement('div');
handle.className = 'handle';
handle.hidden = true;
document.body.append(handle);

let chosen: HTMLImageElement | null = null;

const imageAt = (target: EventTarget | null): HTMLImageElement | null =>
  target instanceof HTMLImageElement && editableRoot()?.contains(target) ? target : null;

function placeHandle(): void {
  handle.hidden = !chosen?.isConnected;
  if (handle.hidden || !chosen) return;
  const { right, bottom } = chosen.getBoundingClientRect();
  handle.style.left = `${Math.min(right, innerWidth - EDGE) - HANDLE_SIZE / 2}px`;
  handle.style.top = `${bottom - HANDLE_SIZE / 2}px`;
}

function choose(image: HTMLImageElement | null): void {
  if (!!image !== !!chosen) post({ type: 'note-image-select', payload: !!image });
  chosen?.classList.remove('chosen');
  chosen = image;
  chosen?.classList.add('chosen');
  placeHandle();
}

/** Resizes a picture to the wanted width, within its limits, and returns the new width. */
function resize(image: HTMLImageElement, wanted: number): number {
  const root = editableRoot();
  const style = root && getComputedStyle(root);
  const room = style
    ? root.clientWidth - Number.parseFloat(style.paddingLeft) - Number.parseFloat(style.paddingRight)
    : wanted;
  const width = Math.round(Math.min(room, Math.max(MIN_IMAGE_WIDTH, wanted)));
  image.style.width = `${width}px`;
  image.style.height = 'auto';
  placeHandle();
  return width;
}

/** Lets one press, pinch and drag the pictures of a note. */
export function installImageTools(editor: Editor): void {
  let lastPress = 0;
  let tap: { image: HTMLImageElement; x: number; y: number } | null = null;
  let pinch: { distance: number; width: number; result?: number } | null = null;
  let drag: { x: number; width: number; result?: number } | null = null;

  function saveWidth(image: HTMLImageElement, width: number) {
    const near = editor.view.posAtDOM(image, 0);
    const position = [near, near - 1].find((place) => editor.state.doc.nodeAt(place)?.type.name === 'image');
    if (position === undefined) return;
    const { attrs } = editor.state.doc.nodeAt(position)!;
    editor.view.dispatch(
      editor.state.tr.setNodeMarkup(position, undefined, { ...attrs, width, height: null }),
    );
  }

  function press(image: HTMLImageElement) {
    if (Date.now() - lastPress < TAP_REPEAT_GUARD_MS) return;
    lastPress = Date.now();
    // The keyboard should stay closed while a picture is selected.
    editor.commands.blur();
    if (image === chosen || !editor.isEditable)
      post({ type: 'note-image-press', payload: storedSource(image) });
    else choose(image);
  }

  const stop = (event: Event) => {
    event.preventDefault();
    event.stopPropagation();
  };
  const distance = ([a, b]: TouchList) => Math.hypot(a!.clientX - b!.clientX, a!.clientY - b!.clientY);
  const onPage = { capture: true, passive: false };

  handle.addEventListener(
    'pointerdown',
    (event) => {
      if (!chosen) return;
      stop(event);
      handle.setPointerCapture(event.pointerId);
      drag = { x: event.clientX, width: chosen.offsetWidth };
    },
    { passive: false },
  );
  handle.addEventListener('pointermove', (event) => {
    if (drag && chosen) drag.result = resize(chosen, drag.width + event.clientX - drag.x);
  });
  const endDrag = () => {
    if (drag?.result && chosen) saveWidth(chosen, drag.result);
    drag = null;
  };
  handle.addEventListener('pointerup', endDrag);
  handle.addEventListener('pointercancel', endDrag);

  document.addEventListener(
    'touchstart',
    (event) => {
      const { touches } = event;
      const [first, second] = touches;
      tap = null;
      if (touches.length === 2) {
        const image = imageAt(first!.target) ?? imageAt(second!.target);
        if (!image || !editor.isEditable) return;
        event.preventDefault();
        choose(image);
        pinch = { distance: distance(touches), width: image.offsetWidth };
      } else {
        const image = imageAt(event.target);
        if (image) tap = { image, x: first!.clientX, y: first!.clientY };
      }
    },
    onPage,
  );
  document.addEventListener(
    'touchmove',
    (event) => {
      const [first] = event.touches;
      if (pinch && event.touches.length === 2) {
        stop(event);
        if (chosen) pinch.result = resize(chosen, (pinch.width * distance(event.touches)) / pinch.distance);
      } else if (tap && Math.hypot(first!.clientX - tap.x, first!.clientY - tap.y) > TAP_SLOP) tap = null;
    },
    onPage,
  );
  document.addEventListener(
    'touchend',
    (event) => {
      if (pinch) {
        stop(event);
        if (event.touches.length > 1) return;
        if (pinch.result && chosen) saveWidth(chosen, pinch.result);
        pinch = null;
      } else if (tap) {
        stop(event);
        press(tap.image);
        tap = null;
      }
    },
    onPage,
  );
  document.addEventListener('touchcancel', () => {
    tap = null;
    pinch = null;
  });
  document.addEventListener(
    'mousedown',
    (event) => {
      if (imageAt(event.target)) stop(event);
    },
    true,
  );
  document.addEventListener(
    'click',
    (event) => {
      const image = imageAt(event.target);
      if (image) {
        stop(event);
        press(image);
      } else if (event.target !== handle) choose(null);
    },
    true,
  );

  const watch = new MutationObserver(() => {
    if (chosen && !chosen.isConnected) choose(null);
    else placeHandle();
  });
  watch.observe(document.body, { childList: true, subtree: true });
  document.addEventListener('scroll', placeHandle, { capture: true, passive: true });
  addEventListener('resize', placeHandle);
  window.__noteImageTools = true;
}
