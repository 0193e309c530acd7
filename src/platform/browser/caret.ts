const isField = (target: EventTarget | null) =>
  target instanceof HTMLTextAreaElement || target instanceof HTMLInputElement;

/** A field that opens with a text is written on behind it. Browsers would begin before the text. */
export function beginBehindText(): void {
  const known = new WeakSet<EventTarget>();
  window.addEventListener(
    'focusin',
    ({ target }) => {
      if (!isField(target) || known.has(target)) return;
      known.add(target);
      // Whoever selects the whole text gives the focus first.
      queueMicrotask(() => {
        const { selectionStart, selectionEnd, value } = target;
        // A press puts the caret elsewhere afterwards. Fields without a caret say null.
        if (selectionStart === 0 && selectionEnd === 0) target.setSelectionRange(value.length, value.length);
      });
    },
    { capture: true },
  );
}
