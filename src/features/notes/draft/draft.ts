export type DraftOutcome = {
  /** Called with the text; for an empty draft, `onCancel` instead. Only one of them, and only once. */
  onCommit?: (text: string) => void;
  onCancel?: () => void;
};

/** Holds the typed text until the draft is finished, which happens only once. */
export function createDraft(initialText: string) {
  let text = initialText;
  let isFinished = false;
  let outcome: DraftOutcome = {};
  return {
    change(next: string) {
      text = next;
    },
    /** Only the callbacks passed last are called. */
    handTo(next: DraftOutcome) {
      outcome = next;
    },
    finish() {
      if (isFinished) return;
      isFinished = true;
      const written = withoutLastLines(text);
      if (written.trim()) outcome.onCommit?.(written);
      else outcome.onCancel?.();
    },
  };
}

/** Leaves out the empty lines at the end. Blanks behind the last words stay. */
export function withoutLastLines(text: string): string {
  const lineEnd = text.indexOf('\n', text.trimEnd().length);
  return lineEnd === -1 ? text : text.slice(0, lineEnd);
}
