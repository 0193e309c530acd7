import { createHash, randomUUID } from 'node:crypto';
import { NativeEmitter, NativeObject } from './expo-base.ts';
import { fetchModule, type Network } from './fetch.ts';
import { quiet } from './quiet.ts';
import { sqliteModule } from './sqlite.ts';

const locale = { languageTag: 'en-GB', languageCode: 'en', regionCode: 'GB', textDirection: 'ltr' };
const granted = { granted: true, status: 'granted', canAskAgain: true, expires: 'never' };

export function expoModules(network: Network, config: object) {
  const safe = new Map<string, string>();
  const fonts = new Set<string>();
  const module = (members: object = {}) => quiet(Object.assign(new NativeEmitter(), members));
  const still = ['ExpoBackgroundNotificationTasksModule', 'ExpoBadgeModule', 'ExpoCryptoAES', 'ExpoNotificationCategoriesModule', 'ExpoNotificationChannelGroupManager', 'ExpoNotificationChannelManager', 'ExpoNotificationPresenter', 'ExpoNotificationScheduler', 'ExpoNotificationsEmitter', 'ExpoNotificationsHandlerModule', 'ExpoPushTokenManager', 'NotificationsServerRegistrationModule', 'ExpoStatusBar', 'ExpoFontUtils', 'ExpoBlur', 'ExpoMediaLibrary'];
  return {
    ...Object.fromEntries(still.map((name) => [name, module()])),
    ExpoApplication: module({ applicationId: 'com.tenvolis.app' }),
    ExpoAsset: module({ downloadAsync: async (url: string) => url }),
    ExpoCrypto: module({
      randomUUID: () => randomUUID(),
      digestStringAsync: async (_kind: string, text: string) => createHash('sha256').update(text).digest('hex'),
    }),
    ExpoDevice: module({ isDevice: true, modelName: 'Phone' }),
    ExpoFetchModule: module(fetchModule(network)),
    ExpoFontLoader: module({
      getLoadedFonts: () => [...fonts],
      loadAsync: async (name: string) => void fonts.add(name),
    }),
    ExpoHaptics: module(),
    ExpoImage: module({ Image: NativeObject, loadAsync: async () => new NativeObject() }),
    ExpoImageManipulator: module({ Context: NativeObject, Image: NativeObject }),
    ExpoKeepAwake: module(),
    ExpoLinking: module({ getLinkingURL: () => null }),
    ExpoLocalAuthentication: module({ hasHardwareAsync: async () => false }),
    ExpoLocalization: module({
      getLocales: () => [locale],
      getCalendars: () => [{ calendar: 'gregory', timeZone: 'Europe/London', uses24hourClock: true, firstWeekday: 2 }],
    }),
    ExpoNotificationPermissionsModule: module({
      getPermissionsAsync: async () => granted,
      requestPermissionsAsync: async () => granted,
    }),
    ExpoRouter: null,
    ExpoScreenCapture: module(),
    ExpoSecureStore: module({
      getValueWithKeyAsync: async (key: string) => safe.get(key) ?? null,
      setValueWithKeyAsync: async (value: string, key: string) => void safe.set(key, value),
      deleteValueWithKeyAsync: async (key: string) => void safe.delete(key),
    }),
    ExpoSplashScreen: module({ preventAutoHideAsync: async () => true }),
    ExpoSQLite: module(sqliteModule()),
    ExpoSystemUI: module(),
    ExpoWebBrowser: module(),
    ExponentConstants: module({ manifest: JSON.stringify(config), executionEnvironment: 'bare' }),
    ExponentImagePicker: module(),
    FileSystem: null,
  } as Record<string, object | null>;
}
