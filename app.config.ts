import type { ExpoConfig } from 'expo/config';

// The kits' gallery is the same app over another folder of routes.
const routesFolder = process.env.RALVO_ROUTES ?? 'src/app';

const { EXPO_PUBLIC_WECHAT_APP_ID, EXPO_PUBLIC_WECHAT_UNIVERSAL_LINK, EXPO_UPDATES_URL } = process.env;

/** Lets the system hand the app every link under this address. */
function linksUnder(address: string) {
  const { host, pathname } = new URL(address);
  const data = [{ scheme: 'https', host, pathPrefix: pathname }];
  return { action: 'VIEW', autoVerify: true, category: ['BROWSABLE', 'DEFAULT'], data };
}

const config: ExpoConfig = {
  name: 'Ralvo',
  slug: 'ralvo',
  scheme: EXPO_PUBLIC_WECHAT_APP_ID ? ['ralvoapp', EXPO_PUBLIC_WECHAT_APP_ID] : 'ralvoapp',
  version: '1.0.0',
  ...(EXPO_UPDATES_URL && { updates: { url: EXPO_UPDATES_URL }, runtimeVersion: { policy: 'appVersion' } }),
  icon: './assets/icon.png',
  platforms: ['android', 'web'],
  userInterfaceStyle: 'light',
  android: {
    package: 'app.ralvo.mobile',
    versionCode: 1,
    intentFilters: EXPO_PUBLIC_WECHAT_UNIVERSAL_LINK ? [linksUnder(EXPO_PUBLIC_WECHAT_UNIVERSAL_LINK)] : [],
    adaptiveIcon: { foregroundImage: './assets/adaptive-icon.png', backgroundColor: '#2563FF' },
  },
  web: { output: 'single', lang: 'zh-CN', favicon: './assets/favicon.png' },
  plugins: [
    ['expo-router', { root: routesFolder, asyncRoutes: { web: true, default: false }, sitemap: false }],
    'expo-secure-store',
  ],
  experiments: {
    reactCompiler: true,
    // Otherwise everything that any two routes share would be loaded at start.
    chunking: { mode: 'granular' },
  },
};

export default config;
