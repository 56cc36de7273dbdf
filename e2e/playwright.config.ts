import '../backend/testing/moment.ts';

import { defineConfig } from '@playwright/test';

import { BROWSER_ARGS, findBrowser, findHeadlessShell, PHONE } from './testing/browser.ts';

/** On a slow line everything takes longer. */
const patience = process.env.SLOW_LINE ? 3 : 1;

export default defineConfig({
  testMatch: '**/*.walk.ts',
  outputDir: '../test-results',
  fullyParallel: true,
  forbidOnly: !!process.env.CI,
  // A walk that passes only at its second try is named as flaky in the report.
  retries: 1,
  timeout: 90_000 * patience,
  expect: { timeout: 15_000 * patience },
  reporter: 'list',
  use: {
    viewport: PHONE,
    locale: 'zh-CN',
    timezoneId: 'Asia/Shanghai',
    actionTimeout: 20_000 * patience,
    screenshot: 'only-on-failure',
    launchOptions: { executablePath: findHeadlessShell() ?? findBrowser(), args: BROWSER_ARGS },
  },
});
