import { createFocus } from './focus.ts';
import { type Box, layOut } from './layout/boxes.ts';
import { pathTo } from './path-to.ts';
import { createTexts } from './texts.ts';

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
  stateNode?: {
    _animatedStyles?: AnimatedStyle[];
    _animatedProps?: AnimatedStyle[];
    _viewInfo?: { viewTag?: number };
  };
};
type AnimatedStyle = { initial: { value: object } };
type SendEvent = (handle: Handle, type: string, payload: object) => void;

export const screenSize = { width: 360, height: 740 };

/** What the phone's own bars cover. */
const insets = { top: 24, bottom: 24, left: 0, right: 0 };

/** How long a new window is on the screen before Android gives it the focus. */
const OPENING_MS = 100;

const FRAME_MS = 8;

/** Stands for the part of the phone that lays out and draws, with letters of this scale. */
export function createScreen(tell: (event: string, value: object) => void, letters: number) {
  const roots = new Map<number, DrawnView[]>();
  const drawn = () => [...roots.values()].flat();
  let send: SendEvent = () => {};
  const laidOut = new Map<number, string>();
  const focus = createFocus((view, type) => send(view.handle, type, { target: view.tag }), tell);
  const texts = createTexts(() => layOutSoon());
  /** What animated styles have given to views, for as long as the views are there. */
  const animated = new Map<number, object>();
  const propsOf = (view: DrawnView) => ({
    ...view.props,
    ...animated.get(view.tag),
    ...(view.kind === 'AndroidTextInput' ? { text: texts.textOf(view) } : {}),
  });

  let boxes: Map<number, Box> | null = null;
  const boxOf = ({ tag }: DrawnView): Box => {
    boxes ??= layOut(drawn(), propsOf, screenSize, letters);
    return boxes.get(tag) ?? { x: 0, y: 0, width: 0, height: 0 };
  };
  /** Where a view lies in its window. */
  const placeOf = (view: DrawnView): Box => {
    const path = pathTo(view.tag, drawn());
    const around = path.slice(path.findLastIndex(({ kind }) => kind === 'ModalHostView') + 1).map(boxOf);
    const sum = (side: 'x' | 'y') => around.reduce((all, box) => all + box[side], 0);
    return { ...boxOf(view), x: sum('x'), y: sum('y') };
  };

  const reportLayout = (view: DrawnView) => {
    const layout = boxOf(view);
    const known = JSON.stringify(layout);
    const hasInsets = view.kind === 'RNCSafeAreaProvider';
    if ((view.props.onLayout || hasInsets) && laidOut.get(view.tag) !== known) {
      laidOut.set(view.tag, known);
      send(view.handle, 'topLayout', { layout, target: view.tag });
      if (hasInsets) send(view.handle, 'topInsetsChange', { insets, frame: layout });
    }
    view.children.forEach(reportLayout);
  };
  let changes = 0;
  let isDue = false;
  /** The app has changed something. All that changes within a frame is laid out at once. */
  const layOutSoon = () => {
    changes += 1;
    boxes = null;
    if (isDue) return;
    isDue = true;
    setTimeout(() => {
      isDue = false;
      drawn().forEach(reportLayout);
    }, FRAME_MS);
  };
  const drawFields = (view: DrawnView) => {
    if (view.kind === 'AndroidTextInput') texts.draw(view);
    view.children.forEach(drawFields);
  };

  const copy = (view: DrawnView, changes: object | null, children = view.children): DrawnView => ({
    ...view,
    props: { ...view.props, ...changes },
    children: [...children],
  });

  const measures = {
    measure: (view: DrawnView, answer: (...box: number[]) => void) => {
      const { x, y, width, height } = boxOf(view);
      const place = placeOf(view);
      answer(x, y, width, height, place.x, place.y);
    },
    measureInWindow: (view: DrawnView, answer: (...box: number[]) => void) => {
      const { x, y, width, height } = placeOf(view);
      answer(x, y, width, height);
    },
    measureLayout: (view: DrawnView, _to: unknown, _fail: unknown, answer: (...box: number[]) => void) =>
      measures.measureInWindow(view, answer),
    getBoundingClientRect: (view: DrawnView) => Object.values(placeOf(view)),
    /** By this, an event goes from a view to those around it. */
    getParentNode: ({ tag }: DrawnView) => pathTo(tag, drawn()).at(-2)?.handle,
  };

  const scrolled: number[] = [];
  const known = new Set<number>();
  let open: number[] = [];
  /** Windows that are on the screen, but don't have the focus yet. */
  const opening = new Set<number>();

  /** A phone shows no window of a page that another page covers. */
  const windowsIn = ({ kind, children }: DrawnView): DrawnView[] =>
    (kind === 'RNSScreenStack' ? children.slice(-1) : children).flatMap((view) => [
      ...(view.kind === 'ModalHostView' ? [view] : []),
      ...windowsIn(view),
    ]);
  /** Opens and closes windows. Those of a page that comes back open last: the page is put in place afterwards. */
  const changeWindows = () => {
    const shown = drawn().flatMap(windowsIn);
    open = open.filter((tag) => shown.some((view) => view.tag === tag));
    const missing = shown.filter(({ tag }) => !open.includes(tag));
    const [first, again] = [false, true].map((was) => missing.filter(({ tag }) => known.has(tag) === was));
    for (const { tag, handle } of [...first!, ...again!]) {
      open.push(tag);
      known.add(tag);
      setTimeout(() => send(handle, 'topShow', {}), 0);
      opening.add(tag);
      setTimeout(() => opening.delete(tag), OPENING_MS);
    }
  };
  const takeFocus = (field: DrawnView) =>
    focus.take(
      field,
      pathTo(field.tag, drawn()).some(({ tag }) => opening.has(tag)),
    );
  const takeFirstFocus = (view: DrawnView) => {
    if (view.props.autoFocus && !known.has(view.tag)) {
      known.add(view.tag);
      setTimeout(() => takeFocus(view), 0);
    }
    view.children.forEach(takeFirstFocus);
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
      focus.follow(roots.get(root) ?? [], set);
      roots.set(root, set);
      set.forEach(drawFields);
      layOutSoon();
      changeWindows();
      set.forEach(takeFirstFocus);
    },
    registerEventHandler: (handler: SendEvent) => {
      send = handler;
    },
    ...measures,
    configureNextLayoutAnimation: () => {},
    sendAccessibilityEvent: () => {},
    findShadowNodeByTag_DEPRECATED: () => null,
    setNativeProps: () => {},
    dispatchCommand(view: DrawnView, name: string, args: readonly unknown[]) {
      if (name === 'setTextAndSelection') texts.change(view, args[0], args[1]);
      if (name === 'scrollTo') scrolled.push(view.tag);
      if (name === 'focus') takeFocus(view);
      if (name === 'blur') focus.giveUp(view);
    },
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
    letters,
    screen: screenSize,
    boxOf,
    propsOf,
    animated,
    layOutSoon,
    /** How often something has changed. */
    changes: () => changes,
    topWindow: () => open.at(-1),
    /** The views that the app has scrolled. */
    scrolled: () => scrolled,
    views: drawn,
    hasKeyboard: focus.hasKeyboard,
    texts,
    send: (view: DrawnView, type: string, payload: object = {}) => send(view.handle, type, payload),
    /** A finger comes down and lifts at once. */
    touch: (view: DrawnView) => {
      const finger = { identifier: 0, target: view.tag, pageX: 0, pageY: 0, timestamp: performance.now() };
      send(view.handle, 'topTouchStart', { ...finger, touches: [finger], changedTouches: [finger] });
      send(view.handle, 'topTouchEnd', { ...finger, touches: [], changedTouches: [finger] });
    },
    /** The return key sends the text. Many fields lose the focus with it, and the keyboard closes. */
    returnKey: (field: DrawnView, text: string) => {
      send(field.handle, 'topSubmitEditing', { text, target: field.tag });
      if (field.props.submitBehavior === 'blurAndSubmit') focus.giveUp(field);
    },
    /** A finger has tapped a field. */
    focus: (field: DrawnView) => focus.take(field),
  };
}
