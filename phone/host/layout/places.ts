import type { DrawnView } from '../screen.ts';
import type { Box, Size } from './boxes.ts';

/** A view at its place on the screen. */
export type Place = {
  view: DrawnView;
  props: DrawnView['props'];
  box: Box;
  around: Place[];
  inside: Place[];
};

export type Layout = {
  screen: Size;
  /** How much larger than designed the letters are. */
  letters: number;
  boxOf: (view: DrawnView) => Box;
  /** The properties, with what animated styles have made of them. */
  propsOf: (view: DrawnView) => DrawnView['props'];
};

const isScroll = ({ view }: Place) => /^(RCT|AndroidHorizontal)ScrollView$/.test(view.kind);
const cutsOff = (place: Place) => isScroll(place) || place.props.overflow === 'hidden';

function movedBy(transform: unknown) {
  const by = { x: 0, y: 0, scale: 1 };
  for (const step of Array.isArray(transform) ? transform : []) {
    by.x += Number(step.translateX ?? 0);
    by.y += Number(step.translateY ?? 0);
    by.scale *= Number(step.scale ?? 1);
  }
  return by;
}

/** What can be seen of a view and all within, after everything that scrolls was moved on by so much. */
export function placesIn(view: DrawnView, layout: Layout, scrolled: number, around: Place[] = []): Place[] {
  const props = layout.propsOf(view);
  const by = movedBy(props.transform);
  if (props.display === 'none' || Number(props.opacity ?? 1) < 0.05 || by.scale < 0.05) return [];
  const own = layout.boxOf(view);
  const outer = around.at(-1);
  const start = { x: outer?.box.x ?? 0, y: outer?.box.y ?? 0 };
  if (outer && isScroll(outer)) {
    const isFlat = outer.view.kind !== 'RCTScrollView';
    start.x -= isFlat ? Math.max(0, Math.min(scrolled, own.width - outer.box.width)) : 0;
    start.y -= isFlat ? 0 : Math.max(0, Math.min(scrolled, own.height - outer.box.height));
  }
  const box = { ...own, x: start.x + own.x + by.x, y: start.y + own.y + by.y };
  const place: Place = { view, props, box, around, inside: [] };
  if (view.kind === 'RCTText' || view.kind.startsWith('RNSVG')) return [place];
  const shown = view.kind === 'RNSScreenStack' ? view.children.slice(-1) : view.children;
  // Windows are looked at by themselves. In the other one, a development build tells what it has noticed.
  const inner = shown.filter(({ kind }) => kind !== 'ModalHostView' && kind !== 'SafeAreaView');
  place.inside = inner.flatMap((child) => placesIn(child, layout, scrolled, [...around, place]));
  return [place];
}

export const allOf = (place: Place): Place[] => [place, ...place.inside.flatMap(allOf)];

function common(one: Box, other: Box): Box {
  const x = Math.max(one.x, other.x);
  const y = Math.max(one.y, other.y);
  const width = Math.min(one.x + one.width, other.x + other.width) - x;
  const height = Math.min(one.y + one.height, other.y + other.height) - y;
  return { x, y, width: Math.max(0, width), height: Math.max(0, height) };
}

/** The part of a view that is on the screen and that nothing around it cuts off. */
export const shownPart = ({ box, around }: Place, screen: Size): Box =>
  around
    .filter(cutsOff)
    .reduce((part, outer) => common(part, outer.box), common(box, { x: 0, y: 0, ...screen }));

/** What a finger touches there. */
export function touched(place: Place, x: number, y: number): Place | undefined {
  const { box, props } = place;
  const isIn = x >= box.x && x < box.x + box.width && y >= box.y && y < box.y + box.height;
  if (props.pointerEvents === 'none' || (cutsOff(place) && !isIn)) return undefined;
  const height = (inner: Place) => Number(inner.props.zIndex ?? 0);
  const inside = props.pointerEvents === 'box-only' ? [] : place.inside;
  for (const inner of inside.toSorted((one, other) => height(one) - height(other)).reverse()) {
    const found = touched(inner, x, y);
    if (found) return found;
  }
  return isIn && props.pointerEvents !== 'box-none' ? place : undefined;
}
