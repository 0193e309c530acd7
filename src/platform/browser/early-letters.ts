const FIELD = 'input, textarea';
/** Letters typed longer than this before a field opens aren't meant for it. */
const PATIENCE_MS = 1500;
/** Keys that only modify the next letter. */
const BEFORE_LETTERS = ['Shift', 'AltGraph', 'CapsLock'];

/**
 * Keeps letters that are typed before a field has opened, and inserts them when it gets the focus. Only a
 * field that takes the focus by itself gets them, not one that is clicked or tabbed to.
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

  /** Keeps a key if it is a letter for a field that hasn't opened yet. Returns whether it was kept. */
  return ({ key, target, timeStamp }: KeyboardEvent): boolean => {
    if (timeStamp - last > PATIENCE_MS) drop();
    const isLetter = key.length === 1 && target instanceof Element && !target.matches(FIELD);
    // A space presses what has the focus, unless it stands between words.
    if (!isLetter || (key === ' ' && !letters)) {
      if (!BEFORE_LETTERS.includes(key)) drop();
      return false;
    }
    letters += key;
    last = timeStamp;
    return true;
  };
}
