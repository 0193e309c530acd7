const FIELD = 'input, textarea';
/** Who waits longer for a field doesn't mean the letters for it. */
const PATIENCE_MS = 1500;
/** Held down or pressed for the letter that follows. */
const BEFORE_LETTERS = ['Shift', 'AltGraph', 'CapsLock'];

/**
 * Who opens a field and types at once may be faster than the screen: what comes before the field does is kept,
 * and goes into it. Only a field that takes the focus by itself gets it, not one that is clicked or tabbed to.
 */
export function keepEarlyLetters() {
  let letters = '';
  let last = 0;
  const drop = () => {
    letters = '';
  };

  window.addEventListener('pointerdown', drop, { capture: true });
  window.addEventListener('focusin', ({ target, timeStamp }) => {
    if (!letters || !(target instanceof HTMLElement) || !target.matches(FIELD)) return;
    const kept = timeStamp - last < PATIENCE_MS ? letters : '';
    drop();
    queueMicrotask(() => {
      if (kept && document.activeElement === target) document.execCommand('insertText', false, kept);
    });
  });

  /** Takes a key that nobody else wants. Tells whether it belongs to a text that has begun. */
  return ({ key, target, timeStamp }: KeyboardEvent): boolean => {
    if (timeStamp - last > PATIENCE_MS) drop();
    const isLetter = key.length === 1 && target instanceof Element && !target.matches(FIELD);
    // A blank is a press, unless it stands between words.
    if (!isLetter || (key === ' ' && !letters)) {
      if (!BEFORE_LETTERS.includes(key)) drop();
      return false;
    }
    letters += key;
    last = timeStamp;
    return true;
  };
}
