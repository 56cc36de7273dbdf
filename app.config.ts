import type { ExpoConfig } from 'expo/config';

// The kits' gallery is the same app over another folder of routes.
const routesFolder = process.env.RALVO_ROUTES ?? 'src/app';

const config: ExpoConfig = {
  name: 'Ralvo',
  slug: 'ralvo',
  scheme: 'ralvoapp',
  version: '1.0.0',
  icon: './assets/icon.png',
  platforms: ['android', 'web'],
  userInterfaceStyle: 'light',
  android: {
    package: 'app.ralvo.mobile',
    versionCode: 1,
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
