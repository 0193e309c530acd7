/** One view on the screen, as the renderer hands it to the phone. */
export interface DrawnView {
  tag: number;
  kind: string;
  /** The properties that reach the phone. Those that the phone doesn't know are missing here. */
  props: Record<string, unknown>;
  handle: Handle;
  children: DrawnView[];
}

/** The renderer's own record of a view, with the properties as the app gave them. */
export type Handle = {
  memoizedProps?: Record<string, unknown>;
  type?: unknown;
  /** The record of the component around it. */
  return?: Handle;
  /** The component itself. */
  stateNode?: { _animatedStyles?: AnimatedStyle[]; _animatedProps?: AnimatedStyle[] };
};
type AnimatedStyle = { initial: { value: object } };
type SendEvent = (handle: Handle, type: string, payload: object) => void;
type Box = { x: number; y: number; width: number; height: number };

export const screenSize = { width: 400, height: 860 };
/** What the phone's own bars cover. */
const bars = { top: 24, bottom: 24, left: 0, right: 0 };

/**
 * The views that an Android phone takes out and puts back to bring its children into a new order: all that a view
 * passes on its way down. See React Native's `Differentiator.cpp`.
 */
function putBack(before: readonly DrawnView[], after: readonly DrawnView[]): DrawnView[] {
  const staying = new Set(after.map(({ tag }) => tag));
  const inserted = new Set<number>();
  const moved: DrawnView[] = [];
  for (let [old, next] = [0, 0]; old < before.length || next < after.length; ) {
    const [view, wanted] = [before[old], after[next]];
    if (view && view.tag === wanted?.tag) next += 1;
    else if (view && inserted.has(view.tag)) moved.push(view);
    else if (!view || staying.has(view.tag)) {
      inserted.add(wanted!.tag);
      next += 1;
      continue;
    }
    old += 1;
  }
  return moved;
}

function parentOf(tag: number, among: readonly DrawnView[]): DrawnView | undefined {
  for (const view of among) {
    const parent = view.children.some((child) => child.tag === tag) ? view : parentOf(tag, view.children);
    if (parent) return parent;
  }
  return undefined;
}

