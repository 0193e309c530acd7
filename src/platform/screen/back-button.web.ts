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

/** As on a phone, the first press leaves the field that is typed in. A window closes by itself. */
function goBack(event: KeyboardEvent): void {
  if (event.key !== 'Escape' || event.defaultPrevented || document.querySelector('[role="dialog"]')) return;
  const focused = document.activeElement;
  if (focused instanceof HTMLElement && focused.matches('input, textarea')) focused.blur();
  else handlers.at(-1)?.();
}

// Windows close when the key comes up: one that this press opens must not go with it.
document.addEventListener('keyup', goBack);
