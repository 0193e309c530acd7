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

/** What the key presses although nobody else takes it for a press. */
function pressedBy({ key, target }: KeyboardEvent): HTMLElement | null {
  if (!(target instanceof HTMLElement) || isField(target)) return null;
  const role = target.getAttribute('role') ?? '';
  if (key === 'Enter' && role === 'link' && !target.hasAttribute('href')) return target;
  if (key === ' ' && TICKED.includes(role)) return target;
  const keys = document.querySelectorAll<HTMLElement>(`[aria-keyshortcuts="${CSS.escape(key)}"]`);
  return [...keys].findLast((each) => each.checkVisibility()) ?? null;
}

/** Links, boxes and the keys of a number pad can be pressed on a keyboard too, and arrows lead through menus. */
export function followKeyboard(): void {
  const keep = keepEarlyLetters();
  const press = (event: KeyboardEvent) => {
    if (event.altKey || event.ctrlKey || event.metaKey) return;
    const pressed = event.repeat ? null : pressedBy(event);
    if (moveFocus(event)) event.preventDefault();
    else if ((!pressed || event.key === ' ') && keep(event)) {
      // A blank between two words presses nothing.
      event.preventDefault();
      event.stopPropagation();
    } else if (pressed) {
      event.preventDefault();
      pressed.click();
    }
  };
  // Before a pressed button keeps the key to itself.
  window.addEventListener('keydown', press, { capture: true });
}
