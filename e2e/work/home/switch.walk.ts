/*
 * Changes the store, the workspace and the business, and checks that the choice holds on screen,
 * in later requests and after a reload. `switchTo` makes each change, and `headersNow` reads from
 * the next refresh which store and workspace the page really asks for. Reloads follow a change on
 * purpose, since they show what was remembered and not just what was drawn.
 */
import type { Page } from '@playwright/test';

import { MEMBER } from '../../../backend/work/members/cast.ts';
import { button, expect, PEOPLE, PHONE, radio, STORE, tab, TABLET, test, text } from '../../testing/test.ts';
import { fact } from '../finance/steps.ts';
import { switchTo } from './steps.ts';

/** The headers that a refresh of the home is sent with. */
async function headersNow(page: Page) {
  // The wait begins before the click, or a quick request could be missed.
  const request = page.waitForRequest('**/api/notifications/unread-count');
  await button(page, '刷新').click();
  return (await request).headers();
}

for (const viewport of [PHONE, TABLET]) {
  test(`store and workspace hold for later requests and after a reload, ${viewport.width} wide`, async ({
    page,
    signIn,
  }) => {
    await page.setViewportSize(viewport);
    await signIn(PEOPLE.manager);
    await page.goto('/work');

    const remembered = page.waitForResponse('**/api/rbac/my-default-stadium');
    await switchTo(page, /朝阳公园店/, '中关村店');
    // The server must have taken the new store before the reload, which could otherwise cut the
    // request off.
    expect((await remembered).ok()).toBe(true);
    await page.reload();
    await expect(button(page, /中关村店/)).toBeVisible();
    // Header values are text, so the store's number is turned into a string to compare.
    expect(await headersNow(page)).toMatchObject({ 'x-portal': 'store', 'x-stadium-id': `${STORE.haidian}` });

    await switchTo(page, '店长工作台', '销售工作台');
    await expect(button(page, /中关村店/)).toBeHidden();
    await page.reload();
    await expect(tab(page, '日常功能')).toBeVisible();
    expect(await headersNow(page)).toMatchObject({ 'x-portal': 'sales' });
  });
}

test('of two tabs in two stores, one that is reloaded stays in its own, and sells there', async ({
  page,
  signIn,
}) => {
  await signIn(PEOPLE.manager);
  await page.goto('/work');
  // This tab has to settle on its own store before the other one changes the remembered default.
  await expect(button(page, /朝阳公园店/)).toBeVisible();
  const other = await page.context().newPage();
  await other.goto('/work');
  await switchTo(other, /朝阳公园店/, '中关村店');

  await page.reload();
  await expect(button(page, /朝阳公园店/)).toBeVisible();
  await page.goto(`/work/store/recharge?memberId=${MEMBER.keen.id}`);
  await button(page, '下一步').click();
  await button(page, '确定充值').click();
  // The sale is booked to the store this tab shows, not to the one chosen last in the other tab.
  await expect(fact(page, '责任门店')).toContainText('朝阳公园店');
});

test('closed stores are shown only with a toggle, and a search narrows the rest', async ({
  page,
  signIn,
}) => {
  await signIn(PEOPLE.owner);
  await page.goto('/work');
  // The owner begins in head office, and the store picker is reached from the store manager's
  // workspace.
  await switchTo(page, '企业后台', '店长工作台');
  await button(page, /朝阳公园店/).click();
  await expect(page.getByRole('radio')).toHaveCount(4);

  await button(page, '显示已停业门店（1 家，查历史用）').click();
  await expect(radio(page, '亦庄店')).toContainText('已停业');
  // The space inside the search must not prevent a match: 羽毛 球 still finds one store.
  await page.getByPlaceholder('输入门店名称搜索').fill('羽毛 球');
  // Given a list, `toHaveText` also checks the number of radios: exactly one may be left.
  await expect(page.getByRole('radio')).toHaveText([/望京店/]);
  await page.getByPlaceholder('输入门店名称搜索').fill('游泳');
  await expect(text(page, '没有匹配的选项')).toBeVisible();
  await expect(button(page, '收起已停业门店')).toBeHidden();
});

test('choosing a business loads its rights and stores, even if it is the same one again', async ({
  page,
  signIn,
}) => {
  await signIn(PEOPLE.twoBusinesses);
  await page.goto('/work');
  await tab(page, '我的').click();
  await expect(button(page, /望京店/)).toBeVisible();

  // This is the business already in use, and choosing it again must still end with its stores
  // loaded.
  await switchTo(page, /^切换商户/, '晨光体育');
  await expect(text(page, '1 家')).toBeVisible();
  await expect(button(page, /望京店/)).toBeVisible();

  await switchTo(page, /^切换商户/, '飞羽运动');
  await switchTo(page, '企业后台', '店长工作台');
  await expect(button(page, /丰台店/)).toBeVisible();
  await page.reload();
  await expect(button(page, /丰台店/)).toBeVisible();
  expect(await headersNow(page)).toMatchObject({ 'x-stadium-id': `${STORE.fengtai}` });
});
