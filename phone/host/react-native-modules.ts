import { screenSize } from './screen.ts';
import { quiet } from './quiet.ts';

const online = { type: 'wifi', isConnected: true, isInternetReachable: true, details: {} };
/** Animations are over at once. */
const animated = quiet({
  startAnimatingNode: (_id: number, _node: number, _how: object, end: (result: object) => void) =>
    setTimeout(() => end({ finished: true }), 0),
  getValue: (_node: number, answer: (value: number) => void) => answer(0),
});
const screen = { ...screenSize, scale: 3, fontScale: 1, densityDpi: 480 };

export const reactNativeModules = (measures: object): Record<string, object> => ({
  AccessibilityInfo: quiet({
    isReduceMotionEnabled: (answer: (reduced: boolean) => void) => answer(true),
    isTouchExplorationEnabled: (answer: (on: boolean) => void) => answer(false),
  }),
  Appearance: quiet({ getColorScheme: () => 'light' }),
  AppState: quiet({
    getConstants: () => ({ initialAppState: 'active' }),
    getCurrentAppState: (answer: (state: object) => void) => answer({ app_state: 'active' }),
  }),
  DeviceInfo: quiet({ getConstants: () => ({ Dimensions: { windowPhysicalPixels: screen, screenPhysicalPixels: screen }, isEdgeToEdge: true }) }),
  DeviceEventManager: quiet(),
  DevSettings: quiet(), DevMenu: quiet(), ExceptionsManager: quiet(),
  I18nManager: quiet({ getConstants: () => ({ isRTL: false }) }),
  ImageLoader: quiet(),
  IntentAndroid: quiet({ getInitialURL: async () => null }),
  KeyboardObserver: quiet(),
  Networking: quiet(),
  NativePerformanceCxx: quiet({ now: () => performance.now(), timeOrigin: () => performance.timeOrigin }),
  NativeMicrotasksCxx: { queueMicrotask },
  NativeIdleCallbacksCxx: {
    requestIdleCallback: (work: (time: object) => void) =>
      setTimeout(() => work({ didTimeout: false, timeRemaining: () => 10 }), 1),
    cancelIdleCallback: clearTimeout,
  },
  PlatformConstants: quiet({
    getConstants: () => ({
      Version: 35, Release: '15', Serial: '', Fingerprint: '', Model: 'Phone', Brand: '', Manufacturer: '', uiMode: 'normal',
      isTesting: true, reactNativeVersion: { major: 0, minor: 88, patch: 2 },
    }),
  }),
  SourceCode: { getConstants: () => ({ scriptURL: 'file:///app/index.android.bundle' }) },
  StatusBarManager: quiet({ getConstants: () => ({ HEIGHT: 24, DEFAULT_BACKGROUND_COLOR: 0 }) }),
  UIManager: quiet(),
  Vibration: quiet(), NativeDOMCxx: quiet({ linkRootNode: () => ({}), ...measures }), WebSocketModule: quiet(), RNCNetInfo: quiet({ getCurrentState: async () => online }), FileReaderModule: quiet(), RNGestureHandlerModule: quiet({ install: () => true }), RNSVGSvgViewModule: quiet(), RNSVGRenderableModule: quiet(), KeyboardController: quiet({ getConstants: () => ({ keyboardBorderRadius: 0 }) }), StatusBarManagerCompat: quiet(), RNCSafeAreaContext: quiet(), LinkingManager: null, DialogManagerAndroid: quiet({getConstants: () => ({ buttonClicked: 'a', dismissed: 'b', buttonPositive: -1, buttonNegative: -2, buttonNeutral: -3 })}), Clipboard: quiet(), ToastAndroid: quiet({getConstants: () => ({})}), SoundManager: quiet(), NativeAnimatedModule: animated, NativeAnimatedTurboModule: animated,
});
