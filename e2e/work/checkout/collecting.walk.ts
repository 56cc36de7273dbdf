/*
 * Walks the desk's payment page for three kinds of unpaid order: courts, lessons and group play.
 * Each test signs somebody in, opens an address built by `orderPay`, picks a way to pay and then
 * asks `statusForMember` or the page itself what became of the order. `backend.pull` sets up the
 * trouble (a failed route, a lost reply, a stalled voucher platform) and must come before the
 * press that is meant to meet it. Further people, such as finance or the member, act in pages of
 * their own, so both sides of one order can be watched.
 */
import { avatarPicture, pictureFile } from '../../../backend/core/pictures.ts';
import { COURT_ORDER } from '../../../backend/platform/booking/cast.ts';
import { LESSON_ORDER } from '../../../backend/platform/course/cast.ts';
import { PLAY_ORDER } from '../../../backend/platform/groupplay/cast.ts';
import { pickFiles } from '../../testing/media.ts';
import { scanQrCode } from '../../testing/scanQrCode.ts';
import {
  answerAlert,
  button,
  expect,
  PEOPLE,
  sheet,
  TABLET,
  test,
  text,
  textbox,
} from '../../testing/test.ts';
import { fact, phoneOf } from '../finance/steps.ts';
import { orderPay, showCode, statusForMember } from './deskSteps.ts';

const COURT = orderPay('space', COURT_ORDER.unpaid);
const LESSON = orderPay('schedule', LESSON_ORDER.unpaid);
const PLAY = orderPay('play', PLAY_ORDER.unpaid);

test('a lost reply is neither a failure nor a second payment', async ({ page, backend, signIn }) => {
  await signIn(PEOPLE.manager);
  await page.goto(COURT);
  await button(page, '前台打印机').click();
  await button(page, '现金').click();

  // `times: 1` lets the first press meet the 502 and the second get through, so one test covers
  // both the doubt and the way out of it.
  const collecting = { path: '/api/spaces/orders', method: 'POST', times: 1 };
  await backend.pull('route-fails', { ...collecting, status: 502 });
  await button(page, '立即支付').click();
  await answerAlert(page, '操作结果待确认', '知道了');
  // The 502 left the order unpaid, yet the page may not call it a failure: from the desk, a failed
  // gateway looks the same as a payment whose answer went missing.
  expect(await statusForMember(backend, COURT_ORDER.unpaid)).toBe('unpaid');

  // The double click tries to send two payments at once. The page first asks about the unconfirmed
  // attempt, and a single printed receipt afterwards shows that one collection came of it.
  await button(page, '立即支付').dblclick();
  await answerAlert(page, '上次的结果还没有确认', '再次提交');
  await expect(page.getByRole('alertdialog')).toContainText('已登记线下收款 ¥');
  await expect.poll(() => backend.pull('printed-receipts')).toHaveLength(1);
  await answerAlert(page, '支付成功', '好');
  expect(await statusForMember(backend, COURT_ORDER.unpaid)).toBe('paid');

  await page.goto(LESSON);
  await button(page, '会员卡').click();
  // This time the payment does go through and just the reply is lost. After the warning is
  // answered, the page has to find out by itself that the order is paid; nothing here reloads it.
  await backend.pull('reply-is-lost', { path: '/api/orders', times: 4 });
  await button(page, '立即支付').click();
  await answerAlert(page, '支付这笔订单？', '确认扣卡');
  await answerAlert(page, '操作结果待确认', '知道了');
  await expect(text(page, '这笔订单已支付，不需要再收款。')).toBeVisible();
});

test('of two desks on one order, the second is told and collects nothing', async ({
  page,
  browser,
  backend,
  signIn,
}) => {
  const other = await phoneOf(browser, backend, PEOPLE.academic);
  await signIn(PEOPLE.manager);

  for (const address of [COURT, PLAY]) {
    // Both desks open the order and choose cash before either one pays. If `page` loaded after the
    // other desk had paid, it would show a paid order at once and the late press could not be
    // tried.
    for (const desk of [page, other]) {
      await desk.goto(address);
      await button(desk, '现金').click();
    }
    await button(other, '立即支付').click();
    await answerAlert(other, '支付成功', '好');
    // This page still offers the button because it loaded the order while it was unpaid. The
    // refusal must also bring it up to date, so the button is gone afterwards.
    await button(page, '立即支付').click();
    await answerAlert(page, '订单已支付，请勿重复支付');
    await expect(text(page, '这笔订单已支付，不需要再收款。')).toBeVisible();
    await expect(button(page, '立即支付')).toBeHidden();
  }
});

