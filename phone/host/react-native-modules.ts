import type { PhoneAlerts } from './alerts.ts';
import type { Storage } from './expo-modules.ts';
import type { Gestures } from './gestures.ts';
import { measurePicture } from './pictures.ts';
import { quiet } from './quiet.ts';
import { screenSize } from './screen.ts';

type Answer<T> = (value: T) => void;

const wifi = { type: 'wifi', isConnected: true, isInternetReachable: true, details: {} };
/** What the package says until it has asked the phone, which takes a moment. */
const unasked = { type: 'unknown', isConnected: false, isInternetReachable: false, details: {} };
const PIXELS = 3;
const display = {
  width: screenSize.width * PIXELS,
  height: screenSize.height * PIXELS,
  scale: PIXELS,
  densityDpi: 160 * PIXELS,
};
const constants = (values: object) => ({ getConstants: () => values });

/** Animations are over at once. */
const animated = quiet({
  startAnimatingNode: (_id: number, _node: number, _how: object, end: Answer<object>) =>
    setTimeout(() => end({ finished: true }), 0),
  getValue: (_node: number, answer: Answer<number>) => answer(0),
});

/** Modules that a phone has, but whose work makes no difference here. */
const still = [
  'Clipboard',
  'DevMenu',
  'DevSettings',
  'DeviceEventManager',
  'ExceptionsManager',
  'FileReaderModule',
  'HeadlessJsTaskSupport',
  'NativeReactNativeFeatureFlagsCxx',
  'KeyboardObserver',
  'Networking',
  'RNCSafeAreaContext',
  'RNCWebViewModule',
  'RNSVGRenderableModule',
  'RNSVGSvgViewModule',
  'SoundManager',
  'UIManager',
  'Vibration',
  'WebSocketModule',
];

type Options = {
  measures: object;
  /** How much larger than designed the person wants letters. */
  letters: number;
  alerts: PhoneAlerts;
  gestures: Gestures;
  storage: Storage;
  /** Tells the app of an event on the phone. */
  tell: (event: string, value: object) => void;
};

/** React Native's own modules and those of packages that are made like them. What isn't here, this phone lacks. */
export const reactNativeModules = ({
  measures,
  letters,
  alerts,
  gestures,
  tell,
  storage,
}: Options): Record<string, object | undefined> => ({
  ...Object.fromEntries(still.map((name) => [name, quiet()])),
  AccessibilityInfo: quiet({
    isReduceMotionEnabled: (answer: Answer<boolean>) => answer(false),
    isTouchExplorationEnabled: (answer: Answer<boolean>) => answer(false),
  }),
  Appearance: quiet({ getColorScheme: () => 'light' }),
  AppState: quiet({
    ...constants({ initialAppState: 'active' }),
    getCurrentAppState: (answer: Answer<object>) => answer({ app_state: 'active' }),
  }),
  DeviceInfo: quiet(
    constants({
      Dimensions: {
        windowPhysicalPixels: { ...display, fontScale: letters },
        screenPhysicalPixels: { ...display, fontScale: letters },
      },
      isEdgeToEdge: true,
    }),
  ),
  I18nManager: quiet(constants({ isRTL: false })),
  ImageLoader: quiet({ getSize: (uri: string) => measurePicture(storage.files, uri) }),
  IntentAndroid: quiet({ getInitialURL: async () => storage.link }),
  KeyboardController: quiet(constants({ keyboardBorderRadius: 0 })),
  NativeAnimatedModule: animated,
  NativeAnimatedTurboModule: animated,
  NativeDOMCxx: quiet({ linkRootNode: () => ({}), ...measures }),
  NativeIdleCallbacksCxx: {
    requestIdleCallback: (work: Answer<object>) =>
      setTimeout(() => work({ didTimeout: false, timeRemaining: () => 10 }), 1),
    cancelIdleCallback: clearTimeout,
  },
  NativeMicrotasksCxx: { queueMicrotask },
  NativePerformanceCxx: quiet({ now: () => performance.now(), timeOrigin: () => performance.timeOrigin }),
  NotifeeApiModule: quiet(alerts.alarmKit),
  PlatformConstants: quiet(
    constants({
      Version: 35,
      Release: '15',
      Model: 'Phone',
      uiMode: 'normal',
      reactNativeVersion: { major: 0, minor: 88, patch: 2 },
    }),
  ),
  RNCNetInfo: quiet({
    async getCurrentState() {
      setTimeout(() => tell('netInfo.networkStatusDidChange', wifi), 20);
      return unasked;
    },
  }),
  RNGestureHandlerModule: gestures.module,
  SourceCode: constants({ scriptURL: 'assets://index.android.bundle' }),
  StatusBarManager: quiet(constants({ HEIGHT: 24, DEFAULT_BACKGROUND_COLOR: 0 })),
});
