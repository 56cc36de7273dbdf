// Renews the README's strip of screens, from the build in dist/ against a freshly seeded stand-in.

import { mkdirSync, writeFileSync } from 'node:fs';
import path from 'node:path';
import { chromium, type Page } from '@playwright/test';

import type { Person } from '../backend/core/cast.ts';
import { Backend } from '../e2e/testing/Backend.ts';
import { BROWSER_ARGS, findBrowser, PHONE } from '../e2e/testing/browser.ts';
import { button, leaveInStorage, PEOPLE, signInOn, text, textbox } from '../e2e/testing/test.ts';
import { openGrid } from '../e2e/work/courts/steps.ts';

const FILE = 'docs/screens.webp';
const WEBP_QUALITY = 80;
const GAP = 16;
const SETTLE_MS = 3000;

async function askForCourt(page: Page) {
  await page.goto('/ai');
  await textbox(page, '对助手说').fill('帮我订明天晚上的网球场');
  await button(page, '发送').click();
  await text(page, /👆$/).waitFor();
}

const SCENES: [Person, (page: Page) => Promise<unknown>][] = [
  [PEOPLE.regular, (page) => page.goto('/')],
  [PEOPLE.regular, askForCourt],
  [PEOPLE.manager, (page) => openGrid(page, 1)],
  [PEOPLE.owner, (page) => page.goto('/work')],
];

const backend = await Backend.start();
process.once('exit', () => backend.stop());
const browser = await chromium.launch({ executablePath: findBrowser(), args: BROWSER_ARGS });

const shots: string[] = [];
for (const [person, open] of SCENES) {
  const page = await browser.newPage({
    baseURL: backend.url,
    viewport: PHONE,
    locale: 'zh-CN',
    timezoneId: 'Asia/Shanghai',
  });
  await leaveInStorage(page, { privacy_consent_accepted_v2: '1' });
  await signInOn(page, backend, person);
  await open(page);
  await page.waitForLoadState('networkidle');
  // Pictures fade in, and lists scroll to their place.
  await page.waitForTimeout(SETTLE_MS);
  shots.push((await page.screenshot()).toString('base64'));
  await page.close();
}

const board = await browser.newPage({
  viewport: { width: SCENES.length * (PHONE.width + GAP) + GAP, height: PHONE.height + 2 * GAP },
});
await board.setContent(
  `<body style="margin: ${GAP}px; display: flex; gap: ${GAP}px; background: #dfe3ea">` +
    shots.map((shot) => `<img src="data:image/png;base64,${shot}" style="border-radius: 16px">`).join(''),
);
// Playwright's own screenshots are PNG or JPEG, which are larger.
const devTools = await board.context().newCDPSession(board);
const { data } = await devTools.send('Page.captureScreenshot', { format: 'webp', quality: WEBP_QUALITY });

mkdirSync(path.dirname(FILE), { recursive: true });
writeFileSync(FILE, data, 'base64');
await browser.close();
backend.stop();
console.log(`Made ${FILE}.`);
