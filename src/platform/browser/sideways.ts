/** After a pause of this length, turning the wheel counts as a new movement. */
const REST_MS = 200;

/** The innermost list around an element that can scroll sideways. */
export function sidewaysList(element: Element): Element | null {
  let list: Element | null = element;
  while (list && !(list.scrollWidth > list.clientWidth && canScroll(list))) list = list.parentElement;
  return list;
}

const canScroll = (element: Element) => ['auto', 'scroll'].includes(getComputedStyle(element).overflowX);

/** Scrolls a list as the mouse drags it, like a finger does. */
export function dragSideways(list: Element, { target, pointerId, clientX }: PointerEvent) {
  const from = list.scrollLeft + clientX;
  // Ends whatever else follows this pointer, as a browser does when a finger begins to scroll.
  const given = { bubbles: true, pointerId, pointerType: 'mouse' };
  target?.dispatchEvent(new PointerEvent('pointercancel', given));
  return (event: PointerEvent) => {
    list.scrollLeft = from - event.clientX;
  };
}

/**
 * Lets the wheel scroll the sideways list under the mouse. While the page scrolls, lists that pass under the
 * mouse don't stop it.
 */
export function followWheel(): void {
  let last = Number.NEGATIVE_INFINITY;
  let list: Element | null = null;
  const turn = (event: WheelEvent) => {
    if (event.timeStamp - last > REST_MS) {
      list = event.target instanceof Element ? sidewaysList(event.target) : null;
    }
    last = event.timeStamp;
    if (!list || event.deltaX || event.ctrlKey || event.shiftKey) return;
    const before = list.scrollLeft;
    list.scrollLeft += event.deltaY;
    if (list.scrollLeft !== before) event.preventDefault();
  };
  window.addEventListener('wheel', turn, { passive: false });
}
