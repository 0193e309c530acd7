import type { DrawnView } from './screen.ts';

type Style = Record<string, unknown>;

const flat = (style: unknown): Style => {
  if (Array.isArray(style)) return Object.assign({}, ...style.map(flat));
  return style && typeof style === 'object' ? (style as Style) : {};
};

/** Styles that are meant for browsers only. */
const notForPhones = new Set(['fieldSizing']);

/** The padding above and below a field, taken together, that a phone adds unless the field sets its own. */
const FIELD_PADDING = 21;
const PADDINGS = ['padding', 'paddingVertical', 'paddingTop', 'paddingBottom'];

const hasButton = (view: DrawnView): boolean =>
  !!view.handle.memoizedProps?.onClick || view.children.some(hasButton);

function faultsOf(view: DrawnView, above: readonly DrawnView[]): string[] {
  const style = flat(view.handle.memoizedProps?.style);
  const faults = Object.entries(style)
    .filter(([name, value]) => value != null && !(name in view.props) && !notForPhones.has(name))
    .map(([name, value]) => `${view.kind}: a phone has no style "${name}: ${value}"`);

  const isField = view.kind === 'AndroidTextInput';
  const room = Number(style.height) - FIELD_PADDING - Number(style.fontSize) * 1.3;
  if (isField && room < 0 && !PADDINGS.some((name) => name in style)) {
    faults.push(`A field ${style.height} high cuts off its text for want of its own vertical padding`);
  }

  const window = above.findLastIndex(({ kind }) => kind === 'ModalHostView');
  const isDeaf = window >= 0 && !above.slice(window).some(({ kind }) => kind === 'RNGestureHandlerRootView');
  if (view.kind === 'RNGestureHandlerDetector' && isDeaf) {
    faults.push('A gesture in a window without a gesture root of its own is never felt');
  }
  const [child] = view.children;
  if (view.kind === 'RNGestureHandlerDetector' && child?.props.position === 'absolute' && hasButton(child)) {
    if (child.props.transform) faults.push('A transform moves buttons out of their gesture: taps get lost');
  }
  const widths = view.children.map((one) => flat(one.handle.memoizedProps?.style).width);
  const columns = typeof widths[0] === 'string' ? 100 / Number.parseFloat(widths[0]) : 0;
  const isTight = columns > 2.5 && Math.abs(columns - Math.round(columns)) < 1e-6;
  if (style.flexWrap === 'wrap' && isTight && widths.length >= columns) {
    faults.push(`Rounding moves the last of ${Math.round(columns)} columns to the next row on some phones`);
  }
  const around = above.slice(window + 1).filter(({ kind }) => kind === 'RNGestureHandlerDetector');
  if (view.kind === 'AndroidHorizontalScrollView' && around.length > 0 && around.at(-1) !== above.at(-1)) {
    faults.push('The swipes around take the touches of what scrolls sideways: see `SidewaysScroll`');
  }
  return faults;
}

/** Faults in the drawn views that show only on a phone. */
export const findFaults = (views: readonly DrawnView[], above: readonly DrawnView[] = []): string[] => [
  ...new Set(
    views.flatMap((view) => [...faultsOf(view, above), ...findFaults(view.children, [...above, view])]),
  ),
];
