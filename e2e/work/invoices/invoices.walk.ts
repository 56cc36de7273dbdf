/*
 * Walks invoices from application to issue, as a member, the store's desk, an advisor and finance.
 * An application is filed from an order, a payment or a card, then shows in finance's waiting
 * list, where it is rejected or issued, and the outcome is read again on the applicant's side.
 * Amounts are bounded by what the payment still allows and by the seller's monthly quota. Several
 * tests start from the same prepared payment, so its limit of ¥2,000 runs through their figures.
 */
import { KNOWN_COMPANY } from '../../../backend/platform/invoice/cast.ts';
import { COMPANY, INVOICE, INVOICED_CARD, UNINVOICED_PAYMENT } from '../../../backend/work/invoices/cast.ts';
import { paidCourt } from '../../orders/courtOrder.ts';
import { answerAlert, button, expect, PEOPLE, sheet, test, text, textbox } from '../../testing/test.ts';
import { fact, phoneOf } from '../finance/steps.ts';
import { INVOICES, openWaiting, rowOf, startIssuing, tick } from './steps.ts';

test("a member's request is rejected with its reason, filed again and issued", async ({
  page,
  browser,
  backend,
  signIn,
}) => {
  const member = PEOPLE.newcomer;
  // The member needs a paid order before there is anything to invoice.
  await paidCourt(backend, member, { daysAhead: 2 });
  const phone = await phoneOf(browser, backend, member);
  // Used twice on the same order: a rejection frees it for a new application. Waiting for the
  // confirmation makes sure that finance finds the request when it looks.
  async function apply(title: string) {
    await phone.goto('/orders');
    await button(phone, '开发票').click();
    await phone.getByLabel('发票抬头').fill(title);
    // The tax number is the same both times; only the title differs between the rejected
    // application and the one that is issued.
    await phone.getByLabel('统一社会信用代码').fill(KNOWN_COMPANY.taxNo);
    await button(phone, '提交申请').click();
    await expect(text(phone, /^开票申请已提交/)).toBeVisible();
  }
  await apply('云杉科技公司');

  await signIn(PEOPLE.finance);
  const detail = await openWaiting(page, '云杉科技公司');
  await button(detail, '驳回').click();
  await textbox(page, '驳回原因（必填）').fill('请写营业执照上的全称');
  await button(page, '确认驳回').click();
  await expect(detail).toContainText('处理说明：请写营业执照上的全称');
  await phone.goto('/notifications?category=system');
  await expect(text(phone, /未能开具：请写营业执照上的全称/)).toBeVisible();

  await apply(KNOWN_COMPANY.title);
  const confirm = await startIssuing(page, KNOWN_COMPANY.title);
  await textbox(page, '发票号码').fill('26112000000000770031');
  await confirm.click();
  // A locator is looked up anew whenever it is used, so detail now reads the second request, not
  // the rejected one.
  await expect(detail).toContainText('发票号码：26112000000000770031');
  await expect(detail).toContainText('发票原件');
  await page.keyboard.press('Escape');
  // Once issued, the request leaves the list of those waiting.
  await expect(rowOf(page, KNOWN_COMPANY.title)).toBeHidden();

  await phone.goto('/notifications?category=system');
  await expect(text(phone, /已开具，发票号码 26112000000000770031/)).toBeVisible();
  await phone.goto('/orders');
  await button(phone, '开发票').click();
  // Unlike the rejected application, an issued one blocks the order for good measure: the form now
  // says that it was already applied for.
  await expect(text(phone, '此支付单已申请开票，无需重复提交。')).toBeVisible();
  await phone.close();
});

