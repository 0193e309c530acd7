import { copyFileSync, existsSync, mkdirSync } from 'node:fs';
import { bundleForAndroid, requireServerAddress } from './lib/android.mjs';
import { ensureInstalled } from './lib/install.mjs';
import { inRoot, run, runTool, Stop, stopOnFailure } from './lib/run.mjs';

const apk = 'android/app/build/outputs/apk/release/app-release.apk';

async function mustWork(what, { code }) {
  if (code !== 0) throw new Stop(`${what} failed: see above.`);
}

async function buildApk() {
  requireServerAddress('npm run apk');
  const sdk = process.env.ANDROID_HOME || process.env.ANDROID_SDK_ROOT;
  if (!sdk || !existsSync(sdk)) {
    throw new Stop('An APK needs the Android SDK: install it and set ANDROID_HOME to its folder.');
  }
  await ensureInstalled();
  const prebuild = ['prebuild', '-p', 'android', '--no-install', '--clean'];
  await mustWork('Generating the Android project', await runTool('expo/bin/cli', prebuild, { show: true }));
  const gradle = process.platform === 'win32' ? '.\\gradlew.bat' : './gradlew';
  // A daemon that another build has left would look for Node.js where that build had it.
  const tasks = ['assembleRelease', '--no-daemon'];
  await mustWork('Gradle', await run(gradle, tasks, { cwd: inRoot('android'), show: true }));
  mkdirSync(inRoot('dist'), { recursive: true });
  copyFileSync(inRoot(apk), inRoot('dist/tenvolis.apk'));
  console.log('The app is in dist/tenvolis.apk.');
}

async function buildBundle() {
  requireServerAddress('npm run build:android');
  await ensureInstalled();
  const { code, output } = await bundleForAndroid(process.env.API_URL);
  if (code !== 0) throw new Stop(`${output}\nThe Android bundle could not be built: see above.`);
  console.log('The bundle is in dist/android.');
}

(process.argv[2] === 'apk' ? buildApk() : buildBundle()).catch(stopOnFailure);
