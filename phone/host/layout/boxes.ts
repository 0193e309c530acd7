import Yoga, { type Node } from 'yoga-layout';
import type { DrawnView } from '../screen.ts';
import { measureText } from './text.ts';

export type Size = { width: number; height: number };
export type Box = Size & { x: number; y: number };

const config = Yoga.Config.create();
// As React Native sets it on a phone with three pixels to a point.
config.setPointScaleFactor(3);
config.setErrata(Yoga.ERRATA_ALL);

const edges = ['', 'Horizontal', 'Vertical', 'Top', 'Right', 'Bottom', 'Left', 'Start', 'End'];
type SetStyle = (node: Node, value: never) => unknown;

/** The engine's number for a word such as `flex-start`. */
const constant = (kind: string, word: string) =>
  Yoga[
    `${kind}_${word.replace('nowrap', 'no-wrap').toUpperCase().replaceAll('-', '_')}` as 'EDGE_ALL'
  ] as never;
const edge = (name: string) => constant('EDGE', name || 'all');

const styles: Record<string, SetStyle> = {
  flexDirection: (node, word) => node.setFlexDirection(constant('FLEX_DIRECTION', word)),
  flexWrap: (node, word) => node.setFlexWrap(constant('WRAP', word)),
  justifyContent: (node, word) => node.setJustifyContent(constant('JUSTIFY', word)),
  alignItems: (node, word) => node.setAlignItems(constant('ALIGN', word)),
  alignSelf: (node, word) => node.setAlignSelf(constant('ALIGN', word)),
  alignContent: (node, word) => node.setAlignContent(constant('ALIGN', word)),
  position: (node, word) => node.setPositionType(constant('POSITION_TYPE', word)),
  display: (node, word) => node.setDisplay(constant('DISPLAY', word)),
  overflow: (node, word) => node.setOverflow(constant('OVERFLOW', word)),
  aspectRatio: (node, value) => {
    const [width, height = 1] = String(value).split('/').map(Number);
    node.setAspectRatio(width! / height);
  },
  gap: (node, size) => node.setGap(Yoga.GUTTER_ALL, size),
  rowGap: (node, size) => node.setGap(Yoga.GUTTER_ROW, size),
  columnGap: (node, size) => node.setGap(Yoga.GUTTER_COLUMN, size),
  inset: (node, size) => node.setPosition(Yoga.EDGE_ALL, size),
  flex: (node, value) => node.setFlex(value),
  flexGrow: (node, value) => node.setFlexGrow(value),
  flexShrink: (node, value) => node.setFlexShrink(value),
  flexBasis: (node, size) => node.setFlexBasis(size),
  width: (node, size) => node.setWidth(size),
  height: (node, size) => node.setHeight(size),
  minWidth: (node, size) => node.setMinWidth(size),
  minHeight: (node, size) => node.setMinHeight(size),
  maxWidth: (node, size) => node.setMaxWidth(size),
  maxHeight: (node, size) => node.setMaxHeight(size),
};
for (const name of edges) {
  styles[`margin${name}`] = (node, size) => node.setMargin(edge(name), size);
  styles[`padding${name}`] = (node, size) => node.setPadding(edge(name), size);
  styles[`border${name}Width`] = (node, size) => node.setBorder(edge(name), size);
}
for (const name of edges.slice(3)) {
  styles[name.toLowerCase()] = (node, size) => node.setPosition(edge(name), size);
}

/** What a phone puts around the text of a field, unless the app sets it. */
const fieldPadding = [
  { name: 'paddingLeft', size: 4, unless: ['padding', 'paddingHorizontal'] },
  { name: 'paddingRight', size: 4, unless: ['padding', 'paddingHorizontal'] },
  { name: 'paddingTop', size: 10, unless: ['padding', 'paddingVertical'] },
  { name: 'paddingBottom', size: 11, unless: ['padding', 'paddingVertical'] },
];

function addOwnStyle({ kind, props }: DrawnView, node: Node, screen: Size) {
  if (kind === 'ModalHostView') {
    node.setPositionType(Yoga.POSITION_TYPE_ABSOLUTE);
    node.setWidth(screen.width);
    node.setHeight(screen.height);
  }
  if (kind !== 'AndroidTextInput') return;
  for (const { name, size, unless } of fieldPadding)
    if ([name, ...unless].every((each) => props[each] == null)) styles[name]!(node, size as never);
}

/** What Android draws by itself, as large as it likes. */
const ownSizes: Record<string, Size> = {
  AndroidSwitch: { width: 47, height: 27 },
  AndroidProgressBar: { width: 20, height: 20 },
};

function sizeOf(view: DrawnView, text: unknown, room: number, scale: number): Size {
  if (view.kind in ownSizes) return ownSizes[view.kind]!;
  if (view.kind === 'RCTText') return measureText(view, room, scale);
  const { placeholder, multiline } = view.props;
  const written = { ...view, kind: 'RCTRawText', props: { text: text || placeholder || '' }, children: [] };
  const size = measureText({ ...view, children: [written] }, multiline ? room : 1e9, scale);
  return { ...size, width: Math.min(size.width, room) };
}

const measured = /^(RCTText|AndroidTextInput|AndroidSwitch|AndroidProgressBar)$/;
/** Pictures draw their parts themselves. */
const isLeaf = ({ kind }: DrawnView) => measured.test(kind) || kind.startsWith('RNSVG');

/** Lays out views as a phone does. Each box is relative to the view around it. */
export function layOut(
  views: readonly DrawnView[],
  propsOf: (view: DrawnView) => DrawnView['props'],
  screen: Size,
  scale: number,
): Map<number, Box> {
  const build = (view: DrawnView): Node => {
    const node = Yoga.Node.create(config);
    for (const [name, value] of Object.entries(propsOf(view)))
      if (value != null) styles[name]?.(node, value as never);
    addOwnStyle(view, node, screen);
    if (measured.test(view.kind)) {
      node.setMeasureFunc((width, mode) => {
        const room = mode === Yoga.MEASURE_MODE_UNDEFINED ? 1e9 : width;
        const size = sizeOf(view, propsOf(view).text, room, scale);
        return mode === Yoga.MEASURE_MODE_EXACTLY ? { ...size, width } : size;
      });
    }
    if (!isLeaf(view))
      for (const [place, child] of view.children.entries()) node.insertChild(build(child), place);
    return node;
  };
  const boxes = new Map<number, Box>();
  const read = (view: DrawnView, node: Node) => {
    const { left, top, width, height } = node.getComputedLayout();
    // A window has a place of its own, wherever it was opened.
    const [x, y] = view.kind === 'ModalHostView' ? [0, 0] : [left, top];
    boxes.set(view.tag, { x, y, width, height });
    if (!isLeaf(view))
      for (const [place, child] of view.children.entries()) read(child, node.getChild(place));
  };
  for (const view of views) {
    const root = Yoga.Node.create(config);
    const node = build(view);
    root.insertChild(node, 0);
    root.calculateLayout(screen.width, screen.height, Yoga.DIRECTION_LTR);
    read(view, node);
    root.freeRecursive();
  }
  return boxes;
}
