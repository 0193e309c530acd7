/** A wheel that rests for so long begins anew. */
const REST_MS = 200;

/** The list around an element that has more to show at its sides. */
export function sidewaysList(element: Element): Element | null {
  let list: Element | null = element;
  while (list && !(list.scrollWidth > list.clientWidth && canScroll(list))) list = list.parentElement;
  return list;
}

const canScroll = (element: Element) => ['auto', 'scroll'].includes(getComputedStyle(element).overflowX);

/** Moves a list with the mouse that drags it, as a finger does. */
export function dragSideways(list: Element, { target, pointerId, clientX }: PointerEvent) {
  const from = list.scrollLeft + clientX;
  // As when a finger moves a list: whoever else followed it has to let go.
  const given = { bubbles: true, pointerId, pointerType: 'mouse' };
  target?.dispatchEvent(new PointerEvent('pointercancel', given));
  return (event: PointerEvent) => {
    list.scrollLeft = from - event.clientX;
  };
}

/** A wheel moves the list under the mouse, too. A page on its way down isn't held up by those that it passes. */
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
