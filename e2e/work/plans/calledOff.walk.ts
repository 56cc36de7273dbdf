/*
 * Carries one cash payment through its refund while the lesson it paid for is being called off.
 * The academic enrolls and cancels, the manager approves, finance confirms the cash and pays it
 * back, and the student reads the result on a phone. Each person has a page of their own on the
 * same backend, so the order of the steps is the order of the hand-overs.
 */
import { MINUTE, momentOf, now, today } from '../../../backend/core/clock.ts';
import { MEMBER } from '../../../backend/work/members/cast.ts';
import { PLAN } from '../../../backend/work/plans/cast.ts';
import { answerAlert, button, expect, PEOPLE, test, text, textbox } from '../../testing/test.ts';
import { fact, phoneOf } from '../finance/steps.ts';
import { chooseFromMenu, pickMember, seatOf } from './steps.ts';

const student = MEMBER.cardless;

test('a lesson is called off although its student paid in cash, which finance hands back', async ({
  page,
  browser,
  backend,
  signIn,
}) => {
  // Jumps by the distance from now to the day after tomorrow, so the test lands on the same moment
  // at whatever hour it runs.
  await backend.pull('clock-moves', { minutes: (momentOf(today(2)) - now()) / MINUTE });
  await signIn(PEOPLE.academic);
  await page.goto(`/work/store/schedule/${PLAN.empty}`);
  await pickMember(page, student);
  await button(page, '提交，去收款').click();
  await button(page, '现金').click();
  await button(page, '立即支付').click();
  await answerAlert(page, '支付成功', '好');
  const seat = seatOf(page, student.name);
  await button(seat, '取消报名').click();
  await answerAlert(page, '确定取消', '取消报名');
  // A cash payment does not go back by itself: cancelling turns into a request for a refund, and
  // the seat stays until that is done.
  await answerAlert(page, '需先退款', '申请退款');
  await answerAlert(page, '退款申请已提交');
  await expect(seat).toContainText('退款中');

  const manager = await phoneOf(browser, backend, PEOPLE.manager);
  await manager.goto('/work/approvals/refunds');
  // The same entry is looked up on the manager's page and on finance's, so the page is passed in.
  const refund = (on: typeof page) => on.getByRole('group', { name: new RegExp(`^${student.name} `) });
  await button(refund(manager), '门店通过').click();
  await button(manager, '确认通过').click();
  await expect(refund(manager)).toContainText('② 待财务执行');
  await manager.close();

  // The refund is approved but not yet paid out here, and the lesson can be called off all the
  // same.
  await chooseFromMenu(page, '取消课程');
  await textbox(page, '备注').fill('教练生病');
  await button(page, '确定取消').click();
  await expect(text(page, '确定取消该计划？')).toBeHidden();

  const finance = await phoneOf(browser, backend, PEOPLE.finance);
  // Finance first confirms that the cash was received, then hands it back.
  await finance.goto('/work/hq/payments?reviewStatus=1');
  await finance
    .getByRole('button', { name: /，查看详情$/ })
    .filter({ hasText: student.name })
    .click();
  await button(finance, '确认收款').click();
  await button(finance, '确认实际到账').click();
  await expect(fact(finance, '审核状态')).toContainText('已审核');
  await finance.goto('/work/approvals/refunds');
  await button(refund(finance), '通过并退款').click();
  // The refund starts out as one by the original way; switching to an offline one has to suggest
  // cash, as the student paid.
  await expect(button(finance, '原路退回')).toHaveAttribute('aria-pressed', 'true');
  await button(finance, '已线下退款').click();
  await expect(button(finance, '现金')).toHaveAttribute('aria-pressed', 'true');
  await button(finance, '确认通过').click();
  await expect(refund(finance)).toBeHidden();
  await finance.goto('/work/hq/daily');
  await expect(text(finance, '线下退款 · 现金')).toBeVisible();
  await finance.close();

  const phone = await phoneOf(browser, backend, { phone: student.phone });
  await phone.goto('/notifications?category=system');
  await expect(text(phone, /已取消：教练生病/)).toBeVisible();
  // The whole price of 180.00 is returned, and the cancellation gives the reason entered by the
  // academic.
  await expect(text(phone, /180\.00 元已退回/)).toBeVisible();
  await phone.close();
});
