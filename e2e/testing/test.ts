import { test as base, expect, type Locator, type Page } from '@playwright/test';

import type { Person } from '../../backend/core/cast.ts';
import { aheadMs, setClockAhead } from '../../backend/testing/moment.ts';
import { Backend, type Caller } from './Backend.ts';

export { BUSINESS, PEOPLE, STORE } from '../../backend/core/cast.ts';
export { PHONE, TABLET } from './browser.ts';
export { expect };

interface Fixtures {
  backend: Backend;
  /** Whether the terms were accepted on an earlier start. */
  consented: boolean;
  /** Leaves this person signed in on the phone. Call it before the first `page.goto`. */
  signIn(person: Person): Promise<void>;
}

/** Puts values into the phone's storage once, as if an earlier run of the app had left them. */
export async function leaveInStorage(page: Page, values: Record<string, string>): Promise<void> {
  await page.goto('/healthz');
  await page.evaluate((entries) => {
    for (const [key, value] of entries) localStorage.setItem(key, value);
  }, Object.entries(values));
}

export async function signInOn(page: Page, backend: Backend, person: Caller): Promise<void> {
  const { accessToken, refreshToken, member } = await backend.signIn(person);
  const { id: userId, nickname, avatar, phone, gender, birthday, city, province } = member;
  await leaveInStorage(page, {
    'secure:auth_token': accessToken,
    'secure:auth_refresh_token': refreshToken,
    auth_user: JSON.stringify({ userId, nickname, avatar, phone, gender, birthday, city, province }),
  });
}

export const test = base.extend<Fixtures, { clocks: void }>({
  /** The clocks of all phones agree with the stand-in's, also those of other people. */
  clocks: [
    async ({ browser }, run) => {
      browser.on('context', (phone) => phone.addInitScript(setClockAhead, aheadMs));
      await run();
    },
    { scope: 'worker', auto: true },
  ],

  consented: [true, { option: true }],

  async backend({ browserName: _ }, run) {
    const backend = await Backend.start();
    await run(backend);
    // With LOST_ANSWERS, nothing may be made twice that its user did not send twice.
    const twice = await backend.pull<string[]>('made-twice');
    backend.stop();
    expect(twice, 'made twice').toEqual([]);
  },

  baseURL: ({ backend }, run) => run(backend.url),

  async page({ page, browser, consented }, run) {
    const crashes: Error[] = [];
    page.on('pageerror', (error) => crashes.push(error));
    if (consented) await leaveInStorage(page, { privacy_consent_accepted_v2: '1' });
    await run(page);
    // A reply that is only now being changed no longer matters.
    await page.unrouteAll({ behavior: 'ignoreErrors' });
    // Other people's phones would otherwise keep running through the next walks of this worker.
    for (const other of browser.contexts()) if (other !== page.context()) await other.close();
    expect(crashes, 'uncaught errors in the page').toEqual([]);
  },

  signIn: ({ page, backend }, run) => run((person) => signInOn(page, backend, person)),
});

// Screens further down the stack stay in the page, hidden: a person finds only what is visible.

export const button = (within: Page | Locator, name: string | RegExp) =>
  within.getByRole('button', { name, exact: true });

export const text = (within: Page | Locator, words: string | RegExp) =>
  within.getByText(words, { exact: true }).filter({ visible: true });

export const textbox = (page: Page, name: string) => page.getByRole('textbox', { name, exact: true });

export const tab = (page: Page, name: string) => page.getByRole('tab', { name, exact: true });

export const sheet = (page: Page, name: string) => page.getByRole('dialog', { name, exact: true });

/** Texts by others, such as a contract, are shown isolated in a second frame. */
export const writtenPage = (page: Page, title: string) =>
  page.getByTitle(title).contentFrame().locator('iframe').contentFrame();

export const group = (within: Page | Locator, name: string) =>
  within.getByRole('group', { name, exact: true });

// Found by a part of the name, since these names go on with a price, a time or a hint.

export const radio = (within: Page | Locator, name: string | RegExp) => within.getByRole('radio', { name });

export const checkbox = (within: Page | Locator, name: string | RegExp) =>
  within.getByRole('checkbox', { name });

export const link = (page: Page, name: string | RegExp) => page.getByRole('link', { name });

export const listItem = (page: Page, words: string | RegExp) =>
  page.getByRole('listitem').filter({ hasText: words, visible: true });

/** Expects an alert that says `words`, and presses one of its buttons. */
export async function answerAlert(
  page: Page,
  words: string | RegExp,
  press: string | RegExp = '确定',
): Promise<void> {
  const alert = page.getByRole('alertdialog');
  await expect(alert).toContainText(words);
  await button(alert, press).click();
}

/** For pages where back may only close a pane: `page.goBack` would wait for a navigation that never comes. */
export async function pressBrowserBack(page: Page): Promise<void> {
  const browser = await page.context().newCDPSession(page);
  const { entries, currentIndex } = await browser.send('Page.getNavigationHistory');
  await browser.send('Page.navigateToHistoryEntry', { entryId: entries[currentIndex - 1]?.id ?? -1 });
}
