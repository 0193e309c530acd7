import { moveFocus } from './arrow-keys';
import { keepEarlyLetters } from './early-letters';

const TICKED = [
  'checkbox',
  'switch',
  'radio',
  'tab',
  'option',
  'menuitem',
  'menuitemcheckbox',
  'menuitemradio',
];

const isField = (element: Element) => element.matches('input, textarea, [contenteditable]');

/** The element that the key should press, where neither the browser nor the element does so by itself. */
function pressedBy({ key, target }: KeyboardEvent): HTMLElement | null {
  if (!(target instanceof HTMLElement) || isField(target)) return null;
  const role = target.getAttribute('role') ?? '';
  if (key === 'Enter' && role === 'link' && !target.hasAttribute('href')) return target;
  if (key === ' ' && TICKED.includes(role)) return target;
  const keys = document.querySelectorAll<HTMLElement>(`[aria-keyshortcuts="${CSS.escape(key)}"]`);
  return [...keys].findLast((each) => each.checkVisibility()) ?? null;
}

/** Lets keys press links, checkboxes and on-screen number pads, and arrow keys move the focus in menus. */
export function followKeyboard(): void {
  const keep = keepEarlyLetters();
  const press = (event: KeyboardEvent) => {
    if (event.altKey || event.ctrlKey || event.metaKey) return;
    const pressed = event.repeat ? null : pressedBy(event);
    if (moveFocus(event)) event.preventDefault();
    else if ((!pressed || event.key === ' ') && keep(event)) {
      // A space between two words presses nothing.
      event.preventDefault();
      event.stopPropagation();
    } else if (pressed) {
      event.preventDefault();
      pressed.click();
    }
  };
  // In the capture phase: a button with the focus would stop the event.
  window.addEventListener('keydown', press, { capture: true });
}
