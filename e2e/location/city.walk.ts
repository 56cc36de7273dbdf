/*
 * Walks through choosing where the member is: from the columns, by search, by the device's
 * position, and while the map service is down. Every test opens the picker through the header row,
 * whose label contains the current place, so `openPicker` also checks what the choice before it
 * left behind. The tests begin at 北京 without signing in.
 */
import type { Page } from '@playwright/test';

import { answerAlert, button, expect, test, text } from '../testing/test.ts';

const HOME = '/';

const picker = (page: Page) => page.getByRole('dialog', { name: '选择城市' });
const column = (page: Page, name: string) => picker(page).getByRole('group', { name });

/** The header row, which says where the member is. */
const whereabouts = (page: Page, place: string) => button(page, `切换位置，当前${place}`);

async function openPicker(page: Page, place: string) {
  // A choice closes the picker, so this waits until the previous one has gone before the header is
  // clicked again.
  await expect(picker(page)).toBeHidden();
  await whereabouts(page, place).click();
}

test('a district is picked from the columns and survives a restart', async ({ page }) => {
  await page.goto(HOME);
  await openPicker(page, '北京');
  // `nth` counts from zero, so this is the second button. Its name is followed by digits alone, as
  // in `朝阳区12`.
  await expect(column(page, '区县').getByRole('button').nth(1)).toHaveText(/^朝阳区\d+$/);
  // 北京 leads straight to its districts, while 广东 below needs a city first.
  await expect(column(page, '城市')).toBeHidden();

  await button(column(page, '省份'), '广东').click();
  await expect(text(page, '请选择城市')).toBeVisible();
  await button(column(page, '城市'), /^深圳/).click();
  await button(column(page, '区县'), /^南山区/).click();
  await expect(picker(page)).toBeHidden();

  await page.reload();
  await openPicker(page, '南山区');
  await expect(button(column(page, '区县'), /^南山区/)).toHaveAttribute('aria-pressed', 'true');
});

test('the search finds cities by pinyin and places by name', async ({ page }) => {
  await page.goto(HOME);
  await openPicker(page, '北京');
  const search = picker(page).getByRole('textbox');

  await search.fill('hangz');
  await button(picker(page), '杭州市').click();
  // A city found by search only moves the columns, and the picker stays open. A place, as below,
  // closes it.
  await expect(button(column(page, '省份'), '浙江')).toBeInViewport();
  await expect(button(column(page, '区县'), /^全杭州/)).toBeVisible();

  await search.fill('火星');
  await expect(text(page, '没有找到「火星」')).toBeVisible();
  await search.fill('国家网球');
  await button(picker(page), /^国家网球中心/).click();
  await openPicker(page, '国家网球中心');
  await expect(search).toHaveValue('');
});

test('the next opening tries again when the map service was down', async ({ page, backend }) => {
  await backend.pull('route-fails', { path: '/ws/' });
  await page.goto(HOME);
  // The wait is set up before the click that causes the request, or a quick answer could be
  // missed.
  const failure = page.waitForResponse(/\/ws\/district\/v1\/list/);
  await openPicker(page, '北京');
  await failure;
  await expect(text(page, '请选择城市')).toBeVisible();
  await button(page, '关闭弹窗').click();

  // Opening the picker again must send a new request. If the failed result were kept, 上海 would not
  // appear.
  await backend.pull('routes-recover');
  await openPicker(page, '北京');
  await expect(button(column(page, '省份'), '上海')).toBeVisible();
});

test('the current location names the street', async ({ page, context }) => {
  await page.goto(HOME);
  await openPicker(page, '北京');
  await context.grantPermissions(['geolocation']);
  await context.setGeolocation({ latitude: 31.185, longitude: 121.437 });
  await button(picker(page), '使用当前定位').click();
  await expect(whereabouts(page, '天钥桥路666号')).toBeVisible();
});

test('a city picked by hand stays after a start in another city, unless the member agrees to switch', async ({
  page,
  context,
}) => {
  await page.goto(HOME);
  await openPicker(page, '北京');
  await button(column(page, '区县'), /^全北京/).click();
  await context.grantPermissions(['geolocation']);
  await context.setGeolocation({ latitude: 31.185, longitude: 121.437 });

  // The first start declines the switch and the second is asked again, so a refusal holds only
  // until the next start.
  await page.reload();
  await answerAlert(page, '定位显示您在徐汇区', '继续浏览北京');
  await expect(whereabouts(page, '北京')).toBeVisible();
  await page.reload();
  await answerAlert(page, '定位显示您在徐汇区', '切换到徐汇区');
  await expect(whereabouts(page, '天钥桥路666号')).toBeVisible();
});
