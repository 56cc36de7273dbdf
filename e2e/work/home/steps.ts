import type { Locator, Page } from '@playwright/test';

import { button, expect, radio, tab } from '../../testing/test.ts';

export async function switchTo(page: Page, from: string | RegExp, to: string) {
  await button(page, from).click();
  await radio(page, to).click();
  await expect(page.getByRole('dialog')).toBeHidden();
}

/** A titled grid of functions on the home. */
export const section = (page: Page, title: string) => page.getByRole('group', { name: title, exact: true });

export const bell = (page: Page) => page.getByRole('button', { name: /^工作通知/ });

export const centreOf = (element: Locator) =>
  element.evaluate((node) => {
    const { x, y, width, height } = node.getBoundingClientRect();
    return { x: Math.round(x + width / 2), y: Math.round(y + height / 2) };
  });

/** As if the platform had set up this person's rights in another way. */
export const grant = (page: Page, rights: object) =>
  page.route('**/api/rbac/my-access*', async (route) => {
    const reply = await (await route.fetch()).json();
    await route.fulfill({ json: { ...reply, data: { ...reply.data, ...rights } } });
  });

/** Most workspaces show their figures on the home's second tab. */
export async function openFigures(page: Page) {
  await page.goto('/work');
  await tab(page, '我的').click();
}
