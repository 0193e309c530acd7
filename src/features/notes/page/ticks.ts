import type { Editor } from '@tiptap/core';

const TAP_SLOP = 10;
/** How long ago a page that is still rolling has moved last. */
const ROLLING_MS = 100;

const boxAt = (target: EventTarget | null) =>
  target instanceof Element
    ? (target.closest('li > label')?.querySelector<HTMLInputElement>('input[type=checkbox]') ?? null)
    : null;

/** Lets one tick tasks without writing: a phone would open its keyboard over the list at each tick. */
export function tickWithoutKeyboard(editor: Editor): void {
  const { view } = editor;

  // The editor's library takes the focus for each tick.
  const tick = (event: Event) => {
    const box = boxAt(event.target);
    if (!box || !editor.isEditable || view.hasFocus()) return;
    event.stopPropagation();
    const place = view.posAtDOM(box.closest('li')!, 0) - 1;
    view.dispatch(editor.state.tr.setNodeAttribute(place, 'checked', box.checked));
  };
  view.dom.addEventListener('change', tick, { capture: true });

  // While the text has the focus, a web view opens the keyboard after each tap, unless the page has handled the finger.
  let start: Touch | null = null;
  let startedAt = 0;
  let scrolledAt = 0;
  const begin = ({ touches, timeStamp }: TouchEvent) => {
    start = touches.length === 1 ? touches[0]! : null;
    startedAt = timeStamp;
  };
  const end = (event: TouchEvent) => {
    const box = boxAt(event.target);
    const [finger] = event.changedTouches;
    if (!box || !start || !finger || !event.cancelable) return;
    if (Math.hypot(finger.clientX - start.clientX, finger.clientY - start.clientY) > TAP_SLOP) return;
    // A finger that stops the rolling page ticks nothing.
    if (scrolledAt > startedAt - ROLLING_MS) return;
    event.preventDefault();
    box.click();
  };
  view.dom.addEventListener('touchstart', begin, { passive: true });
  view.dom.addEventListener('touchend', end, { passive: false });
  const scrolled = ({ timeStamp }: Event) => {
    scrolledAt = timeStamp;
  };
  document.addEventListener('scroll', scrolled, { capture: true, passive: true });
}
