const { AndroidConfig, withAndroidManifest } = require('expo/config-plugins');

const CHANGES = 'android:configChanges';

/**
 * Keeps the app where it is when a keyboard is connected, or falls asleep. Keyboards have arrow keys, which count as
 * a means of navigation, and for a change of these Android would close the window and open it anew.
 */
module.exports = (config) =>
  withAndroidManifest(config, (manifest) => {
    const { $: window } = AndroidConfig.Manifest.getMainActivityOrThrow(manifest.modResults);
    const changes = new Set(window[CHANGES].split('|')).add('navigation');
    window[CHANGES] = [...changes].join('|');
    return manifest;
  });
