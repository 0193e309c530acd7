import { createHash, randomUUID } from 'node:crypto';
import type { DatabaseSync } from 'node:sqlite';
import { fonts as faces } from '@/ui/theme/tokens';
import type { PhoneAlerts } from './alerts.ts';
import { NativeEmitter, NativeObject } from './expo-base.ts';
import { fetchModule, type Network } from './fetch.ts';
import { createFiles } from './files.ts';
import { createAlbum, documentModule, pickerModule, pictureEditorModule } from './pictures.ts';
import { quiet } from './quiet.ts';
import { sqliteModule } from './sqlite.ts';

const locale = { languageTag: 'en-GB', languageCode: 'en', regionCode: 'GB', textDirection: 'ltr' };
const calendar = { calendar: 'gregory', uses24hourClock: true, firstWeekday: 2 };
const granted = async () => ({ granted: true, status: 'granted', canAskAgain: true, expires: 'never' });

/** Modules that a phone has, but whose work makes no difference here. */
const still = [
  'ExpoBackgroundNotificationTasksModule',
  'ExpoBadgeModule',
  'ExpoBlur',
  'ExpoClipboard',
  'ExpoCryptoAES',
  'ExpoFontUtils',
  'ExpoHaptics',
  'ExpoIntentLauncher',
  'ExpoKeepAwake',
  'ExpoNotificationCategoriesModule',
  'ExpoNotificationChannelGroupManager',
  'ExpoNotificationChannelManager',
  'ExpoStatusBar',
  'ExpoSystemUI',
  'ExpoWebBrowser',
];

/** What stays on the phone when the app ends, and its settings. */
export const createStorage = () => ({
  files: createFiles(),
  album: createAlbum(),
  databases: new Map<string, DatabaseSync>(),
  secrets: new Map<string, string>(),
  timeZone: 'Europe/Warsaw',
  /** Whether the app switcher shows no picture of the app. */
  isPrivate: false,
  /** The link that opens the window. */
  link: null as string | null,
});

export type Storage = ReturnType<typeof createStorage>;

type Options = {
  storage: Storage;
  isOver: () => boolean;
  network: Network;
  config: object;
  alerts: PhoneAlerts;
  /** Gets the content of each file that is handed to another app. */
  share: (content: string) => void;
  /** The person is in another app until this is over. */
  visit: () => Promise<void>;
};

/** The phone's side of the Expo packages. What isn't here, this phone lacks. */
export function expoModules({
  storage,
  isOver,
  network,
  config,
  alerts,
  share,
  visit,
}: Options): Record<string, object> {
  const { files, album, databases, secrets } = storage;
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
    ExpoDocumentPicker: module(documentModule(files)),
    ExpoFetchModule: module(fetchModule(network)),
    ExpoFontLoader: module({
      getLoadedFonts: () => [...fonts],
      loadAsync: async (name: string) => void fonts.add(name),
    }),
    ExpoImage: module({ loadAsync: async () => new NativeObject() }),
    ExpoImageManipulator: module(pictureEditorModule(files)),
    ExpoLinking: module({ getLinkingURL: () => null }),
    ExpoLocalAuthentication: module({ hasHardwareAsync: async () => false }),
    ExpoLocalization: module({
      getLocales: () => [locale],
      getCalendars: () => [{ ...calendar, timeZone: storage.timeZone }],
    }),
    ExpoMediaLibrary: module({
      requestPermissionsAsync: granted,
      saveToLibraryAsync: async (address: string) => void album.saved.push(String(files.read(address))),
    }),
    ExpoNavigationBar: module({ setStyle: async () => {}, setHidden: async () => {} }),
    ExpoNotificationPermissionsModule: module({
      getPermissionsAsync: granted,
      requestPermissionsAsync: granted,
      getExactAlarmPermissionsAsync: granted,
    }),
    ExpoNotificationPresenter: module(alerts.presenter),
    ExpoNotificationScheduler: module(alerts.scheduler),
    ExpoNotificationsEmitter: module(alerts.emitter),
    ExpoNotificationsHandlerModule: module(alerts.handler()),
    // The HTML of the page stands for the two pages of the PDF that a phone would make of it. The phone counts one.
    ExpoPrint: module({
      printToFileAsync: async ({ html }: { html: string }) => ({
        base64: Buffer.from(`<</Type /Pages <</Type /Page\n <</Type /Page\n ${html}`).toString('base64'),
        numberOfPages: 1,
      }),
    }),
    ExpoPushTokenManager: module(alerts.pushes.tokens),
    ExpoScreenCapture: module({
      preventScreenCapture: async () => {
        storage.isPrivate = true;
      },
      allowScreenCapture: async () => {
        storage.isPrivate = false;
      },
    }),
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
    ExpoSQLite: module(sqliteModule(databases, isOver)),
    ExponentImagePicker: module(pickerModule(files, album, visit)),
    ExponentConstants: module({ manifest: JSON.stringify(config), executionEnvironment: 'bare' }),
    FileSystem: module({ ...files.module, downloadFileAsync: files.download(network) }),
    NotificationsServerRegistrationModule: module(alerts.pushes.registration),
  };
}
