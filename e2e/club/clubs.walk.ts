/*
 * Walks the ways to a club: binding one as a new member, finding one by an address, and reading
 * its page on a wide window. The first test starts as a guest and logs in on the way, and the
 * other two browse without signing in. Each goes on to check where the clicks lead, by URL,
 * heading or region.
 */
import { LISTED_CLUB } from '../../backend/platform/club/cast.ts';
import { field, loginByCode } from '../session/steps.ts';
import {
  answerAlert,
  BUSINESS,
  button,
  expect,
  sheet,
  STORE,
  tab,
  TABLET,
  test,
  text,
} from '../testing/test.ts';

const BINDING = '/v1/user/origin-binding';

test('a new member binds a club, refused at first, and lands on the home tab', async ({ page, backend }) => {
  await page.goto('/profile');
  await button(page, '我的订场').click();
  await loginByCode(page, '13912345678');
  await expect(button(page, '请选择俱乐部')).toBeDisabled();

  await field(page, '搜索俱乐部名称').fill('飞羽');
  await expect(page.getByRole('radio')).toHaveText([/飞羽运动.*2 家场馆/]);
  await page.getByRole('radio').click();
  // Armed for one request, so the first press is refused with this message and the same press
  // afterwards goes through.
  await backend.pull('route-fails', { path: BINDING, status: 400, times: 1, message: '系统繁忙' });
  await button(page, '绑定「飞羽运动」').click();
  await answerAlert(page, /绑定失败.*系统繁忙/);

  // The wait starts before the click and is awaited after it, since a quick response could
  // otherwise pass unheard.
  const bound = page.waitForResponse(`**${BINDING}*`);
  await button(page, '绑定「飞羽运动」').click();
  // `already_bound: false` shows that the refused attempt left no binding behind.
  expect((await (await bound).json()).data).toMatchObject({
    origin_business_id: BUSINESS.feiyu,
    already_bound: false,
  });
  await expect(page).toHaveURL('/');
  await expect(tab(page, '首页')).toHaveAttribute('aria-selected', 'true');
});

test('a search finds a club by an address; its page leads to the courts', async ({ page }) => {
  await page.goto('/');
  await button(page, '俱乐部').click();
  await field(page, '搜索俱乐部名称、场馆、地址').fill('火星');
  await expect(text(page, '没有找到相关俱乐部')).toBeVisible();
  await field(page, '搜索俱乐部名称、场馆、地址').fill('望京西路');
  await page.getByRole('link', { name: /望京西路 41 号/ }).click();
  await expect(page).toHaveURL(`/venue/${STORE.wangjing}`);

  await page.getByRole('link', { name: /晨光体育.*品牌介绍/ }).click();
  await expect(page.getByRole('heading', { name: '旗下场馆 (4)' })).toBeVisible();
  // The button is sought inside one venue's link, so the URL below must carry the id of that
  // venue.
  await button(page.getByRole('link', { name: /中关村店/ }), '订场').click();
  await expect(page).toHaveURL(`/venue/book?id=${STORE.haidian}`);
});

test('on a wide window a club opens its first venue beside it; the featured one tells its story', async ({
  page,
}) => {
  await page.setViewportSize(TABLET);
  await page.goto(`/club/${LISTED_CLUB.featured}`);
  await expect(
    page.getByRole('region', { name: '详情' }).getByRole('heading', { name: '万柳草地网球会' }),
  ).toBeVisible();
  // Only one of its venues sells courts online.
  await expect(button(page, '订场')).toHaveCount(1);
  await button(page, '品牌介绍').click();
  await expect(sheet(page, '品牌介绍')).toContainText('8校区场馆');
});
