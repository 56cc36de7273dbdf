/*
 * Walks the changes staff can make to a member's card: extending, transferring, refunding,
 * stopping, limiting, leveling, cancelling and crediting it to a coach. A manager's application
 * takes effect at once, while an advisor's waits for a review. Results are often checked on the
 * holder's own phone through ownCard, or by a call made as the holder. Tests that count lessons
 * each start from 24 on the same card, so none builds on what another has changed.
 */
import type { Page } from '@playwright/test';
import { readFileSync } from 'node:fs';

import { today } from '../../../backend/core/clock.ts';
import { HELD, HOLDER, PARTNER } from '../../../backend/work/cards/cast.ts';
import { bookCourt } from '../../booking/bookCourt.ts';
import { pickFiles } from '../../testing/media.ts';
import {
  answerAlert,
  button,
  expect,
  PEOPLE,
  radio,
  sheet,
  STORE,
  tab,
  test,
  text,
  textbox,
} from '../../testing/test.ts';
import { fact, phoneOf } from '../finance/steps.ts';

/**
 * Resolved against this module, so the working directory does not matter.
 */
const PNG = readFileSync(new URL('../../../backend/pictures/app-logo.png', import.meta.url));

/**
 * Searches by phone number and picks the entry that bears both name and number. The picker must
 * already be open; the helper returns once it has closed.
 */
async function pickMember(page: Page, { phone, name }: typeof HOLDER) {
  const picker = sheet(page, '选择会员');
  await picker.getByRole('textbox').fill(phone);
  await button(picker, `${name} ${phone}`).click();
  await expect(picker).toBeHidden();
}

/** One of the member's cards, as their phone lists it now. */
async function ownCard(phone: Page, name: RegExp) {
  // Loads the list anew on each call, so a change made elsewhere shows. What comes back is a
  // locator, which is why callers await the call and then the expectation.
  await phone.goto('/cards');
  return button(phone, name);
}

test('a card is extended: at once by the manager, after a review when the advisor asks', async ({
  page,
  browser,
  backend,
  signIn,
}) => {
  const advisor = await phoneOf(browser, backend, PEOPLE.advisor);
  await advisor.goto('/work/sales/member-ops');
  await button(advisor, '储值卡延期').click();
  await pickMember(advisor, HOLDER);
  await radio(advisor, /畅打时段卡/).click();
  await button(advisor, '+90 天').click();
  // Sent without a remark on purpose; the card and the 90 days stay chosen after the refusal.
  await button(advisor, '确定').click();
  await answerAlert(advisor, '请输入备注');
  await textbox(advisor, '备注').fill('场馆检修补偿');
  await button(advisor, '确定').click();
  await answerAlert(advisor, '已提交，等待审核');
  // The form starts over with the choice of a member, ready for the next application.
  await expect(sheet(advisor, '选择会员')).toBeVisible();

  const holder = await phoneOf(browser, backend, HOLDER);
  // Still 59 days from today and not 59 + 90 = 149, because the application has not been reviewed.
  await expect(await ownCard(holder, /畅打时段卡/)).toContainText(today(59));

  await signIn(PEOPLE.manager);
  await page.goto('/work/store/member-cards');
  await textbox(page, '请输入姓名或手机号码查询会员').fill(HOLDER.phone);
  await button(page, '搜索').click();
  await expect(page.getByRole('group', { name: '会员汇总' })).toContainText(HOLDER.phone);
  await button(page, '培训卡').click();
  await expect(text(page, '订场储值卡')).toHaveCount(0);
  // The summary above the rows names her cards too, and is shown first.
  const row = page.locator(':not([aria-label="会员汇总"] *)').and(text(page, '网球课时卡'));
  await row.click();
  await button(page, '卡异动申请').click();
  await button(page, '+30 天').click();
  await textbox(page, '备注').fill('孩子住院，顺延一个月');
  // The wait is set up before the click, or the chooser could open unnoticed.
  const chooser = page.waitForEvent('filechooser');
  await button(page, '添加申请附件').click();
  // Given as a buffer, the picture can carry a file name of its own.
  await (await chooser).setFiles({ name: '证明.png', mimeType: 'image/png', buffer: PNG });
  await button(page, '查看附件 1').click();
  await button(page, '关闭预览').click();
  await button(page, '确定').click();
  await answerAlert(page, '已生效。');
  // The card had 350 days left, and 350 + 30 = 380.
  await expect(text(page, `到期 ${today(380)}`)).toBeVisible();
  await expect(text(page, /孩子住院，顺延一个月$/)).toBeVisible();
  await expect(await ownCard(holder, /网球课时卡/)).toContainText(today(380));
});

