// One customer and one card, from the lead to the invoice. Each step's own faults are tried in its subject.
import type { Page } from '@playwright/test';

import { today } from '../../../backend/core/clock.ts';
import { avatarPicture, pictureFile } from '../../../backend/core/pictures.ts';
import { KNOWN_COMPANY } from '../../../backend/platform/invoice/cast.ts';
import { LEAD } from '../../../backend/work/leads/cast.ts';
import { pickFiles } from '../../testing/media.ts';
import { answerAlert, button, expect, PEOPLE, sheet, test, text, textbox } from '../../testing/test.ts';
import { block, openGrid, startBooking } from '../courts/steps.ts';
import { fact, phoneOf } from '../finance/steps.ts';
import { startIssuing, tick } from '../invoices/steps.ts';
import { signAtDesk } from './sale/steps.ts';

/**
 * Shared by `approve` and the whole test, so the approvals, finance's list and the phone all look
 * for the same person.
 */
const customer = LEAD.overdue;

async function approve(office: Page, list: string, verdict: string) {
  await office.goto(`/work/approvals/${list}`);
  // The space after the name keeps a longer name with the same beginning from matching. `verdict`
  // is the label of the button in that row, which differs between the lists.
  await button(office.getByRole('group', { name: new RegExp(`^${customer.name} `) }), verdict).click();
  await button(office, '确认通过').click();
  // Waits until the dialog has gone, so that a caller which looks at the card next does not
  // overtake the decision.
  await expect(office.getByRole('dialog')).toBeHidden();
}

