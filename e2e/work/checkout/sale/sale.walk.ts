/*
 * Sells cards from the first form to the card in force, by scanned payment, transfer, cash,
 * voucher and at no charge. A sale goes through the same stages: choose member and card, create
 * the order with its contract, sign, pay, and for offline money wait for finance. The tests break
 * that path at different points, with lost or late replies, double clicks and the back button, and
 * then check that one card or one payment resulted. Member and finance act on phones of their own,
 * while the desk page is often left alone to notice what they did.
 */
import type { Page } from '@playwright/test';

import { avatarPicture, pictureFile } from '../../../../backend/core/pictures.ts';
import { CARD, CARD_TYPE } from '../../../../backend/platform/cards/cast.ts';
import { LEAD } from '../../../../backend/work/leads/cast.ts';
import { MEMBER } from '../../../../backend/work/members/cast.ts';
import { TRIAL } from '../../../../backend/work/trials/cast.ts';
import { scribble } from '../../../esign/scribble.ts';
import { pickFiles } from '../../../testing/media.ts';
import { scanQrCode } from '../../../testing/scanQrCode.ts';
import {
  answerAlert,
  button,
  expect,
  link,
  PEOPLE,
  pressBrowserBack,
  radio,
  sheet,
  tab,
  test,
  text,
  textbox,
} from '../../../testing/test.ts';
import { fact, phoneOf } from '../../finance/steps.ts';
import { orderOnDesk, signAtDesk } from './steps.ts';

/**
 * Limits the lookup to the payment group, so the same label elsewhere on the page cannot answer
 * for it.
 */
const payInfo = (page: Page, label: string) => fact(page.getByRole('group', { name: '支付信息' }), label);

test('a lead becomes a member with a card that is sold with its contract and paid by QR', async ({
  page,
  backend,
  signIn,
}) => {
  const { id, name, phone } = LEAD.overdue;
  await signIn(PEOPLE.advisor);
  const lead = `/work/sales/customer/${id}?phone=${phone}&scope=mine`;
  await page.goto(lead);
  await button(page, '办卡').click();
  await expect(button(page, `更换会员，当前${name}`)).toBeVisible();

  await radio(page, /24 课时/).click();
  // The card costs 4,080: 80 off gives the 4,000 due below. The limit of 408 is a tenth of that
  // price, so 500 is refused and 80 passes.
  await textbox(page, '优惠金额（元）').fill('500');
  await button(page, '下一步').click();
  await answerAlert(page, '最多优惠 ¥408.00');
  await textbox(page, '优惠金额（元）').fill('80');
  await textbox(page, '赠送（课时）').fill('2');
  await button(page, '下一步').click();
  await expect(fact(page, '应收')).toContainText('¥4,000.00');
  await expect(text(page, '销售顾问')).toBeHidden();

  // The sale is made but its answer is lost, and the double click adds a second press. The desk is
  // sent to look in the card list, and the count of 1 at the end shows that a single card came of
  // it.
  await backend.pull('reply-is-lost', { path: '/api/cards/sell-with-contract', times: 1 });
  await button(page, '确定充值').dblclick();
  await answerAlert(page, '请先到「会员卡管理」查看结果', '查看会员卡管理');
  await text(link(page, name), name).click();
  await button(page, '继续签约 / 完成办卡').click();

  // No payment code before the contract is signed. The price can still change at this point, as
  // the next lines do.
  await expect(button(page, '生成收款二维码')).toBeDisabled();
  await page.getByRole('switch', { name: '使用优惠' }).click();
  await button(page, '折扣').click();
  // 95 means 95 percent is charged: 4,000 becomes 3,800, a reduction of 200. The contract is drawn
  // up again with the new sum, which is the amount `signAtDesk` then expects.
  await textbox(page, '折扣（按百分之几收）').fill('95');
  await button(page, '应用优惠').click();
  await answerAlert(page, '立减 ¥200.00，应收改为 ¥3,800.00');
  await answerAlert(page, /现在应收 ¥3,800.00。合同已按新金额重新生成/);
  await button(page, '前台打印机').click();
  await button(page, '微信支付（扫码支付）').click();

  // The payment code opens by itself after the signature, and the customer pays just as the desk closes it.
  await signAtDesk(page, '3,800');
  const code = sheet(page, '扫码收款');
  await expect(text(code, /^请客户用微信扫一扫/)).toBeVisible();
  await button(code, '关闭').last().click();
  // The signature fixes the price, because the signed contract names it.
  await expect(text(page, '合同已签署，成交价不能再调整')).toBeVisible();
  await button(page, '生成收款二维码').click();
  await expect(text(code, /^请客户用微信扫一扫/)).toBeVisible();
  // The payment arrives while the code is still open, so closing it has to reveal a paid order and
  // not lead back to collecting.
  await backend.pull('customer-pays', { orderId: await orderOnDesk(page) });
  await button(code, '关闭').last().click();
  await answerAlert(page, '客户已完成支付', '留在本页');
  await expect(payInfo(page, '订单状态')).toContainText('已支付');
  await button(page, '开具发票').click();
  await expect(page.getByRole('dialog')).toContainText('3,800.00');
  await button(page.getByRole('dialog'), /^关闭/).click();
  // 380,000 is ¥3,800.00 in cents. `toMatchObject` also compares the length of an array, so a
  // second receipt would fail here.
  await expect.poll(() => backend.pull('printed-receipts')).toMatchObject([{ amount: 380_000, paid: true }]);

  await page.goto(lead);
  await expect(text(page, '已转会员')).toBeVisible();
  await expect(text(page, '购卡列表 · 1')).toBeVisible();
});