test('lessons move to another member for a fee', async ({ page, browser, backend, signIn }) => {
  await signIn(PEOPLE.manager);
  await page.goto('/work/store/member-cards?pick=ops');
  await pickMember(page, HOLDER);
  await text(page, `卡号：${HELD.lessons}`).click();
  await button(page, '转卡').click();
  await textbox(page, '转出数量').fill('25');
  // The amount is checked when the field loses focus, so the refusal comes before anything is
  // sent.
  await textbox(page, '转出数量').blur();
  await expect(text(page, '转出数量不能超过卡内剩余的 24 课时，请重新填写。')).toBeVisible();
  await textbox(page, '转出数量').fill('4');
  await button(page, '转给他人').click();
  await button(page, '选择会员').click();
  await pickMember(page, PARTNER);
  await tab(page, '约球卡').click();
  await expect(radio(page, /畅打次卡 · 10 次/)).toBeChecked();
  // Follows from the chosen card, which holds 10 visits; it is not typed.
  await expect(textbox(page, '转入数量')).toHaveValue('10');
  await textbox(page, '转入价值').fill('630');
  // The fee is what the receiving side does not get. A lesson is worth ¥170, as the refund test
  // shows with ¥1,700 for 10, so 4 × 170 − 630 = 50.
  await expect(text(page, /当前手续费 ¥50\.00/)).toBeVisible();
  await button(page, '过期时间').click();
  const calendar = sheet(page, '选择过期时间');
  // The 15th of next month lies ahead whatever day the test runs.
  await button(calendar, '下个月').click();
  await button(calendar, /-15$/).click();
  await button(calendar, '确定').click();
  await expect(calendar).toBeHidden();
  await textbox(page, '备注').fill('转给爱人');
  await button(page, '确定').click();
  await answerAlert(page, '已生效。');
  // 24 lessons less the 4 that moved.
  await expect(text(page, '20 课时').first()).toBeVisible();

  const partner = await phoneOf(browser, backend, PARTNER);
  const received = await ownCard(partner, /畅打次卡/);
  await expect(received).toHaveCount(1);
  await expect(received).toContainText('10');
});

test('a part of a card is refunded by the rule, and the rest is the member’s again', async ({
  page,
  browser,
  backend,
  signIn,
}) => {
  await signIn(PEOPLE.manager);
  await page.goto(`/work/store/member-card/${HELD.lessons}`);
  await button(page, '申请退卡').click();
  // The quote for the first figure comes after that for the second.
  await backend.pull('route-is-late', {
    path: `/api/cards/${HELD.lessons}/refund-options`,
    ms: 1500,
    times: 1,
  });
  // Both waits are set up before the typing that sets off the request.
  const late = page.waitForResponse(/refundWorth=2$/);
  const asked = page.waitForRequest(/refundWorth=2$/);
  await textbox(page, '退款数量（课时）').fill('2');
  // Makes sure the quote for 2 has been asked for before 10 is typed; otherwise there might be no
  // late answer to test.
  await asked;
  await textbox(page, '退款数量（课时）').fill('10');
  await textbox(page, '实际退款（元）').fill('1300');
  await late;
  // 10 lessons are worth ¥1,700, and 1,700 − 1,300 = 400. The late quote for 2 lessons must change
  // neither that worth nor the amount typed by hand.
  await expect(fact(page, '手续费')).toContainText('¥400.00');
  // Changing the quantity away and back brings a fresh quote, which replaces the typed 1,300 with
  // the amount by the rule: 1,700 less a fee of 340.
  await textbox(page, '退款数量（课时）').fill('9');
  await textbox(page, '退款数量（课时）').fill('10');
  await expect(textbox(page, '实际退款（元）')).toHaveValue('1360.00');
  await expect(fact(page, '手续费')).toContainText('¥340.00');
  await textbox(page, '备注（退费方案或计算公式）').fill('搬家，退 10 课时');
  // An empty amount is refused, and so is 2,000, which is above the worth of 1,700. The comma and
  // the unit are read as part of a number.
  for (const [typed, refusal] of [
    ['', '请填写实际退款'],
    ['2,000元', '实际退款不能超过退款价值'],
  ] as const) {
    await textbox(page, '实际退款（元）').fill(typed);
    await button(page, '提交退卡申请').click();
    await answerAlert(page, refusal);
  }
  // Read as 1,360, exactly the amount by the rule, so the application skips the review and goes
  // straight to finance.
  await textbox(page, '实际退款（元）').fill('1,360元');
  await button(page, '提交退卡申请').click();
  await answerAlert(page, '符合退款规则：直接进入财务退款队列。');
  await expect(text(page, '退款中')).toBeVisible();

  // The finance step is also done by the manager, on a second page, so that `page` stays on the
  // card.
  const finance = await phoneOf(browser, backend, PEOPLE.manager);
  await finance.goto('/work/store/finance-refunds');
  // Other refunds may be in the queue, so the row is found by the holder's name.
  await finance
    .getByRole('button', { name: /查看详情$/ })
    .filter({ hasText: HOLDER.name })
    .first()
    .click();
  await button(finance, '同意').click();
  await button(sheet(finance, '同意退款'), '确认通过').click();
  // The approval must be through before the clock is moved, since the three minutes are to pass
  // after it.
  await expect(button(finance, '同意')).toBeHidden();
  await backend.pull('clock-moves', { minutes: 3 });

  await page.reload();
  await expect(fact(page, '订单状态')).toContainText('部分退款');
  // 24 lessons less the 10 refunded.
  await expect(fact(page, '剩余储值量')).toContainText('剩余 14 课时');
  const holder = await phoneOf(browser, backend, HOLDER);
  await expect(await ownCard(holder, /网球课时卡/)).toContainText('14');
});

