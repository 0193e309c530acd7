import { existsSync, mkdirSync, readFileSync, rmSync } from 'node:fs';
import { cp } from 'node:fs/promises';
import { inRoot, projectEnv, runTool, Stop } from './run.mjs';

export function requireServerAddress(command) {
  if (process.env.API_URL) return;
  throw new Stop(`An Android build needs the address of its server: API_URL=https://… ${command}`);
}

/** Builds the app's code as the phone's script engine reads it. */
export const bundleForAndroid = (apiUrl) =>
  runTool('expo/bin/cli', ['export', '-p', 'android', '--output-dir', 'dist/android'], {
    env: projectEnv({ API_URL: apiUrl }),
  });

const project = 'dist/android-project';
const shaping = ['package.json', 'app.config.ts', 'assets', 'plugins'];

/** What the manifest has to contain. */
const wanted = [
  'android:scheme="tenvolis"',
  'android.permission.INTERNET',
  'android.permission.USE_BIOMETRIC',
  // Reminders.
  'android.permission.POST_NOTIFICATIONS',
  'android.permission.SCHEDULE_EXACT_ALARM',
  'android.permission.USE_FULL_SCREEN_INTENT',
  'com.android.alarm.permission.SET_ALARM',
  'android:name=".ReminderAlarmActivity"',
  // Hardware keyboards.
  '|navigation',
];

/** Files that the project has to contain: the fonts, and the window, icon and sounds of an alarm. */
const wantedFiles = [
  ...[
    'Inter_400Regular',
    // An italic word in a heading, and in a title with news.
    'Inter_800ExtraBold_italic',
    'Inter_800ExtraBold_bold_italic',
    'Outfit_600SemiBold',
  ].map((face) => `assets/fonts/${face}.ttf`),
  'java/com/tenvolis/app/ReminderAlarmActivity.kt',
  'res/drawable-mdpi/notification_icon.png',
  ...['classic', 'digital', 'chime'].map((sound) => `res/raw/alarm_${sound}.wav`),
];

/** Generates the Android project in a folder of its own, not in `android/`, and checks what it contains. */
export async function checkManifest(apiUrl) {
  const folder = inRoot(project);
  rmSync(folder, { recursive: true, force: true });
  mkdirSync(folder, { recursive: true });
  for (const name of shaping.filter((each) => existsSync(inRoot(each)))) {
    // On Windows, the `cpSync` of some versions of Node.js ends the process where a folder has a letter like "ł".
    await cp(inRoot(name), `${folder}/${name}`, { recursive: true });
  }
  const result = await runTool('expo/bin/cli', ['prebuild', project, '-p', 'android', '--no-install'], {
    env: projectEnv({ API_URL: apiUrl }),
  });
  if (result.code !== 0) return result;
  const main = `${folder}/android/app/src/main`;
  const manifest = readFileSync(`${main}/AndroidManifest.xml`, 'utf8');
  const missing = [
    ...wanted.filter((text) => !manifest.includes(text)),
    ...wantedFiles.filter((file) => !existsSync(`${main}/${file}`)),
  ];
  rmSync(folder, { recursive: true, force: true });
  return missing.length === 0
    ? result
    : { code: 1, output: `The Android project lacks ${missing.join(', ')}:\n${manifest}\n` };
}
