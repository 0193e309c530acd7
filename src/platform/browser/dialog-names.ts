// Icons are letters of a font of their own.
const ICONS = /[\u{e000}-\u{f8ff}\u{f0000}-\u{10ffff}]/gu;

const textOf = (element: Element) => element.textContent?.replace(ICONS, '').trim();

// The first that is there names the window; the buttons of a menu do so only when there is nothing else.
const NAMING = [
  '[role="heading"], h1, h2, h3',
  '[aria-label]:not(button, input, textarea, [role])',
  '[dir="auto"]:not(button *)',
  'button',
];

function nameOf(dialog: Element): string {
  for (const naming of NAMING) {
    for (const element of dialog.querySelectorAll(naming)) {
      const name = element.getAttribute('aria-label') || textOf(element);
      if (name) return name;
    }
  }
  return '';
}

/** Tells screen readers what each window that opens is about, as a phone does by itself. */
export function nameDialogs(): void {
  const name = () => {
    for (const dialog of document.querySelectorAll('[role="dialog"]')) {
      const now = nameOf(dialog);
      if (now && dialog.getAttribute('aria-label') !== now) dialog.setAttribute('aria-label', now);
    }
  };
  const inside = new MutationObserver(name);
  // Each window is a child of the body, and becomes a dialog once it is shown.
  const changes = { childList: true, subtree: true, attributeFilter: ['role'] };
  new MutationObserver((added) => {
    for (const { addedNodes } of added) for (const node of addedNodes) inside.observe(node, changes);
    name();
  }).observe(document.body, { childList: true });
}
