import { dragSideways, sidewaysList } from './sideways';

const FIELD = 'input, textarea, [contenteditable]';
const PRESSED = '[tabindex="0"], [data-row]';
/** A press that moves farther than this becomes a drag. */
const SLOP = 10;

const isIn = (event: Event, selector: string) =>
  event.target instanceof Element && event.target.closest(selector) !== null;

/**
 * Swipes, pulls and menus need touch events, which a mouse doesn't send: they are made from mouse events
 * here. Plain presses need none, since browsers report them in the same way for both.
 */
export function followMouse(): void {
  let start: { x: number; y: number; target: Element } | null = null;
  let hasMoved = false;
  let moveList: ((event: PointerEvent) => void) | null = null;

  const touch = (type: string, { clientX, clientY, pageX, pageY }: PointerEvent) => {
    if (!start) return;
    const { target } = start;
    const finger = { identifier: 0, target, clientX, clientY, pageX, pageY };
    const touches = type === 'touchstart' || type === 'touchmove' ? [finger] : [];
    const event = new Event(type, { bubbles: true, cancelable: true });
    target.dispatchEvent(Object.assign(event, { touches, targetTouches: touches, changedTouches: [finger] }));
  };
  const end = (type: string) => (event: PointerEvent) => {
    if (!event.isTrusted) return;
    touch(type, event);
    start = null;
  };
  /** The direction of the first real movement decides whether a list is dragged sideways. */
  const begin = (event: PointerEvent) => {
    if (!start) return;
    const [x, y] = [event.clientX - start.x, event.clientY - start.y];
    hasMoved = Math.hypot(x, y) > SLOP;
    const list = hasMoved && Math.abs(x) > Math.abs(y) && !isIn(event, FIELD) && sidewaysList(start.target);
    moveList = list ? dragSideways(list, event) : null;
  };

  const first = { capture: true };
  window.addEventListener(
    'pointerdown',
    (event) => {
      hasMoved = false;
      start = null;
      moveList = null;
      if (event.pointerType !== 'mouse' || event.button !== 0 || !(event.target instanceof Element)) return;
      start = { x: event.clientX, y: event.clientY, target: event.target };
    },
    first,
  );
  // As with a finger, only after everybody has got the pointer's own event.
  window.addEventListener('pointerdown', (event) => touch('touchstart', event));
  window.addEventListener(
    'pointermove',
    (event) => {
      if (!start) return;
      if (!hasMoved) begin(event);
      moveList?.(event);
      touch('touchmove', event);
    },
    first,
  );
  window.addEventListener('pointerup', end('touchend'), first);
  window.addEventListener('pointercancel', end('touchcancel'), first);

  // React Native's press handling gets the mouse events as well, and would count each press twice.
  for (const type of ['touchstart', 'touchmove', 'touchend', 'touchcancel']) {
    document.body.addEventListener(type, (event) => {
      if (!event.isTrusted) event.stopPropagation();
    });
  }

  const refuse = (event: Event) => {
    event.preventDefault();
    event.stopPropagation();
  };
  window.addEventListener('click', (event) => hasMoved && !isIn(event, FIELD) && refuse(event), first);
  // Otherwise a swipe would select the row's text, or drag its picture.
  window.addEventListener('dragstart', (event) => !isIn(event, FIELD) && refuse(event), first);
  window.addEventListener(
    'selectstart',
    (event) => {
      const node = event.target as Node;
      const element = node instanceof Element ? node : node.parentElement;
      if (!start || !element || element.closest(FIELD)) return;
      if (element.closest(PRESSED) || sidewaysList(element)) event.preventDefault();
    },
    first,
  );
}
