/*
 * Follows one customer through a change of number, a purchase and the departure of her advisor.
 * Manager and advisor work at the same time, each in a page of their own, and what one changes the
 * other must find. At the end, the member pages show who looks after each customer.
 */
import type { Page } from '@playwright/test';

import { LEAD } from '../../../backend/work/leads/cast.ts';
import { MEMBER } from '../../../backend/work/members/cast.ts';
import {
  answerAlert,
  button,
  expect,
  PEOPLE,
  radio,
  sheet,
  tab,
  test,
  text,
  textbox,
} from '../../testing/test.ts';
import { orderOnDesk, signAtDesk } from '../checkout/sale/steps.ts';
import { phoneOf } from '../finance/steps.ts';
import { pick, row } from './steps.ts';

const { keen, lapsed } = MEMBER;

/**
 * Loads the member's page anew, so the name comes from the backend and not from a screen left
 * open. It is shown only after 内部信息 is opened.
 */
async function expectAdvisor(page: Page, memberId: number, name: string) {
  await page.goto(`/work/store/member/${memberId}`);
  await button(page, '内部信息').click();
  await expect(text(page, name)).toBeVisible();
}

test('a customer with a new number buys from her advisor, and goes to the next one when he leaves', async ({
  page,
  browser,
  backend,
  signIn,
}) => {
  const newPhone = '13700001234';
  await signIn(PEOPLE.manager);
  // The advisor gets a separate page here, while the manager stays signed in on the first one.
  const advisor = await phoneOf(browser, backend, PEOPLE.advisor);
  await advisor.goto('/work/sales/customer-new');
  await textbox(advisor, '手机号码').fill(keen.phone);
  // A member's number brings a notice but does not block the form: the lead is still added below.
  await expect(text(advisor, /^该手机号已是会员/)).toBeVisible();
  await textbox(advisor, '姓名').fill(keen.name);
  await button(advisor, '场租').click();
  await button(advisor, '高').click();
  await pick(advisor, '来源渠道', '自然到店');
  await textbox(advisor, '咨询内容').fill('想再办一张');
  await button(advisor, '添加').click();
  await answerAlert(advisor, '操作成功');

  await page.goto(`/work/store/member/${keen.id}`);
  await button(page, '修改手机号码').click();
  await textbox(page, '新手机号码').fill(newPhone);
  await textbox(page, '备注').fill('换号');
  await button(page, '保存').click();
  await answerAlert(page, '手机号码已修改');

  // The lead was entered with the old number, which the manager has changed since. Selling from
  // this lead must still reach the same member, which the call button with the new number shows.
  await advisor.goto('/work/sales/customers');
  await row(advisor, keen.name).click();
  await button(advisor, '办卡').click();
  await radio(advisor, /12 课时/).click();
  await button(advisor, '下一步').click();
  await button(advisor, '确定充值').click();
  await signAtDesk(advisor, '2,160');
  await button(advisor, '生成收款二维码').click();
  await expect(text(advisor, /^请客户用微信扫一扫/)).toBeVisible();
  await backend.pull('customer-pays', { orderId: await orderOnDesk(advisor) });
  await answerAlert(advisor, '客户已完成支付', '留在本页');
  await button(advisor, '返回').filter({ visible: true }).click();
  await button(advisor, '查看会员').click();
  await expect(button(advisor, `拨打 ${newPhone}`)).toBeVisible();
  await expect(tab(advisor, '会员卡 3')).toBeVisible();

  // Meanwhile the manager gives another of his customers to a colleague.
  await page.goto(`/work/sales/customer/${LEAD.converted.id}`);
  await button(page, '查看会员').click();
  // This customer is moved before the rest are handed over, so that the end can tell the two
  // apart.
  await button(page, '分配').click();
  await text(sheet(page, '客资分配 · 选择跟进人'), '刘思远').click();
  await answerAlert(page, '分配成功');

  // The account is disabled before the page for handing over opens, because the picker is expected
  // to list him with （已停用） after his name.
  await backend.pull('staff-account-is-disabled', { phone: PEOPLE.advisor.phone });
  await page.goto('/work/sales/customer-distribute');
  await pick(page, '原跟进人', '郑凯（已停用）');
  await pick(page, '跟进人', '王丽娜');
  await button(page, '确定').click();
  // The first alert asks, the second reports. Nothing is reported as moved until the question is
  // answered.
  await answerAlert(page, /^确认分配把 郑凯（已停用） 名下/);
  await answerAlert(page, /条客资已分配给 王丽娜/);

  await expectAdvisor(page, keen.id, '王丽娜');
  await expectAdvisor(page, lapsed.id, '王丽娜');
  // This customer had already gone to 刘思远, so handing over the rest must not sweep it along to
  // 王丽娜.
  await page.goto(`/work/sales/customer/${LEAD.converted.id}`);
  await button(page, '查看会员').click();
  await button(page, '内部信息').click();
  await expect(text(page, '刘思远')).toBeVisible();
});
