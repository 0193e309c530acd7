const { copyFileSync, mkdirSync } = require('node:fs');
const { join } = require('node:path');
const { withDangerousMod } = require('expo/config-plugins');

// The last one is always drawn with the weight 800, which counts as bold.
const faces = { '400Regular': 'italic', '700Bold': 'italic', '800ExtraBold': 'bold_italic' };

/**
 * Android slants none of the app's fonts. For italic text it takes the file with this ending after the font's name,
 * and without one, a font of its own.
 */
module.exports = (config) =>
  withDangerousMod(config, [
    'android',
    (project) => {
      const folder = join(project.modRequest.platformProjectRoot, 'app/src/main/assets/fonts');
      mkdirSync(folder, { recursive: true });
      for (const [face, ending] of Object.entries(faces)) {
        const file = require.resolve(`@expo-google-fonts/inter/${face}_Italic/Inter_${face}_Italic.ttf`);
        copyFileSync(file, join(folder, `Inter_${face}_${ending}.ttf`));
      }
      return project;
    },
  ]);