test("an advisor's transfer needs a screenshot, and finance's rejection takes the seat back", async ({
  page,
  browser,
  backend,
  signIn,
}) => {
  await signIn(PEOPLE.advisor);
  await page.goto(LESSON);
  await button(page, '对公转账').click();
  // Pressed without a screenshot on purpose: the page has to ask for one before it registers the
  // transfer.
  await button(page, '立即支付').click();
  await answerAlert(page, '请上传到账截图凭证');

  // Must be set before the upload, since the check reads the picture then. An amount of 100 raises
  // the warning, but the warning does not block: the payment below is still accepted.
  await backend.pull('screenshots-show', { amount: 100 });
  await pickFiles(button(page, '上传到账截图'), pictureFile(avatarPicture(1)));
  await expect(text(page, 'AI 发现异常')).toBeVisible();
  await textbox(page, '交易流水号').fill('TX20260101');
  await button(page, '立即支付').click();
  await answerAlert(page, '支付成功', '好');
  // A transfer counts as paid for the member as soon as the desk registers it, before finance has
  // looked. That is why the rejection below has something to take back.
  expect(await statusForMember(backend, LESSON_ORDER.unpaid)).toBe('paid');

  const finance = await phoneOf(browser, backend, PEOPLE.finance);
  await finance.goto('/work/hq/payments?reviewStatus=1');
  await finance
    .getByRole('button', { name: /，查看详情$/ })
    .filter({ hasText: '林晓雨' })
    .click();
  await button(finance, '确认收款').click();
  const review = sheet(finance, '收款详情与核对');
  // The one remark field serves both verdicts; on a rejection it holds the reason.
  await review.getByLabel('确认备注（驳回时写原因）').fill('只到账 1 元');
  await button(review, '驳回').click();
  await answerAlert(finance, '驳回这笔收款？', '驳回');
  await expect(fact(finance, '审核状态')).toContainText('已驳回');

  await page.goto(LESSON);
  await expect(text(page, '这笔订单已取消，不需要再收款。')).toBeVisible();
  // The rejection moves the order from paid to closed, not back to unpaid, so the desk cannot
  // collect on it again.
  expect(await statusForMember(backend, LESSON_ORDER.unpaid)).toBe('closed');
});

test('an offer changes what the code asks for, and the customer pays it by scanning', async ({
  page,
  browser,
  backend,
  signIn,
}) => {
  await page.setViewportSize(TABLET);
  await signIn(PEOPLE.manager);
  await page.goto(LESSON);
  // Read before the offer is applied, and kept so that a code carrying the old amount can be tried
  // at the end.
  const staleLink = await scanQrCode(await showCode(page, '微信支付'));
  await button(sheet(page, '扫码收款'), '关闭').click();

  await page.getByRole('switch', { name: '使用优惠' }).click();
  // Typing the 10 changes nothing yet. Until the offer is applied, asking for a code is refused,
  // so the customer is never shown an amount that differs from the one on the desk's form.
  await textbox(page, '优惠金额').fill('10');
  await button(page, '生成收款码').click();
  await answerAlert(page, '优惠改过了还没应用');
  await button(page, '应用优惠').click();
  await expect(fact(page, '已用优惠')).toContainText('立减10.00元');
  await button(page, '会员卡').click();
  // With the 10.00 offer in force, a card that counts lessons is turned down at payment. The offer
  // stays applied, and `showCode` below switches the page back to a scanned payment.
  await page.getByRole('radio').filter({ hasText: '课时' }).first().click();
  await button(page, '立即支付').click();
  await answerAlert(page, '次卡和期限卡不能叠加收银优惠');

  const link = await scanQrCode(await showCode(page, '微信支付'));
  // A page opened straight from the browser has its own context, so the customer pays without the
  // manager's session.
  const customer = await browser.newPage();
  // The stale link has to go first. Once the valid link had paid the order, a refusal of the old
  // one would no longer prove that the changed amount was the reason.
  for (const [address, outcome] of [
    [staleLink, '订单金额已变化，请重新支付'],
    [link, '支付成功'],
  ] as const) {
    await customer.goto(address);
    await button(customer, '确认付款').click();
    await expect(text(customer, outcome)).toBeVisible();
  }
  // Nobody touches the desk's page after the code is shown; it has to notice the payment and
  // return to the work page by itself.
  await expect(page).toHaveURL(/\/work$/);
  expect(await statusForMember(backend, LESSON_ORDER.unpaid)).toBe('paid');
});

