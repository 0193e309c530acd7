import type { ExpoConfig } from 'expo/config';

const apiUrl = process.env.API_URL ?? '';
const androidPackage = 'com.tenvolis.app';
const notificationColor = '#243F46';

const faces = [
  'inter/400Regular/Inter_400Regular',
  'inter/500Medium/Inter_500Medium',
  'inter/600SemiBold/Inter_600SemiBold',
  'inter/700Bold/Inter_700Bold',
  'inter/800ExtraBold/Inter_800ExtraBold',
  'outfit/400Regular/Outfit_400Regular',
  'outfit/600SemiBold/Outfit_600SemiBold',
];

const config: ExpoConfig = {
  name: 'TenvoLis',
  slug: 'tenvolis',
  // Identity providers send their answer to a link that begins with the package's name.
  scheme: ['tenvolis', androidPackage],
  version: '0.1.0',
  orientation: 'portrait',
  userInterfaceStyle: 'automatic',
  icon: './assets/icon.png',
  android: {
    package: androidPackage,
    adaptiveIcon: { foregroundImage: './assets/icon.png', backgroundColor: '#12333B' },
    permissions: ['android.permission.USE_BIOMETRIC', 'android.permission.VIBRATE'],
    // Packages ask for these; the app records no sound, draws over no other app, and sees only the images
    // that the user picks.
    blockedPermissions: [
      'android.permission.RECORD_AUDIO',
      'android.permission.SYSTEM_ALERT_WINDOW',
      'android.permission.READ_MEDIA_AUDIO',
      'android.permission.READ_MEDIA_IMAGES',
      'android.permission.READ_MEDIA_VIDEO',
      'android.permission.READ_MEDIA_VISUAL_USER_SELECTED',
    ],
    // A restored backup would send changes again that the old phone has sent already.
    allowBackup: false,
    // Without it the phone gets no pushes.
    googleServicesFile: process.env.GOOGLE_SERVICES_FILE,
  },
  web: { bundler: 'metro', output: 'single', favicon: './assets/icon.png' },
  plugins: [
    // Only the built browser app loads routes one by one; in development all load at once, as on a phone.
    ['expo-router', { root: './routes', sitemap: false, asyncRoutes: { web: 'production' } }],
    // The same logo as in the first frame of the animated splash, so that nobody sees the change.
    [
      'expo-splash-screen',
      { backgroundColor: '#12333B', image: './assets/logo-splash.png', imageWidth: 158 },
    ],
    'expo-sqlite',
    'expo-secure-store',
    'expo-localization',
    // Built in, so that they are there for the first text: a phone doesn't redraw it when a font loads later.
    ['expo-font', { fonts: faces.map((face) => require.resolve(`@expo-google-fonts/${face}.ttf`)) }],
    'expo-status-bar',
    'expo-image',
    'expo-web-browser',
    // A phone draws only the shape of this icon, in the colour below.
    [
      'expo-notifications',
      {
        icon: './assets/notification-icon.png',
        color: notificationColor,
        sounds: ['classic', 'digital', 'chime'].map((name) => `./assets/sounds/alarm_${name}.wav`),
      },
    ],
    './plugins/reminder-alarm/index.cjs',
    './plugins/lost-connections.cjs',
    './plugins/italic-fonts.cjs',
    './plugins/stay-open.cjs',
    [
      'expo-build-properties',
      {
        android: {
          // A phone refuses plain HTTP unless the app was built for it.
          usesCleartextTraffic: apiUrl.startsWith('http:'),
          // Else classes get new names in the release build alone, and some errors are known only by theirs.
          enableMinifyInReleaseBuilds: false,
        },
      },
    ],
  ],
  experiments: { reactCompiler: true, typedRoutes: false },
  extra: {
    apiUrl,
    googleAndroidClientId: process.env.GOOGLE_ANDROID_CLIENT_ID ?? '',
    googleIosClientId: process.env.GOOGLE_IOS_CLIENT_ID ?? '',
    googleWebClientId: process.env.GOOGLE_WEB_CLIENT_ID ?? '',
    notificationColor,
    pushProjectId: process.env.PUSH_PROJECT_ID ?? '',
  },
};

export default config;