test('a payee is kept only for the same member', async ({ page, signIn }) => {
  async function startRefund(card: RegExp, unit: string) {
    await radio(page, card).click();
    await textbox(page, `退款数量（${unit}）`).fill('1');
    // The worth appears once the quote has come; the way of payment is chosen after that.
    await expect(text(page, '退款价值')).toBeVisible();
    await button(page, '对公 / 转账').click();
  }
  await signIn(PEOPLE.manager);
  await page.goto('/work/sales/card-op-apply?type=refund');
  await pickMember(page, HOLDER);
  await startRefund(/畅打次卡/, '次');
  await expect(button(page, '原路退回')).toBeDisabled();
  await textbox(page, '银行卡号').fill('6222020200112233');
  await button(page, '关闭弹窗').click();
  await startRefund(/网球课时卡/, '课时');
  // Another card of the same member: the account number typed for the first card is still there.
  await expect(textbox(page, '银行卡号')).toHaveValue('6222020200112233');
  await button(page, '关闭弹窗').click();

  // With another member the number must be gone, or the money could be sent to the wrong person's
  // account.
  await button(page, '更换会员').click();
  await pickMember(page, PARTNER);
  await startRefund(/畅打时段卡/, '天');
  await expect(textbox(page, '银行卡号')).toHaveValue('');
});

test('a card that the address names is scrolled into view, and its holder sees that it was stopped', async ({
  page,
  browser,
  backend,
  signIn,
}) => {
  await signIn(PEOPLE.manager);
  await page.goto(`/work/sales/card-op-apply?type=stop-card&cardId=${HELD.stored}`);
  // The card must be scrolled to by the page itself; nine tenths of it in view is enough.
  await expect(radio(page, /订场储值卡/)).toBeInViewport({ ratio: 0.9 });
  await textbox(page, '备注').fill('出国半年');
  await button(page, '确定').click();
  await answerAlert(page, '操作成功');

  const holder = await phoneOf(browser, backend, HOLDER);
  await expect(await ownCard(holder, /订场储值卡/)).toContainText('已停用');
});

