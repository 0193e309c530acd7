import { randomUUID } from 'node:crypto';
import { readdirSync, readFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { type Context, createContext, Script } from 'node:vm';
import type { PhoneAlerts } from './alerts.ts';
import { createAnimations } from './animations.ts';
import { NativeEmitter, NativeObject } from './expo-base.ts';
import { expoModules, type Storage } from './expo-modules.ts';
import type { Network } from './fetch.ts';
import { createGestures } from './gestures.ts';
import { reactNativeModules } from './react-native-modules.ts';
import type { createScreen } from './screen.ts';
import { createTimers } from './timers.ts';

const folder = fileURLToPath(new URL('../../dist/phone/_expo/static/js/android/', import.meta.url));

let bundle: Script | undefined;
function readBundle(): Script {
  const [name] = readdirSync(folder);
  // The bundle's source URL is so long that it would fill every stack trace.
  const code = readFileSync(`${folder}${name}`, 'utf8').replace(/\n\/\/# sourceURL=.*/, '');
  return new Script(code, { filename: 'app.js' });
}

/** Removes what Node's script engine has and the phone's lacks, so that the app can't rely on it. */
const unknownToThePhone = `
  for (const name of ['PluralRules', 'RelativeTimeFormat', 'ListFormat', 'Segmenter', 'DisplayNames', 'DurationFormat'])
    delete Intl[name];
  for (const [owner, names] of [
    [Array, ['fromAsync']],
    [Object, ['groupBy']],
    [Map, ['groupBy']],
    [Promise, ['withResolvers', 'try']],
    [Set.prototype, ['union', 'intersection', 'difference', 'symmetricDifference', 'isSubsetOf', 'isSupersetOf', 'isDisjointFrom']],
    [RegExp, ['escape']],
    [globalThis, ['Iterator', 'FinalizationRegistry', 'SharedArrayBuffer', 'WebAssembly']],
    [Object.getPrototypeOf(Object.getPrototypeOf([][Symbol.iterator]())),
      ['map', 'filter', 'take', 'drop', 'flatMap', 'reduce', 'toArray', 'forEach', 'some', 'every', 'find']],
  ]) for (const name of names) delete owner[name];
`;

type Options = {
  screen: ReturnType<typeof createScreen>;
  storage: Storage;
  network: Network;
  alerts: PhoneAlerts;
  /** The app's own settings. */
  config: object;
  log: (text: string, level: number) => void;
  share: (content: string) => void;
  /** The person is in another app until this is over. */
  visit: () => Promise<void>;
  /** The app asks to be started anew. */
  restart: () => void;
};

/**
 * Runs the app's Android code as a phone's script engine would: no browser around it, native modules beneath.
 */
export function startEngine({
  screen,
  storage,
  network,
  alerts,
  config,
  log,
  share,
  visit,
  restart,
}: Options) {
  // Like a phone's engine, this one keeps the time zone in which it was started.
  process.env.TZ = storage.timeZone;
  let hasEnded = false;
  const isOver = () => hasEnded;
  const timers = createTimers(isOver);
  const connection: Network = (request) => (hasEnded ? new Promise(() => {}) : network(request));
  let emitter: () => { emit: (event: string, value?: unknown) => void };
  const tell = (event: string, value?: unknown) => hasEnded || emitter().emit(event, value);
  const animations = createAnimations(screen);
  const gestures = createGestures(animations, screen.send);
  const modules = reactNativeModules({
    measures: screen.measures,
    letters: screen.letters,
    alerts,
    gestures,
    tell,
    storage,
  });
  const host: Context = {
    RN$Bridgeless: true,
    // Without this, React Native brings promises of its own, and the router doesn't know those of async functions.
    HermesInternal: { hasPromise: () => true },
    RN$registerCallableModule: (name: string, load: () => unknown) => {
      if (name === 'RCTDeviceEventEmitter') emitter = load as typeof emitter;
    },
    __turboModuleProxy: (name: string) => modules[name] ?? null,
    __nativeComponentRegistry__hasComponent: () => true,
    nativeFabricUIManager: screen.manager,
    nativeModuleProxy: {},
    nativeLoggingHook: log,
    nativePerformanceNow: () => performance.now(),
    expo: {
      EventEmitter: NativeEmitter,
      NativeModule: NativeEmitter,
      SharedObject: NativeObject,
      SharedRef: NativeObject,
      modules: expoModules({ storage, isOver, network: connection, config, alerts, share, visit }),
      uuidv4: randomUUID,
      reloadAppAsync: async () => restart(),
      getViewConfig: () => ({ validAttributes: { source: true, colors: true }, directEventTypes: {} }),
    },
    process: { env: {} },
    ...timers.globals,
    ...animations.globals,
    _setGestureStateAsync: gestures.setState,
    atob,
    btoa,
    TextDecoder,
    TextEncoder,
  };
  host.global = host;
  const context = createContext(host);
  new Script(unknownToThePhone).runInContext(context);
  bundle ??= readBundle();
  bundle.runInContext(context);
  let nextRoot = 1;
  return {
    animations,
    gestures,
    setAsleep: timers.setAsleep,
    end() {
      hasEnded = true;
    },
    /** Tells the app of an event on the phone. */
    tell,
    /** Starts work without a window. */
    runTask: (name: string, data: object) => context.RN$AppRegistry.startHeadlessTask(1, name, data),
    openWindow(): void {
      const rootTag = nextRoot;
      nextRoot += 10;
      context.RN$AppRegistry.runApplication('main', { rootTag, initialProps: {}, fabric: true });
    },
  };
}