test('a lead buys a card, plays and is refunded on it, has it extended and gets its invoice', async ({
  page: advisor,
  browser,
  backend,
  signIn,
}) => {
  // Triples the time limit, as five steps with four signed-in people run in one test.
  test.slow();
  await signIn(PEOPLE.advisor);
  // The office staff keep their pages for the whole walk, so a step can hand the work from one
  // person to the next without signing in again.
  const manager = await phoneOf(browser, backend, PEOPLE.manager);
  const finance = await phoneOf(browser, backend, PEOPLE.finance);

  await advisor.goto(`/work/sales/customer/${customer.id}?phone=${customer.phone}&scope=mine`);
  await button(advisor, '办卡').click();
  await expect(button(advisor, `更换会员，当前${customer.name}`)).toBeVisible();
  const phone = await phoneOf(browser, backend, { phone: customer.phone });
  // Loads the card list anew at each call, so the words come from the backend's present state and
  // not from what the phone showed a step earlier.
  async function expectOwnCard(words: string | RegExp) {
    await phone.goto('/cards');
    await expect(button(phone, /订场储值卡/)).toContainText(words);
  }

  await test.step('the card is sold with its contract, and paid by transfer', async () => {
    await button(advisor, '场地卡').click();
    await button(advisor, '立即开卡').click();
    await button(advisor, '下一步').click();
    await button(advisor, '确定充值').click();
    // Transfer is chosen before the contract is signed, and the signature comes before the money
    // is registered.
    await button(advisor, '对公转账').click();
    await signAtDesk(advisor, '2,000');
    await pickFiles(button(advisor, '上传到账截图'), pictureFile(avatarPicture(1)));
    await expect(text(advisor, 'AI 核对通过')).toBeVisible();
    await button(advisor, '登记已收到的线下款项').click();
    await answerAlert(advisor, '已登记收款，待财务核验', '查看会员卡');
    // The sale is registered, but the card still waits for finance. The balance is looked for
    // after the next step.
    await expectOwnCard('待财务核验');
  });

  await test.step('finance finds the money', async () => {
    await finance.goto('/work/hq/payments?reviewStatus=1');
    await button(finance, /，查看详情$/)
      .filter({ hasText: customer.name })
      .click();
    await button(finance, '确认收款').click();
    await button(finance, '确认实际到账').click();
    await expect(fact(finance, '审核状态')).toContainText('已审核');
    // The customer paid 2,000 and the card holds 2,100. The pattern accepts the number with or
    // without its comma.
    await expectOwnCard(/2,?100/);
  });

  await test.step('a court is taken off the card, changed, and refunded', async () => {
    // The amounts trace one booking: 2,100 less 180 leaves 1,920, and the full refund of 180
    // brings back 2,100. A wrong price, a second charge on the move or a partial refund would
    // break one of these sums.
    await openGrid(manager, 2);
    await startBooking(manager, customer, '1号场 19:00');
    await button(manager, '确定').click();
    await button(manager, '会员卡').click();
    await button(manager, '立即支付').click();
    await answerAlert(manager, '订场储值卡', '确认扣卡');
    await answerAlert(manager, '支付成功', '好');
    await expectOwnCard(/1,?920/);

    await block(manager, '1号场 19:00').click();
    const detail = sheet(manager, '场地预定详情');
    await button(detail, '更换场地 / 时段').click();
    // The booking moves from court 1 at 19:00 to court 2 at 20:00. The refund is then asked for on
    // the moved booking, still at ¥180.00.
    await button(sheet(manager, '更换场地时段'), /^2号场 20:00–/).click();
    await textbox(manager, '换场备注').fill('客户晚到');
    await button(manager, '确认换场（1/1）').click();
    await expect(detail).toContainText('备注：客户晚到');
    await button(detail, '申请退款取消').click();
    await button(detail, '下雨 / 天气原因停场').click();
    await button(detail, '申请退款 ¥180.00 并取消订场').click();
    await answerAlert(manager, '退款申请已提交');
    // The order matters: the store passes the refund first, then finance passes it and pays it
    // out. The card is checked after both.
    await approve(manager, 'refunds', '门店通过');
    await approve(finance, 'refunds', '通过并退款');
    await expectOwnCard(/2,?100/);
  });

  await test.step('the card is extended after its review', async () => {
    // This page has stood on the card since the sale, when the money was still unconfirmed.
    // Without the reload it would offer actions for that old state.
    await advisor.reload();
    await button(advisor, '卡异动申请').click();
    await button(advisor, '+30 天').click();
    await textbox(advisor, '备注').fill('雨季停场补偿');
    await button(advisor, '确定').click();
    await answerAlert(advisor, '已提交，等待审核');
    await approve(manager, 'card-ops', '同意');
    // The later date may show on the phone only after the manager's approval; sending the request
    // alone just puts it in the list.
    await expectOwnCard(today(394));
  });

  await test.step('its invoice is asked for and issued', async () => {
    await button(advisor, '开发票').click();
    await textbox(advisor, '收票单位全称或个人全名 *').fill(KNOWN_COMPANY.title);
    await textbox(advisor, '收票单位：统一社会信用代码 *').fill(KNOWN_COMPANY.taxNo);
    await textbox(advisor, '收件邮箱（接收电子发票） *').fill('finance@example.com');
    await button(advisor, '提交开票申请').click();
    // The invoice is for the 2,000 the customer paid, not for the 2,100 the card holds.
    await answerAlert(advisor, '开票金额 ¥2,000.00');

    // `startIssuing` finds the request by title and amount together and hands back the button that
    // issues it. That button is pressed after the manual check has been ticked.
    const issue = await startIssuing(finance, `${KNOWN_COMPANY.title} ¥2,000.00`);
    await tick(finance, '已人工核对');
    await issue.click();
    await expect(sheet(finance, '发票详情')).toContainText('开具发票（已完成）');
    await advisor.reload();
    await expect(fact(advisor, '开票情况')).toContainText('已开票 1 笔');
    // The customer's side closes the walk: the phone must have been told, under the same company
    // title the advisor typed in.
    await phone.goto('/notifications?category=system');
    await expect(text(phone, `抬头为「${KNOWN_COMPANY.title}」的发票已开具。`)).toBeVisible();
  });
});
