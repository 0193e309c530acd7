import { topWindow } from '../browser/windows';

const handlers: (() => void)[] = [];

/** In a browser, Escape takes the place of the phone's button. "Back" does so only to close a window. */
export function captureBackButton(handle: () => void): () => void {
  const own = () => handle();
  handlers.push(own);
  return () => {
    handlers.splice(handlers.indexOf(own), 1);
  };
}

/** Closes the top window, as on a phone. Without one, the first press only takes the focus from a field. */
function pressEscape(event: KeyboardEvent): void {
  if (event.key !== 'Escape' || event.repeat || event.isComposing) return;
  const window = topWindow();
  const focused = document.activeElement;
  if (window) window.requestClose();
  else if (focused instanceof HTMLElement && focused.matches('input, textarea')) focused.blur();
  else handlers.at(-1)?.();
}

// In the capture phase: text fields stop key events.
document.addEventListener('keydown', pressEscape, { capture: true });

const { history, navigation } = window;
const go = history.go.bind(history);
let lastStep = 0;
let isOwnStep = false;
let isReturning = false;

// The router's own steps close nothing.
history.go = (steps) => {
  isOwnStep = true;
  go(steps);
};

// The button may skip pages, and browsers tell it only here. Firefox doesn't always say from where.
const placeNow = () => navigation?.currentEntry?.index ?? 0;
let place = placeNow();
navigation?.addEventListener('currententrychange', () => {
  lastStep = placeNow() - place;
  place += lastStep;
});

/** A browser has already gone back when it tells of it. If that was to close a window, it returns to the page. */
function pressBack(event: PopStateEvent): void {
  const shown = topWindow();
  if (isReturning) {
    event.stopImmediatePropagation();
  } else if (shown && lastStep && !isOwnStep) {
    event.stopImmediatePropagation();
    isReturning = true;
    go(-lastStep);
    shown.requestClose();
    return;
  }
  isReturning = false;
  isOwnStep = false;
}

window.addEventListener('popstate', pressBack, { capture: true });
