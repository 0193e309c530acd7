import { version } from 'react-native-reanimated/package.json';
import { quiet } from './quiet.ts';
import type { DrawnView } from './screen.ts';

type Values = Record<string, unknown>;
type Update = { shadowNodeWrapper: DrawnView; updates: Values };
type Screen = { animated: Map<number, object>; layOutSoon: () => void };
type EventHandler = { name: string; tag: number; handle: (time: number, event: object) => void };

/**
 * The phone's side of the animation package. It keeps what an animated style last gave to a view, and lays it over
 * all that React draws there: see the package's `AnimatedPropsRegistry`.
 */
export function createAnimations({ animated: kept, layOutSoon }: Screen) {
  const handlers = new Map<number, EventHandler>();
  let registrations = 0;
  return {
    globals: {
      _REANIMATED_VERSION_CPP: version,
      _tagToJSPropNamesMapping: {},
      _maybeFlushUIUpdatesQueue: () => {},
      _updateProps: (all: Update[]) => {
        for (const { shadowNodeWrapper, updates } of all)
          kept.set(shadowNodeWrapper.tag, { ...kept.get(shadowNodeWrapper.tag), ...updates });
        layOutSoon();
      },
      __reanimatedModuleProxy: quiet({
        getStaticFeatureFlag: () => false,
        getSettledUpdates: () => [],
        registerEventHandler: (handle: EventHandler['handle'], name: string, tag: number) => {
          registrations += 1;
          handlers.set(registrations, { name, tag, handle });
          return registrations;
        },
        unregisterEventHandler: (id: number) => void handlers.delete(id),
      }),
    },
    /** Hands an event to the animation thread. */
    tell(tag: number, name: string, event: object) {
      for (const handler of [...handlers.values()])
        if (handler.tag === tag && handler.name === name)
          handler.handle(performance.now(), { ...event, eventName: name });
    },
    /** Views that no longer have the animated style that has moved, hidden or resized them, but still look so. */
    findLeftovers: (views: readonly DrawnView[]): string[] =>
      views.flatMap((view) => {
        const { tag, kind, props } = view;
        const values = Object.entries(kept.get(tag) ?? {});
        const animated = values.length > 0 ? animatedNames(view) : [];
        return values
          .filter(
            ([name, value]) => !animated.includes(name) && looks(name, value) !== looks(name, props[name]),
          )
          .map(
            ([name, value]) => `${kind} keeps the ${name} ${looks(name, value)} of an earlier animated style`,
          );
      }),
  };
}

export type Animations = ReturnType<typeof createAnimations>;

/** The properties that the view's present animated styles set. */
function animatedNames({ tag, handle }: DrawnView): string[] {
  let at = handle.return;
  while (at && at.stateNode?._viewInfo?.viewTag !== tag) at = at.return;
  const { _animatedStyles = [], _animatedProps = [] } = at?.stateNode ?? {};
  return [..._animatedStyles, ..._animatedProps].flatMap(({ initial }) => Object.keys(initial.value));
}

const atRest: Values = { opacity: 1, transform: [] };

/** How a value looks on the screen: moving a view by 0 changes nothing. */
function looks(name: string, value: unknown): string {
  const shown = value ?? atRest[name];
  const steps = name === 'transform' && Array.isArray(shown) ? (shown as Record<string, unknown>[]) : null;
  return JSON.stringify(
    steps?.filter((step) =>
      Object.entries(step).some(([kind, by]) => by !== (kind.startsWith('scale') ? 1 : 0)),
    ) ?? shown,
  );
}
