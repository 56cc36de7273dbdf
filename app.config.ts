import type { ExpoConfig } from 'expo/config';

const config: ExpoConfig = {
  name: 'Ralvo',
  slug: 'ralvo',
  scheme: 'ralvoapp',
  version: '1.0.0',
  platforms: ['android', 'web'],
  userInterfaceStyle: 'light',
  android: { package: 'app.ralvo.mobile', versionCode: 1 },
  web: { output: 'single', lang: 'zh-CN' },
  plugins: [['expo-router', { asyncRoutes: { web: true, default: false } }], 'expo-secure-store'],
  experiments: { reactCompiler: true },
};

export default config;