test('a card is sold although the coach of the trial has left since', async ({ page, backend, signIn }) => {
  await signIn(PEOPLE.manager);
  // Disabled before the sale form loads, so the form meets a coach from the trial who is no longer
  // active. It must still fill in the name and let the sale go on to the signature.
  await backend.pull('staff-account-is-disabled', { phone: PEOPLE.coach.phone });
  await page.goto('/work/store/recharge');
  await textbox(page, '手机号或姓名').fill(TRIAL.completed.name);
  await button(sheet(page, '选择会员'), new RegExp(TRIAL.completed.name)).click();
  await radio(page, /24 课时/).click();
  await button(page, '下一步').click();
  await expect(button(page, `体验教练：${PEOPLE.coach.name}（体验带出）`)).toBeVisible();
  await button(page, '确定充值').click();
  await expect(button(page, '客户当面签字')).toBeVisible();
});

test("a card paid by transfer opens on the member's phone once finance has found the money", async ({
  page,
  browser,
  backend,
  signIn,
}) => {
  const buyer = PEOPLE.rival;
  await signIn(PEOPLE.manager);
  await page.goto('/work');
  await button(page, '会员充卡').first().click();
  await page.getByRole('dialog').getByRole('textbox').fill(buyer.phone);
  await page.getByRole('dialog').getByText(buyer.name).click();
  await button(page, '约球卡').click();
  await button(page, '立即开卡').click();
  await button(page, '下一步').click();
  await button(page, /^销售顾问：/).click();
  // The manager makes the sale but credits it to the advisor; the label then marks it as a sale on
  // someone's behalf.
  await radio(page, PEOPLE.advisor.name).click();
  await expect(button(page, `销售顾问：${PEOPLE.advisor.name}（代充卡）`)).toBeVisible();
  await button(page, '确定充值').click();

  await button(page, '对公转账').click();
  // A locator is looked up afresh at each use, so this one follows the button from disabled before
  // the signature to enabled after it.
  const register = button(page, '登记已收到的线下款项');
  await expect(text(page, '待客户签署')).toBeVisible();
  await expect(register).toBeDisabled();

  const phone = await phoneOf(browser, backend, buyer);
  await phone.goto('/cards');
  await button(phone, /畅打次卡/).click();
  await button(phone, /会员服务协议.*待签署/).click();
  await scribble(phone);
  await button(phone, '确认签署').click();
  await expect(phone.getByRole('alertdialog')).toContainText('签署成功');

  // The desk page was not reloaded after the member signed. Playwright waits for the button to
  // become enabled, so the page must learn of the signature by itself.
  await register.click();
  await answerAlert(page, '请上传到账凭证');
  await pickFiles(button(page, '上传到账截图'), pictureFile(avatarPicture(1)));
  await expect(text(page, 'AI 核对通过')).toBeVisible();
  await textbox(page, '交易流水号').fill('ICBC20481');
  await register.click();
  // Kept because the alert leads away to the card. Going back to this address later shows how the
  // finished checkout reads while finance is still checking, and again after it has.
  const checkout = page.url();
  await answerAlert(page, '已登记收款，待财务核验', '查看会员卡');
  await expect(page).toHaveURL(/member-card\/\d+$/);
  await page.goto(checkout);
  await expect(text(page, /会员卡尚未生效，核验通过后才能使用/)).toBeVisible();
  await phone.goto('/cards');
  await expect(button(phone, /畅打次卡/)).toContainText('待财务核验');

  const finance = await phoneOf(browser, backend, PEOPLE.finance);
  await finance.goto('/work/hq/payments?reviewStatus=1');
  await finance
    .getByRole('button', { name: /，查看详情$/ })
    .filter({ hasText: buyer.name })
    .click();
  await button(finance, '确认收款').click();
  await button(finance, '确认实际到账').click();
  await expect(fact(finance, '审核状态')).toContainText('已审核');

  await phone.reload();
  // Neither waiting for finance nor inactive: the member's card opens through finance's
  // confirmation, with no further step at the desk.
  await expect(button(phone, /畅打次卡/)).not.toContainText(/待财务核验|未激活/);
  await page.reload();
  await expect(text(page, '订单已支付，无需重复付款。')).toBeVisible();
  await Promise.all([phone.close(), finance.close()]);
});

