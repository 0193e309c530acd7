const config = require('../metro.config.cjs');

// On a phone, animations run in a second script engine. The stand-in has only the app's engine: of the
// packages below it takes the files that do without a second one.
const ownForms = [
  { from: /\/react-native-worklets\//, platform: null },
  { asked: /^react-native-worklets(\/|$)/, platform: null },
  {
    from: /\/react-native-reanimated\//,
    asked: /^\..*\b(initializers|mutables|ConfigHelper|UpdateLayoutAnimations|useAnimatedRef|util)$/,
    platform: null,
  },
  { asked: /\/(installUIRuntimeBindings|lastUpdateEventMap)$/, platform: 'web' },
];

const resolve =
  config.resolver.resolveRequest ?? ((context, ...rest) => context.resolveRequest(context, ...rest));

config.resolver.resolveRequest = (context, asked, platform) => {
  const origin = context.originModulePath.replaceAll('\\', '/');
  const own = ownForms.find((form) => (form.from ?? /^/).test(origin) && (form.asked ?? /^/).test(asked));
  return own
    ? resolve({ ...context, preferNativePlatform: false }, asked, own.platform)
    : resolve(context, asked, platform);
};

module.exports = config;
