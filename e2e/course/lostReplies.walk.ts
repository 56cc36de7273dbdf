/*
 * Walks bookings and cancellations whose replies never reach the page. Before each test the
 * backend is told to lose the replies of five routes, so a request takes effect there unseen. Some
 * steps also abort a request in the browser, so that it has no effect at all. To the page both
 * look alike at first, and it has to find out which happened before it goes on to a payment or
 * asks to send again.
 */
import { LESSON } from '../../backend/platform/course/cast.ts';
import { STORE_PLAY } from '../../backend/platform/groupplay/cast.ts';
import { answerAlert, button, expect, PEOPLE, sheet, STORE, test, text } from '../testing/test.ts';

const sid = STORE.chaoyang;

test.beforeEach(async ({ signIn, backend }) => {
  await signIn(PEOPLE.regular);
  for (const path of [
    'schedule/book',
    'group_play/book',
    'tennis_coach/book',
    'schedule_order/cancel',
    'alternate/cancel',
  ]) {
    await backend.pull('reply-is-lost', { path: `/v1/platform/${path}` });
  }
});

test('a place whose reply was lost leads to its payment; one that was never taken does not', async ({
  page,
}) => {
  await page.goto(`/course/${LESSON.open}?sid=${sid}`);
  await button(page, '立即报名').click();
  // The first request is stopped before it leaves the browser, so there is no booking to find and
  // the page asks. The second gets through and only its reply is lost, so the page must find the
  // order and open its payment.
  await page.route('**/schedule/book', (route) => route.abort(), { times: 1 });
  await button(page, '确认下单').click();
  await answerAlert(page, '操作结果待确认');
  await button(page, '确认下单').click();
  await answerAlert(page, '上次的结果还没有确认', '再次提交');
  await expect(button(page, '确认支付')).toBeVisible();
  await expect(text(page, /成人网球入门班/)).toBeVisible();

  await page.goto(`/groupplay/${STORE_PLAY.open}?sid=${sid}`);
  // Nothing is aborted here: the first request books the place, and one press must be enough to
  // reach the payment.
  await button(page, '报名加入').click();
  await expect(button(page, '确认支付')).toBeVisible();

  await page.goto('/coach/book?id=2');
  await page.getByRole('checkbox').last().click();
  // The same pair for a coach's hour: one request that never arrives, then one that arrives but is
  // not answered.
  await page.route('**/tennis_coach/book', (route) => route.abort(), { times: 1 });
  await button(page, '提交预约').click();
  await answerAlert(page, '操作结果待确认');
  await button(page, '提交预约').click();
  await answerAlert(page, '上次的结果还没有确认', '再次提交');
  await answerAlert(page, '预约已提交', '查看订单');
  await expect(text(page, /^网球私教 · 苏禾 \d\d:00-\d\d:00$/)).toBeVisible();
});

test('waits are joined and left, and a booking is cancelled, though no reply arrives', async ({ page }) => {
  await page.goto(`/course/${LESSON.waitlist}?sid=${sid}`);
  await button(page, '加入候补').click();
  const order = sheet(page, '确认订单');
  await order.getByRole('radio', { disabled: false }).first().click();
  await button(order, '加入候补').click();
  // The wait is confirmed although its reply was lost, so the page has learnt of it in another
  // way.
  await answerAlert(page, '已加入候补', '好的');

  await page.goto(`/groupplay/${STORE_PLAY.waitlist}?sid=${sid}`);
  await button(page, '加入候补').click();
  await answerAlert(page, '已加入候补', '好的');

  await page.goto('/alternate');
  const wait = page.getByRole('group', { name: '正反手进阶小班' });
  await button(wait, '取消候补').click();
  await answerAlert(page, '的候补吗', '取消候补');
  await answerAlert(page, '操作结果待确认');
  // The alert leaves the outcome open, but the list must show what the backend has really done.
  await expect(text(wait, '已取消')).toBeVisible();

  await page.goto('/course/my');
  await button(page, '取消预约').first().click();
  await answerAlert(page, '正反手进阶小班', '取消预约');
  await answerAlert(page, '操作结果待确认');
  // The cancelled booking shows up in its new state too, without a second attempt.
  await expect(text(page, '释放中')).toBeVisible();
});
