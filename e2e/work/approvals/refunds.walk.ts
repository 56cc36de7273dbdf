/*
 * Follows refunds through the store and finance until the money goes back, with two people
 * sometimes deciding on the same one. Opened sheets are left waiting on one page while another
 * page settles the refund, to check that the late confirmation is refused. Counts are taken
 * relative to the total first shown, so they do not depend on how many refunds the backend starts
 * with.
 */
import type { Page } from '@playwright/test';

import type { Person } from '../../../backend/core/cast.ts';
import { CUSTOMER } from '../../../backend/work/finance/cast.ts';
import { moveBefore, paidCourt } from '../../orders/courtOrder.ts';
import { answerAlert, button, expect, PEOPLE, sheet, tab, test, text } from '../../testing/test.ts';
import { numberIn, phoneOf } from '../finance/steps.ts';

const APPROVALS = '/work/approvals/refunds';
const member = PEOPLE.newcomer;

/**
 * The label must start with the person's name and contain the title further on, which tells apart
 * several refunds of one person.
 */
const cardOf = (page: Page, { name }: Person, title: string) =>
  page.getByRole('group', { name: new RegExp(`^${name} .*${title}`) });

test("a member's late refund passes the store and finance, and reaches them", async ({
  page,
  browser,
  backend,
  signIn,
}) => {
  const order = await paidCourt(backend, member, { daysAhead: 2 });
  // Done before the refund is asked for, whose answer then says that the money returns after
  // approval.
  await moveBefore(backend, order, 5);
  const phone = await phoneOf(browser, backend, member);
  await phone.goto('/orders');
  await button(phone, '申请退款').click();
  await answerAlert(phone, '钱会直接原路退回', '申请退款');
  await answerAlert(phone, '审核通过后原路退回');

  await signIn(PEOPLE.finance);
  await page.goto(APPROVALS);
  const card = cardOf(page, member, '场地');
  await expect(card).toContainText('等门店（店长 / 超级管理员）审核通过后');
  // Finance has nothing to press until the store has passed the refund. The text above is awaited
  // first, so the card is known to be there.
  await expect(card.getByRole('button')).toHaveCount(0);

  const store = await phoneOf(browser, backend, PEOPLE.manager);
  await store.goto(APPROVALS);
  await button(cardOf(store, member, '场地'), '门店通过').click();
  await button(store, '确认通过').click();
  await expect(cardOf(store, member, '场地')).toContainText('② 待财务执行');
  // Opens the payout sheet but leaves it unconfirmed, so that finance can be quicker.
  await button(cardOf(store, member, '场地'), '通过并退款').click();

  // This page was loaded before the store's decision and needs a reload to offer the payout.
  await page.reload();
  await button(card, '通过并退款').click();
  await button(page, '确认通过').click();
  await expect(sheet(page, '通过退款')).toBeHidden();
  await tab(page, '处理中').click();
  await expect(card).toContainText(`审核 ${PEOPLE.finance.name}`);

  // The sheet still shows the old state. Confirming it must report that the refund is already
  // handled, not pay a second time.
  await button(store, '确认通过').click();
  await answerAlert(store, '通过失败该退款已处理');
  await store.close();

  await moveBefore(backend, order, 4);
  await phone.reload();
  await tab(phone, '已退款').click();
  // Given an array, the check also requires that there is exactly one list item.
  await expect(phone.getByRole('listitem')).toContainText([order.no]);
  await phone.close();
});

test('no money goes out before it is known how a refund is to be paid', async ({ page, backend, signIn }) => {
  await signIn(PEOPLE.finance);
  await page.goto(APPROVALS);
  const approval = sheet(page, '通过退款');
  const noPayout = cardOf(page, CUSTOMER.rainedOut, '畅打次卡');
  // The wheel needs the mouse over the list. The count is awaited because more cards may load
  // after the scroll.
  const scrollThrough = async (count: number) => {
    await page.getByRole('group').first().hover();
    await page.mouse.wheel(0, 5000);
    await expect(page.getByRole('group')).toHaveCount(count);
  };
  // Later totals are reckoned from this one: if 12 wait at first, 11 remain after the approval and
  // 10 after the refusal.
  const waiting = await numberIn(text(page, /^共 \d+ 笔$/));
  await scrollThrough(waiting);

  // Fails until told to recover, so that the sheet can be examined while the way of paying is
  // unknown.
  await backend.pull('route-fails', { path: '/api/finance/refunds/', message: '服务繁忙' });
  await button(noPayout, '通过并退款').click();
  await expect(approval.getByRole('alert')).toHaveText('服务繁忙');
  // Confirming has to stay impossible until the payout details have loaded.
  await expect(button(approval, '确认通过')).toBeDisabled();
  await backend.pull('routes-recover');
  await button(approval, '重新加载').click();
  await expect(approval).toContainText('不给会员打款');
  await button(approval, '确认通过').click();
  await expect(text(page, `共 ${waiting - 1} 笔`)).toBeVisible();
  await scrollThrough(waiting - 1);

  const toBank = cardOf(page, CUSTOMER.injured, '课时卡');
  await button(toBank, '通过并退款').click();
  await button(approval, '确认通过').click();
  // A bank payout needs its proof first; the unchanged count below shows that nothing was
  // approved.
  await answerAlert(page, '需上传打款凭证');
  await button(approval, '关闭弹窗').click();
  await scrollThrough(waiting - 1);
  await button(toBank, '拒绝').click();
  await button(page, '确认拒绝').click();
  // A refusal without a reason is turned down as well, and the sheet stays open for it.
  await answerAlert(page, '请填写审核意见');
  await page.getByLabel('审核意见').fill('收款账户有误');
  await button(page, '确认拒绝').click();
  await expect(text(page, `共 ${waiting - 2} 笔`)).toBeVisible();
});

test("a colleague's refusal is overruled only by a retry", async ({ page, browser, backend, signIn }) => {
  const store = await phoneOf(browser, backend, PEOPLE.manager);
  await store.goto(APPROVALS);
  // Opened before the refusal and confirmed after it, so the store acts on an outdated sheet.
  await button(cardOf(store, CUSTOMER.movingAway, '卡'), '通过并退款').click();

  await signIn(PEOPLE.finance);
  await page.goto(APPROVALS);
  const card = cardOf(page, CUSTOMER.movingAway, '卡');
  await button(card, '拒绝').click();
  await page.getByLabel('审核意见').fill('缺少调动证明');
  await button(page, '确认拒绝').click();
  await expect(sheet(page, '拒绝退款')).toBeHidden();

  await button(store, '确认通过').click();
  // An ordinary confirmation must not undo the colleague's refusal.
  await answerAlert(store, '该退款已被拒绝');
  await store.close();

  await tab(page, '拒绝/失败').click();
  // The retry is the deliberate way to overrule it, and it goes through the same confirmation
  // sheet.
  await button(card, '重试退款').click();
  await button(page, '确认通过').click();
  await expect(sheet(page, '通过退款')).toBeHidden();
  // Once retried, the refund no longer belongs under the refused and failed ones.
  await expect(card).toBeHidden();
});
