const { getDefaultConfig } = require('expo/metro-config');

const { declareAppConfig, pluginsVersion } = require('./scripts/cacheInputs.cjs');
const { declareHomes } = require('./scripts/directImports.cjs');

const config = getDefaultConfig(__dirname);

config.cacheVersion = pluginsVersion();
declareAppConfig(__dirname);
declareHomes();

// The router arrives compiled to CommonJS, so all that it and the entry of react-native-web can reach
// would load with the first screen. These imports lead to parts that nothing draws. The app's own
// imports from react-native bypass that entry, and still get the real thing.
const UNUSED_IN_THE_BROWSER = [
  {
    from: /react-native-web.dist.index\.js$/,
    name: /\/(CheckBox|ImageBackground|PanResponder|Picker|ProgressBar|SectionList|Share|Switch|Touchable\w*|YellowBox)$/,
  },
  { from: /react-native-web.dist.vendor.react-native.Animated/, name: /\/AnimatedSectionList$/ },
  { from: /expo-router.build/, name: /\/views\/(ErrorBoundary|Sitemap)$|\/toolbar(\/|$)/ },
];

const isUnused = ({ originModulePath }, moduleName) =>
  UNUSED_IN_THE_BROWSER.some(({ from, name }) => from.test(originModulePath) && name.test(moduleName));

// While a screen's code is on its way the router draws nothing, and with lazy routes it ignores a layout's fallback.
const SPINNER = require.resolve('./src/components/shell/SuspenseFallback.ts');

const isRouterFallback = ({ originModulePath }, moduleName) =>
  /expo-router.build/.test(originModulePath) && moduleName.endsWith('/views/SuspenseFallback');

config.resolver.resolveRequest = (context, moduleName, platform) => {
  if (platform === 'web' && !context.dev) {
    if (isUnused(context, moduleName)) return { type: 'empty' };
    if (isRouterFallback(context, moduleName)) return { type: 'sourceFile', filePath: SPINNER };
  }
  return context.resolveRequest(context, moduleName, platform);
};

// Written as escapes, every Chinese character would take six bytes instead of three.
config.transformer.minifierConfig.output = { ...config.transformer.minifierConfig.output, ascii_only: false };

module.exports = config;