/** Stands for the part of the phone that lays out and draws. Every view is as wide as the screen or as it asks. */
export function createScreen() {
  const roots = new Map<number, DrawnView[]>();
  let send: SendEvent = () => {};
  const laidOut = new Map<number, string>();
  let focused: DrawnView | null = null;

  const size = (wanted: unknown, otherwise: number) => (typeof wanted === 'number' ? wanted : otherwise);
  const boxOf = ({ props }: DrawnView): Box => ({
    x: 0,
    y: 0,
    width: size(props.width, screenSize.width),
    height: size(props.height, props.flex ? screenSize.height : 48),
  });

  const reportLayout = (view: DrawnView) => {
    const layout = boxOf(view);
    const known = JSON.stringify(layout);
    const isFrame = view.kind === 'RNCSafeAreaProvider';
    if ((view.props.onLayout || isFrame) && laidOut.get(view.tag) !== known) {
      laidOut.set(view.tag, known);
      setTimeout(() => send(view.handle, 'topLayout', { layout, target: view.tag }), 0);
      if (isFrame) setTimeout(() => send(view.handle, 'topInsetsChange', { insets: bars, frame: layout }), 0);
    }
    view.children.forEach(reportLayout);
  };

  const holds = (view: DrawnView, tag: number): boolean =>
    view.tag === tag || view.children.some((child) => holds(child, tag));

  /** A field loses the focus when the phone takes it out, even if only for a moment. */
  const reorder = (before: readonly DrawnView[], after: readonly DrawnView[]) => {
    const field = focused;
    if (!field || before === after) return;
    if (putBack(before, after).some((view) => holds(view, field.tag))) {
      focused = null;
      setTimeout(() => send(field.handle, 'topBlur', { target: field.tag }), 0);
    }
    const drawn = new Map(before.map((view) => [view.tag, view]));
    for (const view of after) reorder(drawn.get(view.tag)?.children ?? [], view.children);
  };

  const copy = (view: DrawnView, changes: object | null, children = view.children): DrawnView => ({
    ...view,
    props: { ...view.props, ...changes },
    children: [...children],
  });

  const measures = {
    measure: (view: DrawnView, answer: (...box: number[]) => void) => {
      const { x, y, width, height } = boxOf(view);
      answer(x, y, width, height, x, y);
    },
    measureInWindow: (view: DrawnView, answer: (...box: number[]) => void) => {
      const { x, y, width, height } = boxOf(view);
      answer(x, y, width, height);
    },
    measureLayout: (view: DrawnView, _to: unknown, _fail: unknown, answer: (...box: number[]) => void) =>
      measures.measureInWindow(view, answer),
    getBoundingClientRect: (view: DrawnView) => Object.values(boxOf(view)),
    /** By this, an event goes from a view to those around it. */
    getParentNode: ({ tag }: DrawnView) => parentOf(tag, [...roots.values()].flat())?.handle,
  };

  const scrolled: number[] = [];
  const known = new Set<number>();
  let open: number[] = [];

  /** A phone shows no window of a page that another page covers. */
  const windowsIn = ({ kind, children }: DrawnView): DrawnView[] =>
    (kind === 'RNSScreenStack' ? children.slice(-1) : children).flatMap((view) => [
      ...(view.kind === 'ModalHostView' ? [view] : []),
      ...windowsIn(view),
    ]);
  /** Opens and closes windows. Those of a page that comes back open last: the page is put in place afterwards. */
  const changeWindows = () => {
    const shown = [...roots.values()].flat().flatMap(windowsIn);
    open = open.filter((tag) => shown.some((view) => view.tag === tag));
    const opening = shown.filter(({ tag }) => !open.includes(tag));
    const [first, again] = [false, true].map((was) => opening.filter(({ tag }) => known.has(tag) === was));
    for (const { tag, handle } of [...first!, ...again!]) {
      open.push(tag);
      known.add(tag);
      setTimeout(() => send(handle, 'topShow', {}), 0);
    }
  };

  const manager = {
    createNode: (tag: number, kind: string, _root: number, props: object, handle: Handle): DrawnView => ({
      tag,
      kind,
      props: { ...props },
      handle,
      children: [],
    }),
    cloneNode: (view: DrawnView) => copy(view, null),
    cloneNodeWithNewProps: (view: DrawnView, props: object) => copy(view, props),
    cloneNodeWithNewChildren: (view: DrawnView, children: DrawnView[] = []) => copy(view, null, children),
    cloneNodeWithNewChildrenAndProps: (view: DrawnView, first: object, second?: object) =>
      Array.isArray(first) ? copy(view, second ?? null, first) : copy(view, first, []),
    appendChild: (parent: DrawnView, child: DrawnView) => {
      parent.children.push(child);
      return parent;
    },
    createChildSet: (): DrawnView[] => [],
    appendChildToSet: (set: DrawnView[], child: DrawnView) => void set.push(child),
    completeRoot: (root: number, set: DrawnView[]) => {
      reorder(roots.get(root) ?? [], set);
      roots.set(root, set);
      set.forEach(reportLayout);
      changeWindows();
    },
    registerEventHandler: (handler: SendEvent) => {
      send = handler;
    },
    ...measures,
    configureNextLayoutAnimation: () => {},
    sendAccessibilityEvent: () => {},
    findShadowNodeByTag_DEPRECATED: () => null,
    setNativeProps: () => {},
    dispatchCommand: ({ tag }: DrawnView, name: string) => void (name === 'scrollTo' && scrolled.push(tag)),
    findNodeAtPoint: () => {},
    compareDocumentPosition: () => 0,
    setIsJSResponder: () => {},
    unstable_DefaultEventPriority: 32,
    unstable_DiscreteEventPriority: 2,
    unstable_ContinuousEventPriority: 8,
    unstable_IdleEventPriority: 268435456,
    unstable_getCurrentEventPriority: () => 32,
  };

  return {
    manager,
    measures,
    topWindow: () => open.at(-1),
    /** The views that the app has scrolled. */
    scrolled: () => scrolled,
    views: (): DrawnView[] => [...roots.values()].flat(),
    send: (view: DrawnView, type: string, payload: object = {}) => send(view.handle, type, payload),
    focus: (field: DrawnView) => {
      focused = field;
      send(field.handle, 'topFocus', { target: field.tag });
    },
  };
}
