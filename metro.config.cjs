const { readFileSync } = require('node:fs');
const { join } = require('node:path');
const { getDefaultConfig } = require('expo/metro-config');
const { pageDigest } = require('./scripts/lib/note-page.cjs');

const config = getDefaultConfig(__dirname);

// The browser's SQLite is a WebAssembly file.
config.resolver.assetExts.push('wasm');

// The server, scenes and what was built are not part of the app.
const outside = ['server', 'scenes', 'phone', 'bench', 'dist', '.data'].map((folder) =>
  RegExp.escape(join(__dirname, folder, '/')),
);
config.resolver.blockList = new RegExp(`^(${outside.join('|')})`);

// A feature's `index.ts` loads a screen when it is first shown. All other modules load in the order of their
// imports, since many of them listen to each other from the start.
const isFeature = (file) => /[\\/]src[\\/]features[\\/][^\\/]+[\\/]index\.ts$/.test(file);
const loadsAtOnce = new Proxy({}, { has: (_, file) => !isFeature(file) });
config.transformer.getTransformOptions = async () => ({
  transform: { experimentalImportSupport: true, inlineRequires: { blockList: loadsAtOnce } },
});

config.transformer.babelTransformerPath = require.resolve('./scripts/lib/note-page.cjs');

// The app's settings are written into its code, so code cached under other settings is stale.
const settings = readFileSync(`${__dirname}/app.config.ts`, 'utf8');
config.cacheVersion = `${process.env.API_URL ?? ''} ${settings} ${pageDigest()}`;

// The app's own replacements for modules of `react-native`, and of `react-native-web` in browsers.
const widgets = {
  'Pressable/Pressable': 'phone/Pressable.tsx',
  'TextInput/TextInput': 'phone/TextInput.tsx',
  'exports/Modal': 'browser/widgets/Modal.tsx',
  'exports/RefreshControl': 'browser/widgets/RefreshControl.tsx',
  'exports/ScrollView': 'browser/widgets/ScrollView.tsx',
  'modules/createDOMProps': 'browser/widgets/dom-props.ts',
};
const theirs =
  /react-native\/Libraries\/Components\/(\w+\/\w+)\.js$|react-native-web\/dist\/(\w+\/\w+)\/index\.js$/;
config.resolver.resolveRequest = (context, name, platform) => {
  const found = context.resolveRequest(context, name, platform);
  if (found.type !== 'sourceFile') return found;
  const [, ofPhone, ofBrowser] = found.filePath.replaceAll('\\', '/').match(theirs) ?? [];
  const part = ofPhone ?? ofBrowser;
  const ours = part in widgets && join(__dirname, 'src/platform', widgets[part]);
  return ours && ours !== context.originModulePath ? { type: 'sourceFile', filePath: ours } : found;
};

module.exports = config;
