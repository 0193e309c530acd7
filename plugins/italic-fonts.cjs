const { copyFileSync, mkdirSync } = require('node:fs');
const { join } = require('node:path');
const { withDangerousMod } = require('expo/config-plugins');

const faces = ['400Regular', '700Bold', '800ExtraBold'];

/**
 * Android slants none of the app's fonts. For italic text it takes the file with one of these endings after the font's
 * name, the second where the text also has a weight of 700 or more. Without that file, it takes a font of its own.
 */
const endings = ['italic', 'bold_italic'];

module.exports = (config) =>
  withDangerousMod(config, [
    'android',
    (project) => {
      const folder = join(project.modRequest.platformProjectRoot, 'app/src/main/assets/fonts');
      mkdirSync(folder, { recursive: true });
      for (const face of faces) {
        const file = require.resolve(`@expo-google-fonts/inter/${face}_Italic/Inter_${face}_Italic.ttf`);
        for (const ending of endings) copyFileSync(file, join(folder, `Inter_${face}_${ending}.ttf`));
      }
      return project;
    },
  ]);
