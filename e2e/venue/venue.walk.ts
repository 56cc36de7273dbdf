/*
 * Follows a venue page through sign-in, missing records, paged reviews and the buying of cards.
 * Failures are staged through `backend.pull` before the press that should meet them, and some
 * results are read from the backend itself through `callAs`. The card tests rest on the difference
 * between a refusal, after which the purchase can simply be repeated, and a lost answer, after
 * which a repeat needs the member's consent.
 */
import { CARD_TYPE } from '../../backend/platform/cards/cast.ts';
import { MOST_REVIEWED } from '../../backend/platform/venue/cast.ts';
import { scribble } from '../esign/scribble.ts';
import { loginByCode } from '../session/steps.ts';
import { answerAlert, button, expect, listItem, PEOPLE, STORE, test, text } from '../testing/test.ts';

test('a guest is sent to sign in, and then sees the venue as their own', async ({ page }) => {
  await page.goto(`/venue/${STORE.chaoyang}`);
  // Both buttons lead a guest to the sign-in, and going back returns to the venue for the next
  // one.
  for (const name of [/^立即预订/, /^订场储值卡/]) {
    await button(page, name).click();
    await expect(page).toHaveURL('/login');
    await page.goBack();
  }
  await button(page, '收藏').click();
  await loginByCode(page, PEOPLE.regular.phone);
  await expect(button(page, '取消收藏')).toBeVisible();
  await expect(text(page, '您已是本店会员，无需预约体验课')).toBeVisible();
});

test('records that do not exist offer no buttons', async ({ page }) => {
  // An id that is not a number must end in the same message as a number without a record.
  const screens = {
    '/venue/9999': '场馆不存在',
    '/venue/abc': '场馆不存在',
    '/club/9999': '俱乐部不存在',
    '/coach/9999': '教练不存在',
    '/course/9999?sid=1': /^课程不存在/,
  };
  for (const [address, words] of Object.entries(screens)) {
    await page.goto(address);
    await expect(text(page, words)).toBeVisible();
    // Checked after the message has appeared, since a page that is still loading would have no
    // buttons either.
    await expect(button(page, /^(立即|重试)/)).toHaveCount(0);
  }
});

test('all reviews come page by page, past a failed one', async ({ page, backend }) => {
  const { storeId, count } = MOST_REVIEWED;
  const reviews = page.getByRole('article');
  await page.goto(`/venue/${storeId}`);
  // Counting from zero, this is the third review; its third picture must open as 3 of 5.
  await button(reviews.nth(2), '查看第 3 张图片').click();
  await expect(text(page.getByRole('dialog'), '3/5')).toBeVisible();
  await page.keyboard.press('Escape');

  await button(page, `查看全部 ${count} 条评价`).click();
  // Eight reviews must be there before the route is made to fail, so that the failure meets a
  // later page.
  await expect(reviews.nth(7)).toBeVisible();
  // The route fails until it is told to recover, since the end of the list asks again whenever it comes into view.
  await backend.pull('route-fails', { path: `/v1/stadium/${storeId}/reviews` });
  await expect(async () => {
    await reviews.last().scrollIntoViewIfNeeded();
    await expect(button(page, '重试')).toBeVisible({ timeout: 500 });
  }).toPass();
  // The route has to work again before the retry is pressed, or the retry would fail too.
  await backend.pull('routes-recover');
  await button(page, '重试').click();

  // With one review to a page, page `count` holds the last one: of 40 reviews, page 40. It tells
  // which review must end the list.
  const {
    items: [oldest],
  } = await backend.callAs<{ items: [{ created_at: string }] }>(
    PEOPLE.regular,
    `GET /v1/stadium/${storeId}/reviews?page=${count}&page_size=1`,
  );
  // Each scroll to the end may load another page, so this repeats until the oldest review's date
  // is reached.
  await expect(async () => {
    await reviews.last().scrollIntoViewIfNeeded();
    await expect(reviews.last()).toContainText(oldest.created_at.slice(0, 10), { timeout: 500 });
  }).toPass();
});

test('a card with a contract is ordered after one refusal, signed, paid and held', async ({
  page,
  signIn,
  backend,
}) => {
  await signIn(PEOPLE.newcomer);
  await page.goto(`/venue/${STORE.haidian}`);
  await button(page, /^黄金时段次卡/).click();
  // Only the first purchase is refused, and the dialog stays open, so the same item can be pressed
  // again.
  await backend.pull('route-fails', { path: '/v1/platform/card/buy', message: '该卡暂停销售', times: 1 });
  const item = button(page.getByRole('dialog'), /^10 次.*省 ¥320\.00/);
  await item.click();
  await answerAlert(page, '该卡暂停销售');
  await item.click();

  await button(page, '去签署合同').click();
  await scribble(page);
  await button(page, '确认签署').click();
  await button(page, '确认支付').click();
  await answerAlert(page, '微信支付', '确认支付');
  await expect(page.getByRole('alertdialog')).toContainText('支付成功');

  await page.goto('/cards');
  // A single card shows that the refused attempt left none behind.
  await expect(button(page, /黄金时段次卡/)).toHaveCount(1);
});

test('a card whose answer is lost is found among the orders; another is ordered only on purpose', async ({
  page,
  signIn,
  backend,
}) => {
  const member = PEOPLE.newcomer;
  const item = button(page.getByRole('dialog'), /^10 次/);
  const payment = text(page, '选择支付方式');
  // Counts the orders at the backend, so an order is noticed even when the page never heard of it.
  const orders = async () =>
    (await backend.callAs<{ list: object[] }>(member, 'GET /v1/platform/order/list?order_type=card')).list;
  async function openOffer() {
    await page.goto(`/venue/${STORE.haidian}`);
    await button(page, /^黄金时段次卡/).click();
  }

  await signIn(member);
  // The order is made although its answer does not arrive, as the count of one further down
  // confirms.
  await backend.pull('reply-is-lost', { path: '/v1/platform/card/buy', times: 1 });
  await openOffer();
  await item.click();
  await answerAlert(page, '操作结果待确认', '查看我的订单');
  await expect(listItem(page, /黄金时段次卡/)).toBeVisible();

  await openOffer();
  await item.click();
  // Cancelling leaves the number of orders at one; submitting again on purpose makes it two.
  await answerAlert(page, '上次的结果还没有确认', '取消');
  expect(await orders()).toHaveLength(1);
  await item.click();
  await answerAlert(page, '上次的结果还没有确认', '再次提交');
  await expect(payment).toBeVisible();
  expect(await orders()).toHaveLength(2);
});

test('a renewal opens the sheet of its card, or says that it is no longer sold', async ({ page, signIn }) => {
  await signIn(PEOPLE.regular);
  // The query parameter opens the card's sheet without a press; a card type no longer on sale
  // gives a message instead.
  await page.goto(`/venue/${STORE.chaoyang}?buyCardType=${CARD_TYPE.courtValue}`);
  await expect(page.getByRole('dialog', { name: '订场储值卡' })).toBeVisible();
  await page.goto(`/venue/${STORE.chaoyang}?buyCardType=${CARD_TYPE.summer}`);
  await answerAlert(page, '门店已经下架了这个卡种');
});
