import { topWindow } from '../browser/windows';

const handlers: (() => void)[] = [];

/** A browser's own back button moves through its history and can't be captured; Escape does the same for us. */
export function captureBackButton(handle: () => void): () => void {
  const own = () => handle();
  handlers.push(own);
  return () => {
    handlers.splice(handlers.indexOf(own), 1);
  };
}

export const leaveWindow = (): void => undefined;

/** As on a phone, the press closes the window on top. Without one, it first leaves the field that is typed in. */
function goBack(event: KeyboardEvent): void {
  if (event.key !== 'Escape' || event.repeat || event.isComposing) return;
  const window = topWindow();
  const focused = document.activeElement;
  if (window) window.requestClose();
  else if (focused instanceof HTMLElement && focused.matches('input, textarea')) focused.blur();
  else handlers.at(-1)?.();
}

// Fields keep their keys to themselves.
document.addEventListener('keydown', goBack, { capture: true });
