/*
 * Walks through the venue directory as a member and as a guest, first in the default window and
 * then in a wide one, where a details pane stands beside the list. The tests share the `rows`
 * locator, which finds venues by the review words in their link names. Those that need rows
 * further down scroll until the list has loaded them. Sign-in is a fixture for members and a typed
 * code for the guest who signs in midway.
 */
import type { Page } from '@playwright/test';

import { loginByCode } from '../session/steps.ts';
import { button, expect, PEOPLE, STORE, TABLET, test, text } from '../testing/test.ts';

/**
 * An unrated venue has no review count in its name, so both alternatives are needed to find all
 * rows.
 */
const rows = (page: Page) => page.getByRole('link', { name: /条点评|暂无评分/ });

test('the directory pages, narrows by sport, words and district, and leads on to booking', async ({
  page,
  signIn,
}) => {
  const pagesAsked: number[] = [];
  // Listening starts before the directory is opened, or its first search request would be missed.
  page.on('request', (request) => {
    if (request.url().endsWith('/stadium/search')) pagesAsked.push(request.postDataJSON().page);
  });
  await signIn(PEOPLE.regular);
  await page.goto('/venue-directory');
  await expect(text(page, /^\d+ 个区 · \d+ 家场馆，朝阳区最多$/)).toBeVisible();
  for (const position of [0, 1]) await expect(rows(page).nth(position)).toContainText('已收藏');
  // Page 1 must have been asked for exactly once by now; a repeated first load would make this 2.
  expect(pagesAsked.filter((asked) => asked === 1)).toHaveLength(1);

  // Venues without a rating come last, on the second page.
  await expect(async () => {
    // New rows move the end of the list, so the scroll and the check are retried together. The
    // short timeout lets the next scroll follow soon.
    await rows(page).last().scrollIntoViewIfNeeded();
    await expect(text(page, '暂无评分').first()).toBeVisible({ timeout: 500 });
  }).toPass();
  const search = page.getByRole('textbox', { name: '搜索场馆名称、地址' });
  // The spaces around the word must be trimmed, since the message below quotes it without them.
  await search.fill(' 冰壶 ');
  await expect(text(page, '没有找到「冰壶」相关场馆')).toBeVisible();
  await button(page, '清空搜索').click();

  await text(page, '网球').click();
  await button(page, /^切换位置/).click();
  await button(page.getByRole('dialog'), /^海淀区/).click();
  // An array checks number and order as well: exactly two rows, the one at 1.x km before the one
  // at 2.x km.
  await expect(rows(page)).toHaveText([/万柳草地网球会.*海淀区 · 1\.\dkm/, /中关村店.*海淀区 · 2\.\dkm/]);

  await rows(page).last().click();
  await button(page, '场馆须知与预约规则').click();
  await expect(text(page, /最晚可在开场前 4 小时取消/)).toBeVisible();
  await button(page, '关闭弹窗').click();
  await button(page, /^立即预订/).click();
  await expect(page).toHaveURL(`/venue/book?id=${STORE.haidian}`);
  await expect(text(page, '请选择时段')).toBeVisible();
});

test('a guest who signs in from a venue finds the list as they left it, with their favourites', async ({
  page,
}) => {
  await page.goto('/venue-directory');
  // The locator is resolved again at each use, so it follows the end of the list as pages are
  // added.
  const last = text(page, '暂无评分').last();
  await expect(async () => {
    await rows(page).last().scrollIntoViewIfNeeded();
    await expect(last).toBeInViewport({ timeout: 500 });
  }).toPass();
  await last.click();
  await button(page, '收藏').click();
  await loginByCode(page, PEOPLE.regular.phone);
  await button(page, '返回').click();
  await expect(rows(page).first()).toContainText('已收藏');
  // Nothing scrolls after the return, so this passes only if the list came back at its old
  // position.
  await expect(last).toBeInViewport();
});

test.describe('on a wide window', () => {
  test.use({ viewport: TABLET });
  const pane = (page: Page) => page.getByRole('region', { name: '详情' });

  test('the first venue opens beside the list, and its booking over it', async ({ page, signIn }) => {
    await signIn(PEOPLE.regular);
    await page.goto('/venue-directory');
    await expect(button(pane(page), '取消收藏')).toBeVisible();

    await rows(page).filter({ hasText: '中关村店' }).click();
    await expect(pane(page).getByRole('heading', { name: /中关村店/ })).toBeVisible();
    await button(pane(page), '场地预约').click();
    await expect(text(pane(page), '请选择时段')).toBeVisible();
    // This is the back button inside the pane: it closes the booking there, while the address
    // stays that of the directory.
    await button(pane(page), '返回').click();
    await expect(button(pane(page), /^立即预订/)).toBeVisible();
    await expect(page).toHaveURL('/venue-directory');
  });

  test('the first venue shows what the list knows of it while its details are late', async ({ page }) => {
    // A handler that does nothing leaves the request hanging, neither answered nor failed, so the
    // details stay late for the whole test.
    await page.route(/\/v1\/stadium\/\d+$/, () => {});
    await page.goto('/venue-directory');
    await expect(pane(page).getByRole('heading', { name: /中关村店/ })).toBeVisible();
    // Without details it is not yet known whether there are reviews, so the page must not claim
    // that there are none.
    await expect(text(page, /^还没有评价/)).toBeHidden();
  });

  test('a venue opened by its address has its courts beside it, also for a guest', async ({ page }) => {
    await page.goto(`/venue/${STORE.chaoyang}`);
    await expect(text(pane(page), '请选择时段')).toBeVisible();
    // The introduction must not appear a second time in the pane, which holds the courts here.
    await expect(page.getByRole('heading', { name: '场馆介绍' })).toHaveCount(1);

    await page.goto('/venue/9999');
    await expect(text(page, /场馆不存在/)).toBeVisible();
    await expect(pane(page)).toBeHidden();
  });
});
