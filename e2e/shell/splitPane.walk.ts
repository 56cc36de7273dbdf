/*
 * Checks the venue directory on both sides of the width at which it splits into a list and a
 * details pane: 700 points split, 699 do not. Details opened in the pane stack up there, while the
 * address stays that of the list. On a narrow page the same link opens a screen with its own
 * address.
 */
import type { Page } from '@playwright/test';

import { button, expect, link, PEOPLE, STORE, TABLET, test } from '../testing/test.ts';

const FIRST = /晨光网球中心 ?（朝阳公园店）/;
const SECOND = /晨光羽毛球馆 ?（望京店）/;
/**
 * Written as the browser reports computed colours, which is what `toHaveCSS` compares with.
 */
const OUTLINE = 'rgb(37, 99, 255)';

const pane = (page: Page) => page.getByRole('region', { name: '详情' });
const shownInPane = (page: Page, name: RegExp) => pane(page).getByRole('heading', { name });

// The venues that this member follows stand first, in a known order.
test.beforeEach(({ signIn }) => signIn(PEOPLE.regular));

test('at 700 points details stack up beside the list, and the open row is outlined', async ({ page }) => {
  await page.setViewportSize({ width: 700, height: 1000 });
  await page.goto('/venue-directory');
  await expect(shownInPane(page, FIRST)).toBeVisible();
  // The list takes the first 380 points and the pane the rest: 380 + 320 = 700.
  expect(await pane(page).boundingBox()).toMatchObject({ x: 380, width: 320 });
  await expect(link(page, FIRST)).toHaveCSS('border-top-color', OUTLINE);

  await link(page, SECOND).click();
  await expect(shownInPane(page, SECOND)).toBeVisible();
  await expect(link(page, FIRST)).not.toHaveCSS('border-top-color', OUTLINE);
  // The pane's first screen has nothing beneath it to go back to; the arrow is used below, once a
  // second one is stacked up.
  await expect(button(pane(page), '返回')).toBeHidden();

  await button(pane(page), '场地预约').click();
  await expect(button(pane(page), '场地预约')).toBeHidden();
  await expect(link(page, SECOND)).toHaveCSS('border-top-color', OUTLINE);
  await button(pane(page), '返回').click();
  await expect(button(pane(page), '场地预约')).toBeVisible();
  await expect(page).toHaveURL('/venue-directory');
});

test('turned to 699 points the list stands alone, and turned back it splits anew', async ({ page }) => {
  await page.setViewportSize({ width: TABLET.width, height: 699 });
  await page.goto('/venue-directory');
  await link(page, SECOND).click();
  await expect(shownInPane(page, SECOND)).toBeVisible();

  await page.setViewportSize({ width: 699, height: TABLET.width });
  await expect(pane(page)).toBeHidden();
  await link(page, SECOND).click();
  await expect(page).toHaveURL(`/venue/${STORE.wangjing}`);
  await button(page, '返回').click();

  await page.setViewportSize({ width: TABLET.width, height: 699 });
  // The first venue is back, not the second one chosen before the turn.
  await expect(shownInPane(page, FIRST)).toBeVisible();
});
