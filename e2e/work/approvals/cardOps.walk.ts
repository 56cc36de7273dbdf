/*
 * Follows card operations through their approval: a refund that needs two people, an extension
 * that is refused, and a change of phone number. The different roles work side by side, the
 * manager on the test's own page and the others on pages from `phoneOf`. What one of them decides
 * is then looked up on another's screen or on the screen for the next step. The extra pages are
 * closed by the test that opened them.
 */
import type { Page } from '@playwright/test';

import { LEAVING, TRAVELLING } from '../../../backend/work/approvals/cast.ts';
import { MEMBER, PENDING_PHONE_CHANGE } from '../../../backend/work/members/cast.ts';
import { answerAlert, button, expect, PEOPLE, sheet, tab, test, text, textbox } from '../../testing/test.ts';
import { fact, phoneOf } from '../finance/steps.ts';

const OPERATIONS = '/work/approvals/card-ops';

/**
 * Asks for no more than a `name`, so customers and members from different casts both fit.
 */
const cardOf = (page: Page, { name }: { name: string }) => page.getByRole('group', { name });

test('a refund above the rule passes the manager, then the owner, and reaches finance', async ({
  page,
  browser,
  backend,
  signIn,
}) => {
  await signIn(PEOPLE.manager);
  await page.goto(OPERATIONS);
  const card = cardOf(page, LEAVING);
  await button(card, '主管审核通过').click();
  await expect(text(page, /仍需总负责人（超级管理员）终审/)).toBeVisible();
  await button(page, '确认通过').click();
  await expect(card).toContainText('主管已审 · 待总负责人');
  // The sheet must be gone before the card's own buttons are checked.
  await expect(sheet(page, '确定同意该操作？')).toBeHidden();
  // The manager's pass is not final, so the operation can still be refused.
  await expect(button(card, '拒绝')).toBeVisible();

  // A separate page lets the owner act while the manager stays signed in on the first one.
  const owner = await phoneOf(browser, backend, PEOPLE.owner);
  await owner.goto(`${OPERATIONS}?type=refund`);
  // The phone number is pressed because the details open from the card itself, not from a button.
  await cardOf(owner, LEAVING).getByText(LEAVING.phone).click();
  const detail = sheet(owner, '退卡记录详情');
  await expect(fact(detail, '主管审核人')).toContainText(PEOPLE.manager.name);
  await button(detail, '总负责人终审通过').click();
  await button(owner, '确认通过').click();
  await expect(sheet(owner, '确定同意该操作？')).toBeHidden();
  await tab(owner, '已通过').click();
  await expect(cardOf(owner, LEAVING)).toContainText(`审核通过 · ${PEOPLE.owner.name}`);
  await owner.goto('/work/approvals/refunds');
  // A passed operation is not yet paid: it shows up among the refunds, waiting for finance as the
  // second step.
  await expect(cardOf(owner, LEAVING)).toContainText(/¥2,160\.00.*② 待财务执行/);
  await owner.close();
});

test('an extension is refused with a reason that its advisor reads, and a new number is approved', async ({
  page,
  browser,
  backend,
  signIn,
}) => {
  const advisor = await phoneOf(browser, backend, PEOPLE.advisor);
  await advisor.goto(OPERATIONS);
  await expect(cardOf(advisor, TRAVELLING)).toContainText('待审核');
  // The advisor may see the operation but not decide on it. The card is awaited first, since an
  // empty page would have no button either.
  await expect(button(advisor, '同意')).toHaveCount(0);

  await signIn(PEOPLE.manager);
  await page.goto('/work/sales/member-ops');
  await button(page, '查看会员操作记录').click();
  await button(cardOf(page, TRAVELLING), '拒绝').click();
  // Tried without a reason first; the sheet stays open after the message, so the reason can be
  // added there.
  await button(page, '确认拒绝').click();
  await answerAlert(page, '请填写审核意见');
  await textbox(page, '审核意见').fill('请补出差证明');
  await button(page, '确认拒绝').click();
  await expect(cardOf(page, TRAVELLING)).toContainText('已拒绝');

  // The advisor's page was opened before the refusal, which is now found under another tab.
  await tab(advisor, '已拒绝').click();
  await expect(cardOf(advisor, TRAVELLING)).toContainText('审核备注：请补出差证明');
  await cardOf(advisor, TRAVELLING).getByText(TRAVELLING.phone).click();
  await button(advisor, '查看会员卡').click();
  await expect(advisor).toHaveURL(/\/work\/sales\/member-card\/\d+/);
  await advisor.close();

  await button(page, '修改手机号码').click();
  await button(cardOf(page, MEMBER.colleagues), '同意').click();
  await button(page, '确认通过').click();
  await expect(cardOf(page, MEMBER.colleagues)).toContainText('已通过');
  await page.goto(`/work/store/member/${MEMBER.colleagues.id}`);
  // The approved number must have reached the member's record. As a pattern it is also found
  // within a longer text.
  await expect(text(page, new RegExp(PENDING_PHONE_CHANGE.newPhone)).first()).toBeVisible();
});
