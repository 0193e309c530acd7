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
  // Identity providers send their answer to the package's own name.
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
    // A restored copy would send changes again that the lost phone has long sent.
    allowBackup: false,
    // Without it the phone gets no pushes.
    googleServicesFile: process.env.GOOGLE_SERVICES_FILE,
  },
  web: { bundler: 'metro', output: 'single', favicon: './assets/icon.png' },
  plugins: [
    // Development opens routes as the finished app on a phone does.
    ['expo-router', { root: './routes', sitemap: false, asyncRoutes: { web: 'production' } }],
    // The logo as the animated splash first shows it, so that one passes into the other unseen.
    [
      'expo-splash-screen',
      { backgroundColor: '#12333B', image: './assets/logo-splash.png', imageWidth: 158 },
    ],
    'expo-sqlite',
    'expo-secure-store',
    'expo-localization',
    // In place before the first text is drawn: a phone doesn't draw it anew when a face comes later.
    ['expo-font', { fonts: faces.map((face) => require.resolve(`@expo-google-fonts/${face}.ttf`)) }],
    'expo-status-bar',
    'expo-image',
    'expo-web-browser',
    // A phone draws only the shape of this icon.
    [
      'expo-notifications',
      {
        icon: './assets/notification-icon.png',
        color: notificationColor,
        sounds: ['classic', 'digital', 'chime'].map((name) => `./assets/sounds/alarm_${name}.wav`),
      },
    ],
    './plugins/reminder-alarm/index.cjs',
    // A phone refuses plain HTTP unless the app was built for it.
    ['expo-build-properties', { android: { usesCleartextTraffic: apiUrl.startsWith('http:') } }],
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
