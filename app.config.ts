import type { ExpoConfig } from 'expo/config';

const apiUrl = process.env.API_URL ?? '';

const config: ExpoConfig = {
  name: 'TenvoLis',
  slug: 'tenvolis',
  scheme: 'tenvolis',
  version: '0.1.0',
  orientation: 'portrait',
  userInterfaceStyle: 'automatic',
  icon: './assets/icon.png',
  android: {
    package: 'com.tenvolis.app',
    adaptiveIcon: { foregroundImage: './assets/icon.png', backgroundColor: '#12333B' },
    permissions: ['android.permission.USE_BIOMETRIC', 'android.permission.VIBRATE'],
    // Packages ask for these; the app records no sound and draws over no other app.
    blockedPermissions: ['android.permission.RECORD_AUDIO', 'android.permission.SYSTEM_ALERT_WINDOW'],
  },
  web: { bundler: 'metro', output: 'single', favicon: './assets/icon.png' },
  plugins: [
    ['expo-router', { root: './routes' }],
    // The logo as the animated splash first shows it, so that one passes into the other unseen.
    [
      'expo-splash-screen',
      { backgroundColor: '#12333B', image: './assets/logo-splash.png', imageWidth: 158 },
    ],
    'expo-sqlite',
    'expo-secure-store',
    'expo-localization',
    'expo-font',
    'expo-status-bar',
    'expo-image',
    'expo-web-browser',
  ],
  experiments: { reactCompiler: true, typedRoutes: false },
  extra: {
    apiUrl,
    googleAndroidClientId: process.env.GOOGLE_ANDROID_CLIENT_ID ?? '',
    googleIosClientId: process.env.GOOGLE_IOS_CLIENT_ID ?? '',
    googleWebClientId: process.env.GOOGLE_WEB_CLIENT_ID ?? '',
    pushProjectId: process.env.PUSH_PROJECT_ID ?? '',
  },
};

export default config;
