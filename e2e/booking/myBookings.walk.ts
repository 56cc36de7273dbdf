/*
 * Follows a member through her list of bookings: its tabs by kind, its history by date, and what
 * is left when one source fails. Each test starts signed in and sets up a fault just before the
 * load that should meet it. Where a fault is limited to one time, the next load shows the
 * recovery.
 */
import { today } from '../../backend/core/clock.ts';
import { LESSON_ORDER } from '../../backend/platform/course/cast.ts';
import { button, expect, listItem, PEOPLE, tab, test, text } from '../testing/test.ts';

test.beforeEach(({ signIn }) => signIn(PEOPLE.regular));

test('a member filters her bookings by kind, and a source that fails does not hide the others', async ({
  page,
  backend,
}) => {
  await page.goto('/profile');
  await expect(button(page, '我的赛事')).toContainText('3');
  await button(page, '我的赛事').click();
  await expect(tab(page, '赛事 3')).toHaveAttribute('aria-selected', 'true');
  await expect(listItem(page, '朝阳公园球友友谊赛')).toContainText('我组织的 · 7 人报名');

  await tab(page, '球局 5').click();
  await expect(listItem(page, '网球双打约局')).toContainText('还缺 2 人');

  await tab(page, '课程 3').click();
  await expect(listItem(page, '双打战术训练营')).toContainText('20:00 - 22:00（2 小时）');
  await listItem(page, '待支付').click();
  await expect(page).toHaveURL(`/payment?orderId=${LESSON_ORDER.unpaid}`);

  // The payment is recorded while the payment page is open, so the list has to replace `待支付` with
  // `待上课` on the way back.
  await backend.pull('customer-pays', { orderId: LESSON_ORDER.unpaid });
  // Going back must keep the three tournaments that were loaded before. After the reload there is
  // nothing to fall back on, so the failure is shown, but the lessons still stand.
  await backend.pull('route-fails', { path: '/v1/platform/tournament' });
  await page.goBack();
  await expect(listItem(page, '成人网球入门班')).toContainText('待上课');
  await expect(tab(page, '赛事 3')).toBeVisible();

  await page.reload();
  await expect(text(page, '加载失败')).toBeVisible();
  await expect(tab(page, '课程 3')).toBeVisible();
});

test('bookings that cannot be loaded are missed, not taken for none', async ({ page, backend }) => {
  const orders = { path: '/v1/platform/order/upcoming', times: 1 };
  await backend.pull('route-fails', orders);
  await page.goto('/bookings');
  await expect(tab(page, '赛事 3')).toBeVisible();
  await expect(tab(page, '全部')).toBeVisible();
  await button(page, '重试').click();
  await expect(tab(page, '全部 17')).toBeVisible();

  // The same fault again, this time with the kind taken from the address: a filtered list must
  // offer the retry too.
  await backend.pull('route-fails', orders);
  await page.goto('/bookings?kind=course');
  await button(page, '重试').click();
  await expect(listItem(page, '待上课')).toHaveCount(2);
});

test('the history shows a range of days, and its failure leaves the other bookings in place', async ({
  page,
  backend,
}) => {
  await page.goto('/bookings?kind=course');
  await expect(tab(page, '课程 3')).toBeVisible();
  // The history asks the same route as the coming bookings, so the fault is set only after those
  // have loaded.
  await backend.pull('route-fails', {
    path: '/v1/platform/order/upcoming',
    message: '订单服务繁忙',
    times: 1,
  });
  await text(page, '按日期查看').click();
  await expect(text(page, '订单服务繁忙')).toBeVisible();

  // The coming lessons are still there although the history failed. Switching back asks for the
  // history again, and by then the single failure is used up.
  await text(page, '未开始').click();
  await expect(listItem(page, '待上课')).toHaveCount(2);
  await text(page, '按日期查看').click();
  await expect(listItem(page, '已结束')).toHaveCount(4);

  // The button leaves out the year: `2026-05-18` becomes `05-18`. The range it starts with is the
  // last 30 days.
  const first = today(-30);
  await button(page, `${first.slice(5)} 至 ${today().slice(5)}`).click();
  // One press sets only the start, so the range can't be used yet. Pressing the same day again
  // makes a range of a single day.
  await button(page, first).click();
  await expect(button(page, '请选择起止日期')).toBeDisabled();
  await button(page, first).click();
  await button(page, `查看 ${first} 至 ${first}`).click();
  await expect(text(page, '这段时间没有预约记录')).toBeVisible();
});
