const WAYS: Record<string, readonly [x: number, y: number]> = {
  ArrowLeft: [-1, 0],
  ArrowRight: [1, 0],
  ArrowUp: [0, -1],
  ArrowDown: [0, 1],
};

/** Within these, arrow keys move the focus from one choice to the next. Elsewhere they scroll the page. */
const CHOICES = '[role="dialog"], [role="menu"], [role="tablist"], [role="radiogroup"], [role="toolbar"]';
/** What the Tab key stops at, except fields. */
export const STOPS = '[tabindex="0"], button:not([tabindex], [disabled])';
const FIELD = 'input, textarea, [contenteditable]';
/** The weight of the distance to the side, so that choices straight ahead come first. */
const ASIDE = 3;

const middle = (element: Element) => {
  const { left, top, width, height } = element.getBoundingClientRect();
  return [left + width / 2, top + height / 2] as const;
};

/** The distance to an element in the arrow's direction; infinite if it doesn't lie there. */
function distance(from: Element, to: Element, [wayX, wayY]: readonly [x: number, y: number]): number {
  const [fromX, fromY] = middle(from);
  const [x, y] = middle(to);
  const ahead = (x - fromX) * wayX + (y - fromY) * wayY;
  const aside = Math.abs((x - fromX) * wayY) + Math.abs((y - fromY) * wayX);
  return ahead > 1 ? ahead + aside * ASIDE : Number.POSITIVE_INFINITY;
}

/** Moves the focus to the nearest choice in the arrow's direction. Returns whether there was one. */
export function moveFocus({ key, target }: KeyboardEvent): boolean {
  const way = WAYS[key];
  if (!way || !(target instanceof HTMLElement) || target.matches(FIELD)) return false;
  const group = target.closest(CHOICES);
  // A text that is longer than its box scrolls with these keys by itself.
  if (!group || (target !== group && target.scrollHeight > target.clientHeight + 1 && way[1])) return false;
  // If the window itself has the focus, go to its menu's entries first, not to the button that closes it.
  const place = (target === group && group.querySelector('[role="menu"]')) || group;
  const choices = [...place.querySelectorAll<HTMLElement>(STOPS)].filter(
    (each) => each !== target && !each.matches(FIELD) && each.checkVisibility(),
  );
  const far = target === group ? () => 0 : (each: Element) => distance(target, each, way);
  const nearest = choices.reduce<HTMLElement | undefined>(
    (best, each) => (far(each) < (best ? far(best) : Number.POSITIVE_INFINITY) ? each : best),
    undefined,
  );
  nearest?.focus();
  return nearest !== undefined;
}
