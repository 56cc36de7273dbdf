/*
 * Holds the steps that the finance walks share with others: a second person's phone, and ways to
 * find a row, a labelled value or a number on the page.
 */
import type { Browser, Locator, Page } from '@playwright/test';

import type { Backend, Caller } from '../../testing/Backend.ts';
import { leaveInStorage, PHONE, signInOn } from '../../testing/test.ts';

/** Another person's phone, beside the walk's own. */
export async function phoneOf(browser: Browser, backend: Backend, person: Caller): Promise<Page> {
  const page = await browser.newPage({ baseURL: backend.url, viewport: PHONE });
  // The consent is stored before signing in, so no privacy question covers the screens.
  await leaveInStorage(page, { privacy_consent_accepted_v2: '1' });
  await signInOn(page, backend, person);
  return page;
}

export const recordRow = (page: Page, id: number) => page.getByRole('button', { name: `#${id}，查看详情` });

/** The row of a detail that has this label. */
export const fact = (within: Page | Locator, label: string) =>
  within.getByText(label, { exact: true }).filter({ visible: true }).locator('..');

/**
 * Takes the first run of digits: "待确认 12 笔" gives 12, but "1,080" would give 1. Without digits the
 * result is NaN.
 */
export const numberIn = async (line: Locator) => Number(/\d+/.exec(await line.innerText())?.[0]);
