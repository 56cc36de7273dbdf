// Day and clock rules are written against the members' own zone.
process.env.TZ = 'Asia/Shanghai';

const CLOCK = '<rootDir>/backend/testing/moment.ts';

module.exports = {
  preset: 'jest-expo/android',
  roots: ['<rootDir>/src'],
  setupFiles: [CLOCK, '<rootDir>/src/testing/setup.ts'],
  moduleNameMapper: { '^@/(.*)$': '<rootDir>/src/$1' },
  cacheDirectory: '<rootDir>/.cache/jest',
  // With a cold cache, a file's first drawing has to compile React Native's components.
  testTimeout: 180_000,
  // A worker holds on to much of every file it has run.
  workerIdleMemoryLimit: '1GB',
};