test('the desk applies for a payment, and finance checks its order before issuing', async ({
  page,
  browser,
  backend,
  signIn,
}) => {
  const { title, taxNo } = COMPANY.software;
  await signIn(PEOPLE.academic);
  await page.goto(`/work/store/finance-payment-detail?id=${UNINVOICED_PAYMENT}`);
  await button(page, '开发票').click();
  await textbox(page, '收票单位全称或个人全名 *').fill('知行软件技术');
  // Part of the name is enough to get a suggestion, and taking it fills in the tax number as well.
  await button(page, `选择 ${title}`).click();
  await expect(textbox(page, '收票单位：统一社会信用代码 *')).toHaveValue(taxNo);
  // One cent more than the payment allows, to meet the limit exactly; 1800 then passes.
  await textbox(page, '开票【含税金额】 *').fill('2000.01');
  await button(page, '提交开票申请').click();
  await answerAlert(page, '不能超过这笔收款可开的 ¥2,000.00');
  await textbox(page, '开票【含税金额】 *').fill('1800');
  await textbox(page, '收件邮箱（接收电子发票） *').fill('finance@example.com');
  await button(page, '提交开票申请').click();
  await answerAlert(page, `开票金额 ¥1,800.00，已交给「${PEOPLE.finance.name}」审核开具。`);
  await expect(fact(page, '开票情况')).toContainText('申请中 1 笔');

  await page.goto(INVOICES);
  // The amount is part of what the row is found by, which tells this application from others under
  // the same title.
  await button(rowOf(page, `${title} ¥1,800.00`), '查看申请与发票').click();
  await button(page, '提醒处理开票申请').click();
  await expect(text(page, '已提醒办理人')).toBeVisible();

  const finance = await phoneOf(browser, backend, PEOPLE.finance);
  const confirm = await startIssuing(finance, title);
  // Issuing stays locked until finance has ticked that the order was checked by hand.
  await expect(confirm).toBeDisabled();
  await tick(finance, '已人工核对');
  await confirm.click();
  // The reminder sent by the desk is kept in the history of the invoice, next to the step of
  // issuing.
  await expect(sheet(finance, '发票详情')).toContainText(`${PEOPLE.academic.name} 提醒办理`);
  await expect(sheet(finance, '发票详情')).toContainText('开具发票（已完成）');
  await finance.close();

  await page.goto(`/work/store/finance-payment-detail?id=${UNINVOICED_PAYMENT}`);
  await expect(fact(page, '开票情况')).toContainText('已开票 1 笔');
});

test('finance vouches for an unusual title of its own application, and a lost reply files it once', async ({
  page,
  signIn,
}) => {
  await signIn(PEOPLE.finance);
  await page.goto(`/work/store/finance-payment-detail?id=${UNINVOICED_PAYMENT}`);
  await button(page, '开发票').click();
  await textbox(page, '收票单位全称或个人全名 *').fill('北京知行数字科技有限公司');
  // This tax number is on record under another title. The first submit brings up that title, the
  // second is refused with a demand to tick the box, and only the third files the application.
  await textbox(page, '收票单位：统一社会信用代码 *').fill(COMPANY.software.taxNo);
  await textbox(page, '收件邮箱（接收电子发票） *').fill('finance@example.com');
  await button(page, '提交开票申请').click();
  await expect(text(page, `这个税号以前登记的抬头是：${COMPANY.software.title}`)).toBeInViewport();
  await button(page, '提交开票申请').click();
  await answerAlert(page, '勾选「已核对无误」');
  await tick(page, '已核对无误');
  await button(page, '提交开票申请').click();
  await answerAlert(page, /已交给「.+」审核开具。抬头或税号与以往开票记录不一致/);
  // One application is counted, although the button was pressed three times.
  await expect(fact(page, '开票情况')).toContainText('申请中 1 笔');
});

test('an invoice above the quota is issued only by force, and the quota can be raised', async ({
  page,
  signIn,
}) => {
  await signIn(PEOPLE.finance);
  const confirm = await startIssuing(page, COMPANY.biotech.title);
  // The first press issues nothing: it brings the warning about the quota and locks the button
  // until the box is ticked.
  await confirm.click();
  await expect(text(page, /将超出额度/)).toBeVisible();
  await expect(confirm).toBeDisabled();
  await tick(page, '已知超出月度额度');
  await confirm.click();
  await expect(sheet(page, '发票详情')).toContainText('处理说明：超月度额度强制开具');
  await page.keyboard.press('Escape');

  await button(page, '月度额度').click();
  const seller = page.getByRole('group', { name: '晨光望京', exact: true });
  // Issuing went beyond the quota, yet the rest reads ¥0.00 and not a negative amount.
  await expect(seller).toContainText('剩余 ¥0.00');
  await button(seller, '修改').click();
  await expect(button(page, '保存')).toBeDisabled();
  await page.getByLabel(/起的额度/).fill('80000');
  await button(page, '保存').click();
  await expect(seller).toContainText('额度 ¥80,000.00（这个月起改的）');
  await button(page, '‹ 上个月').click();
  // The new quota holds from this month on. The month before keeps the default, and it offers no
  // button to change it.
  await expect(seller).toContainText('沿用默认');
  await expect(button(seller, '修改')).toBeHidden();
});

