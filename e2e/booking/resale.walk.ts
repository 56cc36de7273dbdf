/*
 * Follows one resale from the seller's order page, while the buyer books and pays through the
 * backend. The page learns of the buyer's steps only when it is asked or reloaded, so each change
 * is followed by a press or a reload.
 */
import { LESSON, LESSON_ORDER } from '../../backend/platform/course/cast.ts';
import { answerAlert, button, expect, PEOPLE, STORE, test, text } from '../testing/test.ts';

test('a member resells her place in a full lesson, and is refunded once the buyer has paid', async ({
  page,
  backend,
  signIn,
}) => {
  async function offer() {
    await button(page, '申请代卖').click();
    await answerAlert(page, '挂出后名额仍是你的', '确认代卖');
    await answerAlert(page, '已挂出代卖');
    await expect(text(page, '代卖中，等有人接手')).toBeVisible();
  }

  await signIn(PEOPLE.regular);
  await page.goto(`/orders/${LESSON_ORDER.resellable}`);
  await offer();
  // The place is withdrawn and offered again, to show that cancelling leaves it fit for another
  // offer.
  await button(page, '取消代卖').click();
  await answerAlert(page, '取消后名额继续保留给你', '取消代卖');
  await offer();

  const { order } = await backend.callAs<{ order: { platform_order_id: number } }>(
    PEOPLE.rival,
    'POST /v1/platform/schedule/book',
    { stadium_id: STORE.chaoyang, schedule_id: LESSON.resale },
  );
  // The button is still there because the page was loaded before the rival booked. The backend has
  // to refuse, as giving the place back would take it from the buyer.
  await button(page, '取消代卖').click();
  await answerAlert(page, '取消后名额继续保留给你', '取消代卖');
  await answerAlert(page, '已有人接手，不能取消代卖');
  await page.reload();
  await expect(text(page, '已有人接手，等对方付款')).toBeVisible();
  await expect(button(page, '取消代卖')).toHaveCount(0);

  await backend.pull('customer-pays', { orderId: order.platform_order_id });
  await page.reload();
  await expect(text(page, '已退款')).toBeVisible();
});