test('a limit, a leveling and a cancellation pass the review and reach the holder', async ({
  page,
  browser,
  backend,
  signIn,
}) => {
  const advisor = await phoneOf(browser, backend, PEOPLE.advisor);
  // The keys of entries are the labels of the fields to fill. A cancellation has none, as it needs
  // only the remark that the loop adds to each application.
  const applications = [
    { type: 'limit', cardId: HELD.lessons, entries: { 每周限制: '3' } },
    { type: 'leveling', cardId: HELD.lessons, entries: { 剩余金额: '3400', 剩余购买量: '20' } },
    { type: 'cancellation', cardId: HELD.cash, entries: {} },
  ];
  for (const { type, cardId, entries } of applications) {
    await advisor.goto(`/work/sales/card-op-apply?type=${type}&cardId=${cardId}`);
    for (const [label, value] of Object.entries({ ...entries, 备注: '会员到店申请' })) {
      await textbox(advisor, label).fill(value);
    }
    await button(advisor, '确定').click();
    // Only a cancellation asks for confirmation first; the other two go straight to the notice
    // below.
    if (type === 'cancellation') await answerAlert(advisor, '确定注销该存储卡？');
    await answerAlert(advisor, '已提交，等待审核');
  }
  await advisor.close();

  await signIn(PEOPLE.manager);
  await page.goto('/work/approvals/card-ops');
  // Each application is found by holder and kind, so the order of the list does not matter.
  for (const kind of ['限定', '调平', '注销']) {
    const application = page.getByRole('group', { name: `${HOLDER.name} ${kind}` });
    await button(application, '同意').click();
    await button(page, '确认通过').click();
    // The sheet must be closed and the row gone before the next application is clicked.
    await expect(sheet(page, '确定同意该操作？')).toBeHidden();
    await expect(application).toHaveCount(0);
  }

  const holder = await phoneOf(browser, backend, HOLDER);
  const lessons = await ownCard(holder, /网球课时卡/);
  await expect(lessons).toContainText('20课时');
  // Looked for after the lessons card has appeared: on a list that has not loaded yet, a count of
  // zero would prove nothing.
  await expect(button(holder, /畅打次卡/)).toHaveCount(0);
  await lessons.click();
  await expect(text(holder, '每周最多 3 次')).toBeVisible();
});

test('days are paid for with lessons', async ({ page, browser, backend, signIn }) => {
  await signIn(PEOPLE.manager);
  await page.goto(`/work/store/member-card/${HELD.lessons}`);
  await button(page, '卡异动申请').click();
  await button(page, '付费延期').click();
  await button(page, '扣本卡储值').click();
  await textbox(page, '备注').fill('两节课换一个月');
  // Paying with the card needs an amount, so the first attempt is refused and the remark stays.
  await button(page, '确定').click();
  await answerAlert(page, '请填写要扣的储值量（课时）');
  await textbox(page, '扣减储值量').fill('2');
  await button(page, '确定').click();
  await answerAlert(page, '已生效。');
  await expect(fact(page, '剩余储值量')).toContainText('22 课时');

  const holder = await phoneOf(browser, backend, HOLDER);
  // No length is picked, so the form's own 30 days apply: 350 + 30 = 380. The two lessons are paid
  // on top, which leaves 22.
  await expect(await ownCard(holder, /网球课时卡/)).toContainText(today(380));
});

test('a form that opens on an older copy of the card gives back no lesson that was used since', async ({
  page,
  backend,
  signIn,
}) => {
  // Locators look the field up at each use, so these two serve both forms that are opened below.
  const remark = textbox(page, '备注');
  const left = textbox(page, '剩余购买量');
  await signIn(PEOPLE.manager);
  await page.goto(`/work/store/member-card/${HELD.lessons}`);
  await button(page, '卡异动申请').click();
  await button(page, '付费延期').click();
  await button(page, '扣本卡储值').click();
  await textbox(page, '扣减储值量').fill('2');
  await remark.fill('两节课换一个月');
  // Set only now, after the page has its first copy: the reads that follow the extension take
  // three seconds, and the next form opens on the old figures.
  await backend.pull('route-is-late', {
    path: `/api/cards/member-cards/${HELD.lessons}`,
    ms: 3000,
  });
  await button(page, '确定').click();
  await answerAlert(page, '已生效。');

  await button(page, '卡异动申请').click();
  await button(page, '调平').click();
  // The two checks must come in this order: 24 is the older copy, and 22 replaces it when the late
  // read arrives.
  await expect(left).toHaveValue('24');
  await expect(left).toHaveValue('22');
  // Only the amount is changed by hand. The untouched number of lessons must go out as 22, or the
  // two just spent would be given back.
  await textbox(page, '剩余金额').fill('3000');
  await remark.fill('按实收修正');
  await button(page, '确定').click();
  await answerAlert(page, '已生效。');
  await expect(text(page, /按实收修正$/)).toBeVisible();
  await expect(fact(page, '剩余储值量')).toContainText('22 课时');
});

