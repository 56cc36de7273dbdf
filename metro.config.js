const { getConfig } = require('expo/config');
const { getDefaultConfig } = require('expo/metro-config');

const { CUT, cutIconFont, WHOLE } = require('./scripts/iconFont.cjs');

const config = getDefaultConfig(__dirname);

// All builds on a machine share the bundler's cache. It misses changes of the app's configuration, which is written
// into a compiled file (all but these two parts), and of the versions of its Babel plugins.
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

// Parts of the router and of react-native-web that the browser build leaves out or replaces. The build fails when one
// has moved.
const rules = [
  // Nothing draws these, and without the three rules the first screen would send a tenth more than it may. The app's
  // own imports from react-native bypass these files, and still get the real thing.
  {
    from: /react-native-web.dist.(index|vendor.react-native.Animated.Animated)\.js$/,
    name: /\/(CheckBox|ImageBackground|PanResponder|Picker|ProgressBar|Share|Switch|TextInput|Touchable\w*|\w+List|YellowBox)$/,
  },
  { from: /expo-router.build/, name: /\/views\/(ErrorBoundary|Sitemap)$|\/toolbar(\/|$)/ },
  {
    from: /expo-router.build/,
    name: /\/(head|Header\/Header|screensFeatureFlags|NativeTabTrigger|Unmatched)$/,
    by: './src/components/shell/emptyParts.ts',
  },
  // While a screen's code is on its way the router draws nothing, and with lazy routes it ignores a layout's fallback.
  {
    from: /expo-router.build/,
    name: /\/views\/SuspenseFallback$/,
    by: './src/components/shell/SuspenseFallback.tsx',
  },
  {
    from: /expo-router.build/,
    name: /\/browserHistoryAdapter$/,
    by: './src/lib/navigation/browserHistoryAdapter.ts',
  },
  {
    from: /react-native-web.dist/,
    name: /\/useElementLayout$/,
    by: './src/components/shell/useShownLayout.ts',
  },
  // A phone gets this one too: it takes a tenth off every navigation.
  {
    from: /expo-router.build/,
    name: /\/getStateFromPath$/,
    by: './src/lib/navigation/getStateFromPath.ts',
    everywhere: true,
  },
];
const unmet = new Set(rules);
let isForBrowser = false;
process.once('exit', () => {
  if (!isForBrowser || unmet.size === 0) return;
  console.error('metro.config.js replaces parts that are no longer there:', ...unmet);
  process.exitCode = 1;
});

config.resolver.resolveRequest = (context, moduleName, platform) => {
  const isBuild = platform === 'web' && !context.dev;
  isForBrowser ||= isBuild;
  if (isBuild && moduleName === WHOLE) return { type: 'sourceFile', filePath: CUT };
  const rule = rules.find(
    ({ from, name, everywhere }) =>
      (isBuild || everywhere) && from.test(context.originModulePath) && name.test(moduleName),
  );
  if (!rule) return context.resolveRequest(context, moduleName, platform);
  unmet.delete(rule);
  return rule.by ? { type: 'sourceFile', filePath: require.resolve(rule.by) } : { type: 'empty' };
};

// Written as escapes, every Chinese character would take six bytes instead of three.
config.transformer.minifierConfig.output = { ...config.transformer.minifierConfig.output, ascii_only: false };

module.exports = cutIconFont().then(() => config);
