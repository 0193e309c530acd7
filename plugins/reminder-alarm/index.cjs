const { mkdirSync, readFileSync, writeFileSync } = require('node:fs');
const { join } = require('node:path');
const {
  AndroidConfig,
  withAndroidManifest,
  withDangerousMod,
  withProjectBuildGradle,
} = require('expo/config-plugins');

// What alarms can't do without. Libraries ask for some of these too, but their manifests are merged only when
// the app is built, and `npm test` checks the project before that.
const permissions = [
  'android.permission.POST_NOTIFICATIONS',
  'android.permission.SCHEDULE_EXACT_ALARM',
  'android.permission.USE_FULL_SCREEN_INTENT',
  'com.android.alarm.permission.SET_ALARM',
];

const activity = {
  'android:name': '.ReminderAlarmActivity',
  'android:exported': 'false',
  'android:showWhenLocked': 'true',
  'android:turnScreenOn': 'true',
  'android:excludeFromRecents': 'true',
  'android:taskAffinity': '',
  'android:screenOrientation': 'portrait',
  'android:theme': '@android:style/Theme.Material.NoActionBar',
  'android:configChanges':
    'keyboard|keyboardHidden|orientation|screenSize|screenLayout|uiMode|locale|layoutDirection',
};

function inManifest(config) {
  return withAndroidManifest(config, (manifest) => {
    const application = AndroidConfig.Manifest.getMainApplicationOrThrow(manifest.modResults);
    const others = (application.activity ?? []).filter(
      ({ $ }) => $['android:name'] !== activity['android:name'],
    );
    application.activity = [...others, { $: activity }];
    return manifest;
  });
}

function inSources(config) {
  return withDangerousMod(config, [
    'android',
    (project) => {
      const name = project.android?.package;
      const folder = join(project.modRequest.platformProjectRoot, 'app/src/main/java', ...name.split('.'));
      mkdirSync(folder, { recursive: true });
      for (const file of ['ReminderAlarmActivity.kt', 'AlarmPage.kt', 'AlarmSound.kt']) {
        const source = readFileSync(join(__dirname, file), 'utf8');
        writeFileSync(join(folder, file), `package ${name}\n\n${source}`);
      }
      return project;
    },
  ]);
}

function inBuild(config) {
  return withProjectBuildGradle(config, (project) => {
    const addition = readFileSync(join(__dirname, 'alarm-library.gradle'), 'utf8');
    const { contents } = project.modResults;
    if (!contents.includes(addition)) project.modResults.contents = `${contents.trimEnd()}\n\n${addition}`;
    return project;
  });
}

/** Lets a reminder ring on the whole screen, over the lock screen too. */
module.exports = (config) =>
  inBuild(inSources(inManifest(AndroidConfig.Permissions.withPermissions(config, permissions))));
