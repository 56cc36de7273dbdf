/*
 * Opens the option pickers of the gallery's filter page: advisors, colleagues, stores and report
 * scope. A choice counts once it is confirmed, and lists that fail to load must say why and
 * recover. The tests make a list fail through the backend, then let it recover and try again from
 * the page.
 */
import { test } from '../../testing/gallery.ts';
import { button, checkbox, expect, PEOPLE, sheet, STORE, text } from '../../testing/test.ts';

test('ticks stay pending until they are confirmed', async ({ page }) => {
  await page.goto('/work/filters');
  const advisors = sheet(page, '全部销售');

  await button(page, '筛选：全部销售').click();
  await checkbox(advisors, '郑凯').click();
  // Closing drops the tick, which the next opening checks.
  await button(advisors, '关闭弹窗').click();

  await button(page, '筛选：全部销售').click();
  await expect(checkbox(advisors, '郑凯')).not.toBeChecked();
  await checkbox(advisors, '邓超群（已离职）').click();
  await advisors.getByRole('textbox').fill('冯 雪');
  // The locator has no name, and a click fails on more than one match, so the search must leave a
  // single row. It also has to find 冯雪 despite the space typed in the middle.
  await advisors.getByRole('checkbox').click();
  // The count is 2 although the search hides the first tick: hidden ticks still count.
  await button(advisors, '确定（已选 2 项）').click();

  // 冯雪 comes first although ticked second, so the names do not follow the order of ticking.
  await button(page, '筛选：冯雪、邓超群（已离职）').click();
  await expect(advisors.getByRole('textbox')).toBeEmpty();
  await button(advisors, '清空').click();
  await expect(button(page, '筛选：全部销售')).toBeVisible();
});

test('a list that failed says why, and loads again at the next opening', async ({ page, backend }) => {
  // No number of times is given: the list keeps failing until the routes recover.
  await backend.pull('route-fails', { path: '/api/finance/staff-options', message: '服务繁忙' });
  await page.goto('/work/filters');
  const colleagues = sheet(page, '选择跟进人');

  await button(page, '跟进人：请选择').click();
  await expect(text(colleagues, '服务繁忙')).toBeVisible();
  await button(colleagues, '关闭弹窗').click();

  await backend.pull('routes-recover');
  await button(page, '跟进人：请选择').click();
  await text(colleagues, '赵敏').click();
  await expect(button(page, '跟进人：赵敏')).toBeVisible();
});

test('the store picker settles on the main store, or explains why there is none', async ({ page }) => {
  await page.goto(`/work/filters?as=${PEOPLE.manager.id}`);
  await button(page, '切换门店，当前晨光网球中心（朝阳公园店）').first().click();
  // A list of patterns checks number and order as well, so there must be exactly two stores, the
  // main one first.
  await expect(sheet(page, '切换门店').getByRole('radio')).toHaveText([
    /朝阳公园店）（主门店）已选/,
    /中关村店/,
  ]);

  await page.goto(`/work/filters?as=${PEOPLE.storeless.id}`);
  await button(page, '切换门店，当前选择门店').first().click();
  await expect(sheet(page, '切换门店')).toContainText('你的销售岗位还没有分配负责门店');
});

test('the store picker tells why the stores are missing, and settles once a retry brings them', async ({
  page,
  backend,
}) => {
  await backend.pull('route-fails', { path: '/api/stadiums', message: '服务繁忙' });
  await page.goto(`/work/filters?as=${PEOPLE.manager.id}`);
  const stores = sheet(page, '切换门店');
  await button(page, '切换门店，当前选择门店').first().click();
  const retry = button(stores, '服务繁忙 · 点击重试');
  await expect(retry).toBeVisible();

  await backend.pull('routes-recover');
  const { promise: held, resolve: release } = Promise.withResolvers<void>();
  // The retry is held so that the loading text can be seen before the stores replace it.
  await page.route('**/api/stadiums', (route) => held.then(() => route.continue()));
  await retry.click();
  await expect(text(stores, '门店加载中…')).toBeVisible();
  release();
  await expect(stores.getByRole('radio', { name: '主门店' })).toBeChecked();
});

test('head office narrows its reports to the tennis stores of both regions', async ({ page }) => {
  await page.goto('/work/filters');
  const scope = sheet(page, '门店范围');

  await button(page, /^门店范围/).click();
  await checkbox(scope.getByRole('group', { name: '片区' }), '华东').click();
  await checkbox(scope.getByRole('group', { name: '项目' }), '网球').click();
  // The three stores are already ticked at this point. The first press clears them, which leaves 0
  // and a disabled button, and the second ticks them again.
  await checkbox(scope, '全选网球门店（3 家）').click();
  await expect(button(scope, '确定（0 家）')).toBeDisabled();
  await checkbox(scope, '全选网球门店（3 家）').click();
  await button(scope, '确定').click();

  await expect(button(page, '门店范围，当前网球 · 全部')).toBeVisible();
  // An array in a template is joined by commas, so ids 1, 2 and 3 would read stadiumId=1,2,3.
  await expect(text(page, `stadiumId=${[STORE.chaoyang, STORE.haidian, STORE.xuhui]}`)).toBeVisible();
});