test('the filters narrow the list and its totals, and their reset keeps the status', async ({
  page,
  signIn,
}) => {
  await signIn(PEOPLE.finance);
  await page.goto(INVOICES);
  await button(page, '待开票').click();
  await button(page, '筛选').click();
  await button(page, /^切换门店/).click();
  await text(sheet(page, '切换门店'), /望京店/).click();
  await button(page, '完成').click();
  await expect(text(page, /^共 1 笔 · .* · 晨光望京$/)).toBeVisible();
  await expect(button(page, '查看申请与发票')).toHaveCount(1);

  // The button counts the store alone, although a status is chosen too. This is why the reset
  // brings the other stores back and leaves 待开票 pressed.
  await button(page, '筛选，已选 1 项').click();
  await button(page, '重置').click();
  await button(page, '完成').click();
  await expect(rowOf(page, COMPANY.logistics.title)).toBeVisible();
  await expect(button(page, '待开票')).toHaveAttribute('aria-pressed', 'true');
});

test("an advisor opens a card's invoices, and applies again for the one that was rejected", async ({
  page,
  signIn,
}) => {
  await signIn(PEOPLE.advisor);
  await page.goto(`/work/sales/invoice-detail?cardId=${INVOICED_CARD}&invoiceId=${INVOICE.rejected}`);
  await expect(fact(page, '驳回原因')).toContainText('营业执照上的全称');
  await button(page, '重新申请').click();
  await button(page, /已驳回，可重新申请/).click();
  // A new application after a rejection starts with an empty title, while the amount is taken from
  // the payment.
  await expect(page.getByLabel(/^收票单位全称/)).toHaveValue('');
  await expect(textbox(page, '开票【含税金额】 *')).toHaveValue('3000');
  // Typed to show that an amount does not follow to another payment: after the change the field
  // reads 2000, what that payment allows, and not 1.
  await textbox(page, '开票【含税金额】 *').fill('1');
  await button(page, '换一笔收款').click();
  await button(page, /可开票\s*¥2,000/).click();
  await expect(textbox(page, '开票【含税金额】 *')).toHaveValue('2000');
  await expect(button(page, '场地租赁')).toHaveAttribute('aria-pressed', 'true');

  await button(page, '换一笔收款').click();
  // A payment that is already invoiced cannot be chosen again, but its invoice can still be opened
  // from here.
  await expect(button(page, /已开票\s*¥/)).toBeDisabled();
  await button(page, '查看发票详情').last().click();
  await button(page, '发票原件').click();
  await expect(page.getByRole('img', { name: '发票原件' })).toBeVisible();
});

test('a payment that bought several cards, or the card before a renewal, says so', async ({
  page,
  signIn,
}) => {
  // The stand-in has no such payments, which are made in the web console only.
  await page.route('**/invoice-payments', async (route) => {
    // Lets the request through and alters its reply: every payment gets an earlier card's name and
    // a count of 2, and all else stays as the backend sent it. The route has to be set before the
    // page is opened.
    const json = await (await route.fetch()).json();
    for (const payment of json.data.payments) {
      Object.assign(payment, { originCardName: '春季卡', cardCount: 2 });
    }
    await route.fulfill({ json });
  });
  await signIn(PEOPLE.advisor);
  // The address itself opens the invoice form, so no button is pressed before a payment is chosen.
  await page.goto(`/work/sales/member-card/${INVOICED_CARD}?openInvoice=1`);
  await button(page, /可开票.*续卡前原卡「春季卡」的收款/).click();
  await expect(text(page, /^这笔收款一共买了 2 张卡/)).toBeVisible();
});
