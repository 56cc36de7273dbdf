/*
 * Follows notices from the bell to the inbox: marking them read, paging through them, and opening
 * the screen they point to. The unread count on the bell is read at the start, and later checks
 * are made against it, so the tests do not depend on how many notices the backend begins with.
 */
import { button, expect, PEOPLE, PHONE, tab, TABLET, test, text } from '../../testing/test.ts';
import { bell } from './steps.ts';

for (const viewport of [PHONE, TABLET]) {
  test(`a notice stays unread until the backend has accepted the mark, ${viewport.width} wide`, async ({
    page,
    signIn,
    backend,
  }) => {
    await page.setViewportSize(viewport);
    await signIn(PEOPLE.manager);
    await page.goto('/work');
    // The next line reads the label only once, so the number has to be there first.
    await expect(bell(page)).toHaveAccessibleName(/\d 条未读/);
    const count = Number(/\d+/.exec((await bell(page).getAttribute('aria-label')) ?? ''));
    await bell(page).click();
    const unread = page.getByRole('img', { name: '未读' });
    const sheet = page.getByRole('dialog');

    // Only the next POST fails. The list still loads, and the retry below goes through without a
    // `routes-recover`.
    await backend.pull('route-fails', {
      path: '/api/notifications',
      method: 'POST',
      message: '服务繁忙',
      times: 1,
    });
    await text(page, '场馆消防演练安排').click();
    await expect(sheet.getByRole('alert')).toHaveText('服务繁忙');
    // A refused mark must leave the count as it was; only the accepted retry takes one off.
    await expect(unread).toHaveCount(count);
    await button(sheet, '重试标记已读').click();
    await expect(unread).toHaveCount(count - 1);
    // Once the mark is accepted the retry button is gone and just the closing one is left.
    await expect(sheet.getByRole('button')).toHaveCount(1);
    await button(sheet, '关闭弹窗').click();

    await button(page, '返回').click();
    await expect(bell(page)).toHaveAccessibleName(`工作通知，${count - 1} 条未读`);
    await bell(page).click();
    await button(page, '全部已读').click();
    await expect(text(page, '没有未读通知')).toBeVisible();
    await tab(page, '全部').click();
    await expect(text(page, '场馆消防演练安排')).toBeVisible();
  });
}

test('the inbox opens by its address, and reads on past its first page', async ({ page, signIn }) => {
  await signIn(PEOPLE.coach);
  await page.goto('/work/notifications');
  await tab(page, '全部').click();
  // Each scroll may load another page and move the end further down, so scrolling is repeated
  // until the closing line shows. The short timeout lets the next scroll come soon.
  await expect(async () => {
    await text(page, /工作提醒$/)
      .last()
      .scrollIntoViewIfNeeded();
    await expect(text(page, '没有更多了')).toBeVisible({ timeout: 1000 });
  }).toPass();
  await expect(text(page, /工作提醒$/)).toHaveCount(23);
});

test('a notice leads on only to a screen that its reader may open', async ({ page, signIn, backend }) => {
  const { phone } = PEOPLE.advisor;
  // The advisor may not open the first path but may open the second, so one reader sees both
  // outcomes.
  await backend.pull('staff-is-notified', { phone, title: '有发票待开', path: '/finance?tab=i' });
  await backend.pull('staff-is-notified', { phone, title: '内推有新进展', path: '/referrals' });
  await signIn(PEOPLE.advisor);
  await page.goto('/work/notifications');
  await text(page, '有发票待开').click();
  await expect(text(page, /暂无查看相关事项的权限/)).toBeVisible();
  await expect(button(page, '查看相关事项')).toHaveCount(0);
  await button(page, '关闭弹窗').click();
  await text(page, '内推有新进展').click();
  await button(page, '查看相关事项').click();
  await expect(page).toHaveURL(/\/work\/referrals$/);
});
