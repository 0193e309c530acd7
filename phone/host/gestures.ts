import type { Animations } from './animations.ts';
import { quiet } from './quiet.ts';
import type { DrawnView } from './screen.ts';

/** How far the finger is from where it came down. */
export type Way = { x: number; y: number };
type Config = Record<string, unknown>;
type Gesture = { name: string; tag: number; state: number; config: Config; beside: number[] };
type Touched = { view: DrawnView; way: Way; around: { detector: DrawnView; gesture: Gesture }[] };
type Send = (view: DrawnView, type: string, payload: object) => void;

// The package's own numbers.
const [UNDETERMINED, FAILED, BEGAN, CANCELLED, ACTIVE, END] = [0, 1, 2, 3, 4, 5] as const;
const [DOWN, MOVE, UP, CANCEL] = [1, 2, 3, 4] as const;

const isBeyond = ({ config }: Gesture, limit: string, { x, y }: Way) =>
  x < Number(config[`${limit}XStart`] ?? -Infinity) ||
  x > Number(config[`${limit}XEnd`] ?? Infinity) ||
  y < Number(config[`${limit}YStart`] ?? -Infinity) ||
  y > Number(config[`${limit}YEnd`] ?? Infinity);

/** Android's distance between a tap and a move, for gestures that set none. */
const SLOP = 8;
const hasLimits = ({ config }: Gesture) =>
  Object.keys(config).some((name) => /^(active|fail)Offset/.test(name));

/** The phone's side of the gesture package, for one finger that taps, drags or swipes. */
export function createGestures(animations: Animations, send: Send) {
  const gestures = new Map<number, Gesture>();
  let touched: Touched | null = null;
  /** React Native's own buttons feel the finger until a gesture takes it over. */
  let isFelt = false;

  const feel = (type: string, { view, way }: Touched) => {
    const place = { pageX: way.x, pageY: way.y, locationX: way.x, locationY: way.y };
    const finger = { identifier: 0, target: view.tag, timestamp: performance.now(), ...place };
    const isDown = type === 'topTouchStart';
    if (isFelt) send(view, type, { ...finger, touches: isDown ? [finger] : [], changedTouches: [finger] });
    isFelt &&= isDown;
  };

  const tell = (detector: DrawnView, { tag, state, config }: Gesture, kind: string, event: object) => {
    const whole = { handlerTag: tag, state, ...event };
    if (config.dispatchesReanimatedEvents)
      animations.tell(detector.tag, `onGestureHandlerReanimated${kind}`, whole);
    else send(detector, `topGestureHandler${kind}`, whole);
  };
  const tellTouch = (eventType: number, { way, around }: Touched) => {
    const fingers = [{ id: 0, ...way, absoluteX: way.x, absoluteY: way.y }];
    const event = { eventType, numberOfTouches: 1, allTouches: fingers, changedTouches: fingers };
    for (const { detector, gesture } of around)
      if (gesture.config.needsPointerData) tell(detector, gesture, 'TouchEvent', event);
  };
  const dataAt = ({ x, y }: Way) => ({
    handlerData: {
      x,
      y,
      absoluteX: x,
      absoluteY: y,
      translationX: x,
      translationY: y,
      velocityX: 0,
      velocityY: 0,
    },
  });

  function change(tag: number, state: number) {
    const { detector, gesture } = touched?.around.find((each) => each.gesture.tag === tag) ?? {};
    if (!touched || !detector || !gesture || gesture.state === state) return;
    const oldState = gesture.state;
    if (oldState === UNDETERMINED && state !== BEGAN) return;
    if (state === ACTIVE) {
      for (const { gesture: other } of touched.around)
        if (other !== gesture && !gesture.beside.includes(other.tag)) change(other.tag, CANCELLED);
      feel('topTouchCancel', touched);
    }
    gesture.state = state === BEGAN || state === ACTIVE ? state : UNDETERMINED;
    tell(detector, gesture, 'StateChange', { state, oldState, ...dataAt(touched.way) });
  }

  return {
    setState: change,
    module: quiet({
      install: () => true,
      createGestureHandler: (name: string, tag: number, config: Config) =>
        void gestures.set(tag, { name, tag, config, state: UNDETERMINED, beside: [] }),
      setGestureHandlerConfig: (tag: number, config: Config) =>
        void Object.assign(gestures.get(tag) ?? {}, { config }),
      updateGestureHandlerConfig: (tag: number, changes: Config) =>
        void Object.assign(gestures.get(tag)?.config ?? {}, changes),
      configureRelations: (tag: number, { simultaneousHandlers }: { simultaneousHandlers: number[] }) =>
        void Object.assign(gestures.get(tag) ?? {}, { beside: simultaneousHandlers }),
      dropGestureHandler: (tag: number) => void gestures.delete(tag),
    }),
    /** A finger comes down on the last of these views, each of which lies in the one before. */
    down(path: readonly DrawnView[]) {
      const around = path.toReversed().flatMap((detector) =>
        ((detector.props.handlerTags ?? []) as number[]).flatMap((tag) => {
          const gesture = gestures.get(tag);
          return gesture && gesture.config.enabled !== false ? { detector, gesture } : [];
        }),
      );
      touched = { view: path.at(-1)!, way: { x: 0, y: 0 }, around };
      for (const { gesture } of around) change(gesture.tag, BEGAN);
      tellTouch(DOWN, touched);
      isFelt = true;
      feel('topTouchStart', touched);
    },
    move(way: Way) {
      if (!touched) return;
      touched.way = way;
      tellTouch(MOVE, touched);
      for (const { detector, gesture } of touched.around) {
        if (gesture.state === ACTIVE) tell(detector, gesture, 'Event', dataAt(way));
        if (gesture.state !== BEGAN || gesture.name !== 'PanGestureHandler') continue;
        const isFar =
          isBeyond(gesture, 'activeOffset', way) || (!hasLimits(gesture) && Math.hypot(way.x, way.y) > SLOP);
        if (isBeyond(gesture, 'failOffset', way)) change(gesture.tag, FAILED);
        else if (isFar) change(gesture.tag, ACTIVE);
      }
    },
    /** The finger goes up, or the phone takes the touch away, as when a call comes in. */
    up(isCancelled: boolean) {
      if (!touched) return;
      tellTouch(isCancelled ? CANCEL : UP, touched);
      for (const { gesture } of touched.around) {
        if (isCancelled) change(gesture.tag, CANCELLED);
        // The app itself ends its manual gestures.
        else if (gesture.name !== 'ManualGestureHandler')
          change(gesture.tag, gesture.state === ACTIVE ? END : FAILED);
      }
      feel(isCancelled ? 'topTouchCancel' : 'topTouchEnd', touched);
    },
    /** Gestures that go on though no finger is down. */
    findEndless: (): string[] =>
      [...gestures.values()]
        .filter(({ state }) => state === ACTIVE)
        .map(({ name }) => `A ${name} never ends: until it does, lists and text fields get no touches`),
  };
}

export type Gestures = ReturnType<typeof createGestures>;