test('a top-up without an answer is made once, though the backend knows no request by its key', async ({
  page,
  browser,
  backend,
  signIn,
}) => {
  // Installed before any page loads, so the app's timers run on the fake clock and its waiting
  // time can be skipped.
  await page.clock.install();
  await signIn(PEOPLE.manager);
  async function topUp() {
    await page.goto(`/work/store/recharge?memberId=${MEMBER.keen.id}`);
    await tab(page, '金额卡充值').click();
    await radio(page, /订场储值卡.*余额/).click();
    await textbox(page, '充值金额（元）').fill('500');
    await textbox(page, '赠送金额（元）').fill('20');
    await expect(button(page, '微信支付')).toBeHidden();
    await button(page, '现金').click();
    await button(page, '确认充值').click();
  }
  // The header is a help that a backend may ignore.
  await page.route('**/api/cards/recharge', (route) => {
    // Takes the key out of the request, so the backend cannot recognise a repeat. Playwright gives
    // header names in lower case, which is why this spelling matches.
    const { 'idempotency-key': _, ...headers } = route.request().headers();
    return route.continue({ headers });
  });
  // Ten minutes late, while the test moves the page's clock by one. The page therefore gives up on
  // its own before the answer can arrive.
  await backend.pull('route-is-late', { path: '/api/cards/recharge', ms: 600_000, times: 1 });

  const sent = page.waitForRequest('**/api/cards/recharge');
  await topUp();
  // The request has to be on its way before the desk leaves the form; otherwise leaving could mean
  // that nothing was ever sent.
  await sent;
  await button(page, '返回').click();
  await page.clock.fastForward('01:00');
  await answerAlert(page, '没有收到答复，可能已经生效。请先到「会员卡」查看结果', '查看会员卡');
  // 500 paid and 20 given make 520, waiting once. The top-up did take effect although no answer
  // came.
  await expect(text(page, /另有 ¥520.00 待核验/)).toBeVisible();
  // The same member, card and amounts again: the page itself remembers the open attempt and warns,
  // and cancelling sends nothing more.
  await topUp();
  await answerAlert(page, /提交过同样的操作.*可能会重复/, '取消');

  const finance = await phoneOf(browser, backend, PEOPLE.finance);
  await finance.goto('/work/hq/payments?reviewStatus=1');
  // A click fails if its locator matches two buttons, so a second top-up waiting for this member
  // would stop the test here.
  await finance
    .getByRole('button', { name: /，查看详情$/ })
    .filter({ hasText: MEMBER.keen.name })
    .click();
  await button(finance, '确认收款').click();
  await button(finance, '确认实际到账').click();
  await expect(fact(finance, '审核状态')).toContainText('已审核');
  await page.reload();
  await tab(page, '金额卡充值').click();
  // 5,560 is the earlier 5,040 plus the 520 once.
  await expect(radio(page, /订场储值卡.*余额/)).toContainText('余额 ¥5,560.00 · 到期');
});

test("a contract that needs the customer's account is not signed at the desk; a voucher whose answer was lost still counts", async ({
  page,
  browser,
  backend,
  signIn,
}) => {
  await signIn(PEOPLE.manager);
  await page.goto(`/work/store/recharge?phone=${PEOPLE.rival.phone}`);
  await page.getByRole('dialog').getByText(PEOPLE.rival.name).click();
  await button(page, '约球卡').click();
  await button(page, '下一步').click();
  await button(page, /^协议\/合同：/).click();
  // This kind of contract asks for the customer's own account, so the desk gets a QR code in place
  // of the button for signing on the spot.
  await radio(page, /实名签署/).click();
  await button(page, '确定充值').click();
  await expect(text(page, '请客户扫码后打开 App，用本人账号继续签署这份合同。')).toBeVisible();
  await expect(button(page, '客户当面签字')).toBeHidden();

  const phone = await phoneOf(browser, backend, PEOPLE.rival);
  // The customer goes the real way, from the code on the desk's screen through the app to the
  // contract, and the desk page moves on to payment without a reload.
  await phone.goto(await scanQrCode(page.getByRole('img', { name: '二维码' })));
  await phone.getByRole('link', { name: '打开 App 签署' }).click();
  await button(phone, /^签约/).click();
  await button(phone, '去签署合同').click();
  await scribble(phone);
  await button(phone, '确认签署').click();

  await button(page, '美团团购').click();
  await button(page, '扫码或输入券码').click();
  const voucher = sheet(page, '平台在线验券');
  await textbox(page, '券码').fill('102344556671');
  await button(voucher, '预验券码').click();
  await expect(button(voucher, '确认核销并收款')).toBeEnabled();
  // Set after the pre-check has enabled the button, so it is the answer to the redemption that is
  // lost.
  await backend.pull('reply-is-lost', { path: '/api/orders', method: 'POST', times: 1 });
  await button(voucher, '确认核销并收款').click();
  await answerAlert(page, '请查询核销结果', '知道了');
  await expect(button(voucher, '查询核销结果')).toBeEnabled();
  // The desk closes the sheet without asking for the outcome. The page must still find the order
  // paid and say so.
  await button(voucher, '关闭').last().click();
  await answerAlert(page, '客户已完成支付', '留在本页');
  await expect(payInfo(page, '订单状态')).toContainText('已支付');
});

