import { createHash, randomUUID } from 'node:crypto';
import { fonts as faces } from '@/ui/theme/tokens';
import type { PhoneAlerts } from './alerts.ts';
import { NativeEmitter, NativeObject } from './expo-base.ts';
import { fetchModule, type Network } from './fetch.ts';
import { createFiles } from './files.ts';
import { cameraModule, pictureEditorModule } from './pictures.ts';
import { quiet } from './quiet.ts';
import { sqliteModule } from './sqlite.ts';

const locale = { languageTag: 'en-GB', languageCode: 'en', regionCode: 'GB', textDirection: 'ltr' };
const calendar = { calendar: 'gregory', timeZone: 'Europe/London', uses24hourClock: true, firstWeekday: 2 };
const granted = async () => ({ granted: true, status: 'granted', canAskAgain: true, expires: 'never' });

/** Modules that a phone has, but whose work makes no difference here. */
const still = [
  'ExpoBackgroundNotificationTasksModule',
  'ExpoBadgeModule',
  'ExpoBlur',
  'ExpoClipboard',
  'ExpoCryptoAES',
  'ExpoDocumentPicker',
  'ExpoFontUtils',
  'ExpoHaptics',
  'ExpoIntentLauncher',
  'ExpoKeepAwake',
  'ExpoMediaLibrary',
  'ExpoNotificationCategoriesModule',
  'ExpoNotificationChannelGroupManager',
  'ExpoNotificationChannelManager',
  'ExpoNotificationPresenter',
  'ExpoNotificationsEmitter',
  'ExpoNotificationsHandlerModule',
  'ExpoScreenCapture',
  'ExpoStatusBar',
  'ExpoSystemUI',
  'ExpoWebBrowser',
];

type Options = {
  network: Network;
  config: object;
  alerts: PhoneAlerts;
  /** Gets the content of each file that is handed to another app. */
  share: (content: string) => void;
};

/** The phone's side of the Expo packages. What isn't here, this phone lacks. */
export function expoModules({ network, config, alerts, share }: Options): Record<string, object> {
  const files = createFiles();
  const secrets = new Map<string, string>();
  const fonts = new Set<string>(Object.values(faces));
  const module = (members: object = {}) => quiet(Object.assign(new NativeEmitter(), members));
  return {
    ...Object.fromEntries(still.map((name) => [name, module()])),
    ExpoApplication: module({ applicationId: 'com.tenvolis.app' }),
    ExpoAsset: module({ downloadAsync: files.takeOut }),
    ExpoCrypto: module({
      randomUUID: () => randomUUID(),
      digestStringAsync: async (_kind: string, text: string) =>
        createHash('sha256').update(text).digest('hex'),
    }),
    ExpoDevice: module({ isDevice: true, modelName: 'Phone' }),
    ExpoFetchModule: module(fetchModule(network)),
    ExpoFontLoader: module({
      getLoadedFonts: () => [...fonts],
      loadAsync: async (name: string) => void fonts.add(name),
    }),
    ExpoImage: module({ loadAsync: async () => new NativeObject() }),
    ExpoImageManipulator: module(pictureEditorModule(files)),
    ExpoLinking: module({ getLinkingURL: () => null }),
    ExpoLocalAuthentication: module({ hasHardwareAsync: async () => false }),
    ExpoLocalization: module({ getLocales: () => [locale], getCalendars: () => [calendar] }),
    ExpoNavigationBar: module({ setStyle: async () => {}, setHidden: async () => {} }),
    ExpoNotificationPermissionsModule: module({
      getPermissionsAsync: granted,
      requestPermissionsAsync: granted,
    }),
    ExpoNotificationScheduler: module(alerts.scheduler),
    // The HTML of the page stands for the PDF that a phone would make of it.
    ExpoPrint: module({
      printToFileAsync: async ({ html }: { html: string }) => ({
        base64: Buffer.from(html).toString('base64'),
      }),
    }),
    ExpoPushTokenManager: module(alerts.pushes.tokens),
    ExpoSecureStore: module({
      getValueWithKeyAsync: async (key: string) => secrets.get(key) ?? null,
      setValueWithKeyAsync: async (value: string, key: string) => void secrets.set(key, value),
      deleteValueWithKeyAsync: async (key: string) => void secrets.delete(key),
    }),
    ExpoSharing: module({
      isAvailableAsync: async () => true,
      shareAsync: async (address: string) => share(String(files.read(address))),
    }),
    ExpoSplashScreen: module({ preventAutoHideAsync: async () => true }),
    ExpoSQLite: module(sqliteModule()),
    ExponentImagePicker: module(cameraModule(files)),
    ExponentConstants: module({ manifest: JSON.stringify(config), executionEnvironment: 'bare' }),
    FileSystem: module(files.module),
    NotificationsServerRegistrationModule: module(alerts.pushes.registration),
  };
}
