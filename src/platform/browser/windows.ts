import { STOPS } from './arrow-keys';

type OpenWindow = { layer: HTMLElement; requestClose: () => void };

const open: OpenWindow[] = [];

/** For each window, the element that had the focus when it opened, and the buttons behind that one. */
let cameFrom: HTMLElement[][] = [];

export const topWindow = (): OpenWindow | undefined => open.at(-1);

/** Shows a window on top of all others. Nothing else can be used until the returned function is called. */
export function openWindow(layer: HTMLElement, requestClose: () => void): () => void {
  cameFrom.push(fromFocusOn());
  const own = { layer, requestClose };
  open.push(own);
  document.body.append(layer);
  shutOffTheRest();
  return () => {
    open.splice(open.indexOf(own), 1);
    shutOffTheRest();
    // Later, since the same press may open another window that takes the focus.
    queueMicrotask(giveFocusBack);
  };
}

/** Only the top window can be used; without one, everything except windows that are still closing. */
function shutOffTheRest(): void {
  const top = topWindow()?.layer;
  for (const part of document.body.children) {
    part.toggleAttribute('inert', top ? part !== top : part.hasAttribute('data-window'));
  }
}

function fromFocusOn(): HTMLElement[] {
  const { activeElement: focused, body } = document;
  if (!(focused instanceof HTMLElement) || focused === body) return [];
  const isBehind = (each: Node) => focused.compareDocumentPosition(each) & Node.DOCUMENT_POSITION_FOLLOWING;
  return [focused, ...[...body.querySelectorAll<HTMLElement>(STOPS)].filter(isBehind)];
}

const canBeUsed = (element: Element) => element.checkVisibility() && !element.closest('[inert]');

/**
 * The focus goes back to where the window was opened from, unless something else has taken it meanwhile. If that
 * button is gone, as with a deleted row, the next one gets it.
 */
function giveFocusBack(): void {
  const focused = document.activeElement;
  if (!focused || focused === document.body || !canBeUsed(focused)) {
    const places = cameFrom.toReversed().flat();
    places.find(canBeUsed)?.focus({ preventScroll: true });
  }
  if (open.length === 0) cameFrom = [];
}
