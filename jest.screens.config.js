const { transform } = require('jest-expo/android/jest-preset');

const unit = require('./jest.config');

const SCRIPTS = '\\.[jt]sx?$';
const [babel, options] = transform[SCRIPTS];
const caller = { ...options.caller, supportsReactCompiler: true };
const plugins = [require.resolve('./scripts/importAsRequire.cjs')];

// Whole screens as the device gets them: through the React Compiler, with the real router and the real list.
module.exports = {
  ...unit,
  // Each subject's examples are a test file, so subjects run side by side or alone; everyScreen makes its tests.
  roots: ['<rootDir>/src', '<rootDir>/e2e'],
  testMatch: ['<rootDir>/e2e/**/screens.ts'],
  setupFilesAfterEnv: ['<rootDir>/src/testing/everyScreen.tsx'],
  setupFiles: [
    unit.setupFiles[0],
    '<rootDir>/src/testing/deviceStorage.ts',
    '<rootDir>/src/testing/deviceMedia.ts',
    '@shopify/flash-list/jestSetup',
  ],
  transform: { [SCRIPTS]: [babel, { ...options, caller, plugins }] },
  transformIgnorePatterns: [
    '/node_modules/(?!@?(react-native|expo|shopify|standard-navigation|yoga-layout))',
  ],
};
