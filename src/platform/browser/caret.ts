const isField = (target: EventTarget | null) =>
  target instanceof HTMLTextAreaElement || target instanceof HTMLInputElement;

/** Puts the caret behind a field's text when it first gets the focus. Browsers put it before the text. */
export function beginBehindText(): void {
  const known = new WeakSet<EventTarget>();
  window.addEventListener(
    'focusin',
    ({ target }) => {
      if (!isField(target) || known.has(target)) return;
      known.add(target);
      // Code that selects the whole text does so after setting the focus: let it go first.
      queueMicrotask(() => {
        const { selectionStart, selectionEnd, value } = target;
        // A click moves the caret only afterwards, to its own place. Fields without a caret return null.
        if (selectionStart === 0 && selectionEnd === 0) target.setSelectionRange(value.length, value.length);
      });
    },
    { capture: true },
  );
}
