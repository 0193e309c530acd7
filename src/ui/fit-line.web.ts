const SMALLEST = 0.78;

/** What a phone does by itself. A text that would become too small takes a second line. */
function shrink(text: HTMLElement) {
  text.style.fontSize = '';
  text.style.whiteSpace = 'nowrap';
  if (text.scrollWidth <= text.clientWidth) return;
  const { fontSize, paddingLeft, paddingRight } = getComputedStyle(text);
  const padding = Number.parseFloat(paddingLeft) + Number.parseFloat(paddingRight);
  const scale = (text.clientWidth - padding) / (text.scrollWidth - padding);
  if (scale < SMALLEST) text.style.whiteSpace = '';
  else text.style.fontSize = `${Number.parseFloat(fontSize) * scale - 0.1}px`;
}

// A frame later: a size that changes while sizes are told of counts as an error.
const resized = new ResizeObserver((entries) =>
  requestAnimationFrame(() => {
    for (const { target } of entries) shrink(target as HTMLElement);
  }),
);

function watch(text: unknown) {
  if (!(text instanceof HTMLElement)) return;
  shrink(text);
  resized.observe(text);
}

/** Shrinks a text a little where it is too long for its line. */
export const fitLine = { numberOfLines: 2, ref: watch } as const;