test('a card that costs nothing is finished by its contract alone, and is said to be in force', async ({
  page,
  browser,
  backend,
  signIn,
}) => {
  // The price is set to 0 before the form loads, so the whole sale is made at nothing.
  await backend.pull('card-is-repriced', { itemId: CARD_TYPE.playUses * 100 + 1, price: 0 });
  await signIn(PEOPLE.manager);
  await page.goto(`/work/store/recharge?phone=${PEOPLE.rival.phone}`);
  await page.getByRole('dialog').getByText(PEOPLE.rival.name).click();
  await button(page, '约球卡').click();
  await button(page, '下一步').click();
  await button(page, '确定充值').click();
  await expect(button(page, '完成零元办卡')).toBeDisabled();
  // With nothing to collect there are no ways to pay, and the finishing button waits for the
  // signature alone.
  await expect(text(page, '收款方式')).toBeHidden();

  await signAtDesk(page, '0');
  // The double click must still end in one finished card. With no money involved, finance has
  // nothing to check and the card is in force at once.
  await button(page, '完成零元办卡').dblclick();
  await answerAlert(page, '会员卡已生效', '查看会员卡');
  await expect(fact(page, '财务核验')).toContainText('无需审核');

  const phone = await phoneOf(browser, backend, PEOPLE.rival);
  await phone.goto('/cards');
  await expect(button(phone, /畅打次卡/)).not.toContainText('待支付');
});

test('an unpaid card is called off with its order', async ({ page, signIn }) => {
  await signIn(PEOPLE.manager);
  await page.goto(`/work/sales/card-checkout?cardId=${CARD.awaitingContract}`);
  await button(page, '前台打印机').click();
  // After the reload the receipt is asked for without choosing the printer again. The order is
  // unpaid, and the desk is told that it cannot be printed yet.
  await page.reload();
  await button(page, '打印').click();
  await answerAlert(page, '还打印不出来');

  await button(page, '取消订单').click();
  await answerAlert(page, '待支付的会员卡也会一并取消', '取消订单');
  // Left open while the page behind it is checked: the sale must already show as ended, with no
  // receipt on offer. The button then leads to the card list.
  await expect(page.getByRole('alertdialog')).toContainText('订单已取消');
  await expect(text(page, '当前订单已结束，不能继续办卡。')).toBeVisible();
  await expect(text(page, '打印小票')).toBeHidden();
  await button(page, '知道了').click();
  await expect(text(page, '会员卡管理')).toBeVisible();
});

test("the browser's back button closes a sheet, then leads a step back, and only then leaves the sale", async ({
  page,
  signIn,
}) => {
  await signIn(PEOPLE.manager);
  await page.goto('/work');
  await text(page, '会员充卡').first().click();
  await page.getByLabel('手机号或姓名').fill(PEOPLE.rival.phone);
  await button(sheet(page, '选择会员'), new RegExp(PEOPLE.rival.phone)).click();
  await button(page, '下一步').click();
  await button(page, /^销售顾问/).click();
  await expect(page.getByRole('dialog')).toBeVisible();

  // Watched from within: a look from outside counts as a touch, after which the browser lets the page stop a step.
  const closed = page.evaluate(async () => {
    while (document.querySelector('[aria-modal]')) await new Promise(requestAnimationFrame);
  });
  await pressBrowserBack(page);
  await closed;
  // Comes only after the sheet is gone, or it could act on the sheet instead of the step. The
  // chosen member has to survive the return to the form.
  await pressBrowserBack(page);
  await expect(button(page, '下一步')).toBeVisible();
  await expect(button(page, /^更换会员/)).toContainText(PEOPLE.rival.name);
  await pressBrowserBack(page);
  await expect(page).toHaveURL('/work');
});
