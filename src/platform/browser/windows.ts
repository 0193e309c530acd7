type OpenWindow = { layer: HTMLElement; requestClose: () => void };

const open: OpenWindow[] = [];

/** The elements that had the focus when a window opened. */
let cameFrom: HTMLElement[] = [];

export const topWindow = (): OpenWindow | undefined => open.at(-1);

/** Shows a window on top of all others. Nothing else can be used until the returned function is called. */
export function openWindow(layer: HTMLElement, requestClose: () => void): () => void {
  if (document.activeElement instanceof HTMLElement) cameFrom.push(document.activeElement);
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

const canBeUsed = (element: Element) => element.isConnected && !element.closest('[inert]');

/** The focus goes back to where the window was opened from, unless something else has taken it meanwhile. */
function giveFocusBack(): void {
  const focused = document.activeElement;
  if (!focused || focused === document.body || !canBeUsed(focused)) {
    cameFrom.findLast((each) => each !== document.body && canBeUsed(each))?.focus({ preventScroll: true });
  }
  if (open.length === 0) cameFrom = [];
}