test('a leveling gives nothing back to a holder who pays meanwhile', async ({ page, backend, signIn }) => {
  const left = textbox(page, '剩余购买量');
  await signIn(PEOPLE.manager);
  await page.goto(`/work/sales/card-op-apply?type=leveling&cardId=${HELD.stored}`);
  await expect(left).toHaveValue('4500');
  await left.fill('4600');
  await textbox(page, '备注').fill('补上次多扣的 100 元');
  // The holder pays for a court with this card while the form is open, so the 4,500 it was filled
  // from is out of date.
  await backend.callAs(HOLDER, 'POST /v1/payment/pay', {
    platform_order_id: await bookCourt(backend, HOLDER),
    payment_method: 'card',
    card_id: HELD.stored,
  });
  await button(page, '确定').click();
  await answerAlert(page, '卡内余额刚有变动，请核对后重新填写');
  // 4,500 less the 120 paid. The typed 4,600 is dropped, since saving it would also have given the
  // 120 back.
  await expect(left).toHaveValue('4380');
  await expect(radio(page, /订场储值卡/)).toContainText('剩余:4,380 元');

  // The same correction of 100, now on top of the new balance: 4,380 + 100.
  await left.fill('4480');
  await button(page, '确定').click();
  await answerAlert(page, '已生效。');
  const address = `${HELD.stored}?stadium_id=${STORE.chaoyang}`;
  // The backend counts in hundredths: 4,480 × 100 = 448,000.
  expect(await backend.callAs(HOLDER, `GET /v1/platform/card/${address}`)).toMatchObject({
    surplus_worth: 448_000,
  });
});

test('a card is credited to a coach, who may then only look at it; head office reviews with the evidence', async ({
  page,
  browser,
  backend,
  signIn,
}) => {
  await signIn(PEOPLE.advisor);
  await page.goto(`/work/sales/card-op-apply?type=statistics&cardId=${HELD.lessons}`);
  await textbox(page, '备注').fill('换了带课教练');
  // An advisor may change the coach but is not offered the fields for the salesperson.
  await expect(text(page, /^(责任|业绩)销售/)).toHaveCount(0);
  // A remark alone is no change, so the application is refused until a coach is chosen.
  await button(page, '确定').click();
  await answerAlert(page, '统计归属没有改动，无需提交');
  await button(page, /^责任教练/).click();
  await sheet(page, '选择责任教练').getByText(PEOPLE.coach.name).click();
  await pickFiles(button(page, '添加申请附件'), 'backend/pictures/app-logo.png');
  // Waits until the picture is attached, so that it goes out with the application.
  await expect(button(page, '查看附件 1')).toBeVisible();
  await button(page, '确定').click();
  await answerAlert(page, '已提交，等待审核');

  const owner = await phoneOf(browser, backend, PEOPLE.owner);
  await owner.goto('/work/approvals/card-ops');
  await text(owner, '备注：换了带课教练').click();
  const application = owner.getByRole('dialog');
  await expect(application).toContainText(PEOPLE.coach.name);
  // The reviewer must be able to see the attachment before deciding.
  await expect(button(application, '附件 1')).toBeVisible();
  await button(application, '同意').click();
  await button(owner, '确认通过').click();
  await expect(text(owner, '备注：换了带课教练')).toBeHidden();

  const coach = await phoneOf(browser, backend, PEOPLE.coach);
  await coach.goto(`/work/store/member-card/${HELD.lessons}`);
  await button(coach, '更多卡信息').click();
  await expect(fact(coach, '教练')).toContainText(PEOPLE.coach.name);
  // Being credited with the card lets the coach see it, but gives no entry to changes, payment,
  // invoices or the log.
  await expect(text(coach, /^(卡异动申请|支付详情|发票|操作记录)$/)).toHaveCount(0);
  await button(coach, '申请退卡').click();
  // The refund form does open for the coach; the refusal comes once a quantity is entered.
  await textbox(coach, '退款数量（课时）').fill('1');
  await expect(text(coach, /没有操作权限/)).toBeVisible();
});
