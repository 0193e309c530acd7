// Parts of a window that can name it. The first one with a label counts.
const ITS_OWN = ['[role="heading"], h1, h2, h3', '[role="menu"][aria-label]'];
const ITS_TEXTS = ['[aria-label]:not(button, input, textarea, [role])', '[dir="auto"]:not(button *)'];

const SIGNS = '[aria-hidden="true"]';

function textOf(element: Element): string {
  const copy = element.cloneNode(true) as Element;
  for (const sign of copy.querySelectorAll(SIGNS)) sign.remove();
  return copy.textContent?.trim() ?? '';
}

const labelOf = (element: Element) => element.getAttribute('aria-label') || textOf(element);

function firstLabel(dialog: Element, selectors: string[]): string {
  const elements = selectors.flatMap((selector) => [...dialog.querySelectorAll(selector)]);
  for (const element of elements) {
    const label = labelOf(element);
    if (label) return label;
  }
  return '';
}

/** The label of the button that is being pressed: it names a menu without a heading. */
export function nameOfPressed(): string {
  const pressed = document.activeElement;
  return pressed?.matches('button, [role]:not([role="dialog"])') ? labelOf(pressed) : '';
}

/** Tells screen readers what a window is about. */
export function nameDialog(dialog: HTMLElement, pressed: string): () => void {
  const name = () => {
    const label = firstLabel(dialog, ITS_OWN) || pressed || firstLabel(dialog, ITS_TEXTS);
    if (label !== dialog.getAttribute('aria-label')) dialog.setAttribute('aria-label', label);
  };
  name();
  const changes = new MutationObserver(name);
  changes.observe(dialog, { childList: true, subtree: true, characterData: true });
  return () => changes.disconnect();
}
