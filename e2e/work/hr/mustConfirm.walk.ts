/*
 * Steps through two notices that cover the workbench, confirming the first and answering the
 * second. The browser's clock is fixed and moved by hand, so the countdown before confirming can
 * be checked without waiting.
 */
import { button, expect, PEOPLE, test, text } from '../../testing/test.ts';

test('notices cover the workbench until each is confirmed or answered', async ({ page, backend, signIn }) => {
  const card = page.getByRole('alertdialog');
  const feedback = card.getByRole('textbox', { name: '反馈内容' });
  const shownAt = Date.now();
  await signIn(PEOPLE.withNotices);
  await page.clock.setFixedTime(shownAt);
  await page.goto('/work');

  await expect(text(card, '薪资确认 · 需要你确认')).toBeVisible();
  await expect(text(card, '第 1 / 2 条')).toBeVisible();
  await expect(button(card, '请先阅读（5 秒）')).toBeDisabled();
  await page.keyboard.press('Escape');
  // After 4,999 ms four full seconds have passed, which leaves one of the five.
  await page.clock.setFixedTime(shownAt + 4999);
  await expect(button(card, '请先阅读（1 秒）')).toBeDisabled();
  // Seconds are counted by the full ones of the clock.
  await page.clock.setFixedTime(shownAt + 6000);
  await button(card, '我已阅读并确认无误').click();

  await expect(text(card, '第 2 / 2 条')).toBeVisible();
  await expect(button(card, '请先阅读（5 秒）')).toBeDisabled();
  // Feedback can be opened while confirming is still locked; the clock has not moved since this
  // notice appeared.
  await button(card, '有问题，去反馈').click();
  await feedback.fill('  ');
  await expect(button(card, '提交反馈')).toBeDisabled();

  await feedback.fill('下周我在外地培训，可以改期吗');
  await backend.pull('route-fails', {
    path: '/api/notifications',
    method: 'POST',
    message: '服务繁忙',
    times: 1,
  });
  await button(card, '提交反馈').click();
  await expect(card.getByRole('alert')).toHaveText('服务繁忙');
  await expect(feedback).toHaveValue('下周我在外地培训，可以改期吗');

  await button(card, '提交反馈').click();
  await expect(card).toBeHidden();
  // The click gets through only if nothing covers the page any more.
  await page.getByRole('tab', { name: '我的', exact: true }).click();
});
