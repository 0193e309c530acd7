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
export type Handle = { memoizedProps?: Record<string, unknown> };
type SendEvent = (handle: Handle, type: string, payload: object) => void;
type Box = { x: number; y: number; width: number; height: number };

export const screenSize = { width: 400, height: 860 };

/** Stands for the part of the phone that lays out and draws. Every view is as wide as the screen or as it asks. */
export function createScreen() {
  const roots = new Map<number, DrawnView[]>();
  let send: SendEvent = () => {};
  const laidOut = new Map<number, string>();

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
    if (view.props.onLayout && laidOut.get(view.tag) !== known) {
      laidOut.set(view.tag, known);
      setTimeout(() => send(view.handle, 'topLayout', { layout, target: view.tag }), 0);
    }
    view.children.forEach(reportLayout);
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
      roots.set(root, set);
      set.forEach(reportLayout);
    },
    registerEventHandler: (handler: SendEvent) => {
      send = handler;
    },
    ...measures,
    configureNextLayoutAnimation: () => {},
    sendAccessibilityEvent: () => {},
    findShadowNodeByTag_DEPRECATED: () => null,
    setNativeProps: () => {},
    dispatchCommand: () => {},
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
    views: (): DrawnView[] => [...roots.values()].flat(),
    send: (view: DrawnView, type: string, payload: object = {}) => send(view.handle, type, payload),
  };
}
