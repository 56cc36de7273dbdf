const { getConfig } = require('expo/config');
const { getDefaultConfig } = require('expo/metro-config');

const { CUT, cutIconFont, WHOLE } = require('./scripts/iconFont.cjs');

const config = getDefaultConfig(__dirname);

// The bundler's cache is shared by all builds on a machine. It does not know that the app's configuration is
// written into a compiled file, all but these two parts, and what version its Babel plugins have.
const {
  android: _android,
  plugins: _plugins,
  ...written
} = getConfig(__dirname, { isPublicConfig: true }).exp;
const versions = ['babel-preset-expo', 'babel-plugin-react-compiler'].map(
  (name) => require(`${name}/package.json`).version,
);
config.cacheVersion = JSON.stringify([written, versions]);

// The browser's barcode decoder is served with the app.
config.resolver.assetExts.push('wasm');

// The router arrives compiled to CommonJS, so all that it and the entry of react-native-web can reach
// would load with the first screen. These imports lead to parts that nothing draws. The app's own
// imports from react-native bypass that entry, and still get the real thing.
const UNUSED_IN_THE_BROWSER = [
  {
    from: /react-native-web.dist.index\.js$/,
    name: /\/(CheckBox|ImageBackground|PanResponder|Picker|ProgressBar|Share|Switch|TextInput|Touchable\w*|\w+List|YellowBox)$/,
  },
  { from: /react-native-web.dist.vendor.react-native.Animated/, name: /\/Animated(\w+List|Mock)$/ },
  { from: /react-native-web.dist.exports.StyleSheet/, name: /\/validate$/ },
  { from: /expo-router.build/, name: /\/views\/(ErrorBoundary|Sitemap)$|\/toolbar(\/|$)/ },
  { from: /expo-router.build/, name: /\/(DrawerRouter|HeaderBackButton)$|^react-native-screens$/ },
  // Screens open each other through `router`, never through `Link`.
  { from: /expo-router.build.link.Link\.js$/, name: /\/(ExpoLink|elements|zoom\/.*)$/ },
];

// Parts that they do call, and what they get instead.
const REPLACED_IN_THE_BROWSER = [
  // While a screen's code is on its way the router draws nothing, and with lazy routes it ignores a layout's fallback.
  {
    from: /expo-router.build/,
    name: /\/views\/SuspenseFallback$/,
    by: './src/components/shell/SuspenseFallback.ts',
  },
  {
    from: /expo-router.build/,
    name: /\/browserHistoryAdapter$/,
    by: './src/lib/navigation/browserHistoryAdapter.ts',
  },
  {
    from: /expo-router.build/,
    name: /\/(head|Header\/Header|screensFeatureFlags|NativeTabTrigger|Unmatched)$/,
    by: './src/components/shell/emptyParts.ts',
  },
  {
    from: /react-native-web.dist.exports.(createElement|Pressable)/,
    name: /\/(useLocale|useHover)$/,
    by: './src/components/shell/emptyParts.ts',
  },
  {
    from: /react-native-web.dist/,
    name: /\/useElementLayout$/,
    by: './src/components/shell/useShownLayout.ts',
  },
];

const REPLACED_EVERYWHERE = [
  {
    from: /expo-router.build/,
    name: /\/getStateFromPath$/,
    by: './src/lib/navigation/getStateFromPath.ts',
  },
];

const ruleFor = (rules, importer, moduleName) =>
  rules.find(({ from, name }) => from.test(importer) && name.test(moduleName));

function replacementFor(importer, moduleName, inBrowser) {
  if (inBrowser && moduleName === WHOLE) return CUT;
  const rules = [...REPLACED_EVERYWHERE, ...(inBrowser ? REPLACED_IN_THE_BROWSER : [])];
  const replaced = ruleFor(rules, importer, moduleName);
  return replaced && require.resolve(replaced.by);
}

config.resolver.resolveRequest = (context, moduleName, platform) => {
  const importer = context.originModulePath;
  const inBrowser = platform === 'web' && !context.dev;
  if (inBrowser && ruleFor(UNUSED_IN_THE_BROWSER, importer, moduleName)) return { type: 'empty' };
  const filePath = replacementFor(importer, moduleName, inBrowser);
  return filePath ? { type: 'sourceFile', filePath } : context.resolveRequest(context, moduleName, platform);
};

// Written as escapes, every Chinese character would take six bytes instead of three.
config.transformer.minifierConfig.output = { ...config.transformer.minifierConfig.output, ascii_only: false };

module.exports = cutIconFont().then(() => config);
