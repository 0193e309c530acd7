import { topWindow } from '../browser/windows';

const handlers: (() => void)[] = [];

/** A browser's back button moves through its history and can't be captured, so Escape takes its place. */
export function captureBackButton(handle: () => void): () => void {
  const own = () => handle();
  handlers.push(own);
  return () => {
    handlers.splice(handlers.indexOf(own), 1);
  };
}

export const leaveWindow = (): void => undefined;

/** Closes the top window, as on a phone. Without one, the first press only takes the focus from a field. */
function goBack(event: KeyboardEvent): void {
  if (event.key !== 'Escape' || event.repeat || event.isComposing) return;
  const window = topWindow();
  const focused = document.activeElement;
  if (window) window.requestClose();
  else if (focused instanceof HTMLElement && focused.matches('input, textarea')) focused.blur();
  else handlers.at(-1)?.();
}

// In the capture phase: text fields stop key events.
document.addEventListener('keydown', goBack, { capture: true });