test('using up a voucher by its link sends the link as it is, reports the payment and prints the receipt', async ({
  page,
  backend,
  signIn,
}) => {
  const link = 'https://v.example.com/iR-N_a/';
  await signIn(PEOPLE.manager);
  await page.goto(COURT);
  await button(page, '前台打印机').click();
  await button(page, '美团团购').click();
  await button(page, '扫码或输入券码').click();
  const voucher = sheet(page, '平台在线验券');
  // The spaces around the link must be trimmed, while its mixed case, hyphen, underscore and
  // closing slash must reach the backend unchanged.
  await textbox(page, '券码').fill(` ${link} `);
  // Starts listening before the click; a wait begun afterwards could miss the request.
  const sent = page.waitForRequest('**/voucher-checkout/prepare');
  await button(voucher, '预验券码').click();
  expect((await sent).postDataJSON()).toMatchObject({ code: link });
  await button(voucher, '确认核销并收款').click();
  await button(voucher, '核销成功，完成收款').click();
  await answerAlert(page, '平台核销成功', '好');
  await expect(page).toHaveURL(/\/work$/);
  await expect.poll(() => backend.pull('printed-receipts')).toHaveLength(1);
  expect(await statusForMember(backend, COURT_ORDER.unpaid)).toBe('paid');
});

test('a voucher with an unknown outcome can only be checked again', async ({ page, backend, signIn }) => {
  await signIn(PEOPLE.academic);
  await page.goto(PLAY);
  await button(page, '美团团购').click();
  await button(page, '扫码或输入券码').click();
  const voucher = sheet(page, '平台在线验券');
  await textbox(page, '券码').fill('1023 4455 6671');
  await button(voucher, '预验券码').click();

  await backend.pull('voucher-platform-stalls', { stalls: true });
  // The voucher platform stalls only after the pre-check was asked for, and the enabled button
  // shows that check has passed. So the doubt falls on the redemption itself.
  await expect(button(voucher, '确认核销并收款')).toBeEnabled();
  await backend.pull('reply-is-lost', { path: '/api/orders', method: 'POST', times: 1 });
  await button(voucher, '确认核销并收款').click();
  await answerAlert(page, '请查询核销结果', '知道了');
  await button(voucher, '查询核销结果').click();
  // While the platform gives no answer, asking again must leave the outcome open and keep the
  // redeem button away, as a second press could use the voucher twice.
  await expect(text(voucher, '核销结果待确认，请查询结果，不要重复核销。')).toBeVisible();
  await expect(button(voucher, '确认核销并收款')).toBeHidden();

  // Once the platform reports the voucher accepted for this order, the same query button leads on
  // to the finished payment without a new redemption.
  await backend.pull('voucher-platform-answers', { orderId: PLAY_ORDER.unpaid, accepted: true });
  await button(voucher, '查询核销结果').click();
  await button(voucher, '核销成功，完成收款').click();
  await answerAlert(page, '平台核销成功', '好');
  expect(await statusForMember(backend, PLAY_ORDER.unpaid)).toBe('paid');
});

test('courts are held for payment at the store, forwarded to the member, and released', async ({
  page,
  browser,
  backend,
  signIn,
}) => {
  await signIn(PEOPLE.manager);
  await page.goto(COURT);
  await button(page, '到店支付').click();
  await button(page, '确定，到店支付').click();
  await answerAlert(page, '先占住场地');
  await answerAlert(page, '到店应收 ¥', '好');

  await page.goto(COURT);
  await expect(fact(page, '订单状态')).toContainText('待支付 · 到店支付');
  await button(page, '转发给客户付款').click();
  const phone = await phoneOf(browser, backend, PEOPLE.regular);
  // The forwarded text is shown on the desk's page, so its address is read from there and opened
  // as the member, the way a received message would be.
  await phone.goto(await text(page, /\/share\/page\/order\/\d+$/).innerText());
  await phone.getByRole('link', { name: '在网页中查看' }).click();
  await expect(button(phone, /^去支付/)).toBeVisible();

  // Starts again from a freshly loaded order, with the forwarding panel gone, before the order is
  // cancelled.
  await page.reload();
  await button(page, '取消订单').click();
  await answerAlert(page, '占住的场地会释放', '取消订单');
  await answerAlert(page, '订单已取消', '好');
  expect(await statusForMember(backend, COURT_ORDER.unpaid)).toBe('closed');
});
