import { button, expect, PEOPLE, PHONE, tab, TABLET, test, text } from '../../testing/test.ts';
import { bell } from './steps.ts';

for (const viewport of [PHONE, TABLET]) {
  test(`a notice stays unread until the backend has taken it as read, ${viewport.width} wide`, async ({
    page,
    signIn,
    backend,
  }) => {
    await page.setViewportSize(viewport);
    await signIn(PEOPLE.manager);
    await page.goto('/work');
    await expect(bell(page)).toHaveAccessibleName(/\d 条未读/);
    const count = Number(/\d+/.exec((await bell(page).getAttribute('aria-label')) ?? ''));
    await bell(page).click();
    const unread = page.getByRole('img', { name: '未读' });
    const sheet = page.getByRole('dialog');

    await backend.pull('route-fails', {
      path: '/api/notifications',
      method: 'POST',
      message: '服务繁忙',
      times: 1,
    });
    await text(page, '场馆消防演练安排').click();
    await expect(sheet.getByRole('alert')).toHaveText('服务繁忙');
    await expect(unread).toHaveCount(count);
    await button(sheet, '重试标记已读').click();
    await expect(unread).toHaveCount(count - 1);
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
  await expect(async () => {
    await text(page, /工作提醒$/)
      .last()
      .scrollIntoViewIfNeeded();
    await expect(text(page, '没有更多了')).toBeVisible({ timeout: 1000 });
  }).toPass();
  await expect(text(page, /工作提醒$/)).toHaveCount(23);
});
