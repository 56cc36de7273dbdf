/*
 * Follows a store's cost summary from HR through the region to finance, and opens a payment
 * request from a lease plan. In the first test each person works on a page of their own, and every
 * step depends on the one before it having been saved. The second test slows down the access check
 * to see what the page shows meanwhile.
 */
import type { Page } from '@playwright/test';

import { button, expect, PEOPLE, sheet, test, text, textbox } from '../../testing/test.ts';
import { phoneOf } from '../finance/steps.ts';
import { pick } from './steps.ts';

/**
 * Expects the current month to be empty, and waits for that before stepping back, so the click
 * lands on a list that has loaded.
 */
async function opensLastMonth(page: Page) {
  await page.goto('/work/finance/cost-handoffs');
  await expect(text(page, '暂无记录')).toBeVisible();
  await button(page, '上个月').click();
}

test("a store's labour cost goes from HR by the region to finance", async ({
  page,
  browser,
  backend,
  signIn,
}) => {
  // Triples the time limit, as three people sign in one after another.
  test.slow();
  await signIn(PEOPLE.hr);
  await opensLastMonth(page);
  await button(page, '提交门店成本').click();
  await pick(page, '门店', /徐汇/);
  // The picker accepts this person, and only submitting is refused. The sheet stays open with its
  // other fields filled, so just the confirmer is picked again below.
  await pick(page, '区域确认人（店长或管理员）', PEOPLE.operations.name);
  await pick(page, '财务接收人（财务或管理员）', PEOPLE.finance.name);
  await textbox(page, '提交依据').fill('按已结算的工资汇总');
  await button(page, '提交当前版本').click();
  await expect(sheet(page, '提交成本汇总')).toContainText('区域确认人须是该门店的店长或管理员');
  await pick(page, '区域确认人（店长或管理员）', PEOPLE.owner.name);
  await button(page, '提交当前版本').click();
  await expect(text(page, '待区域确认')).toHaveCount(2);

  // Region first, then finance, as each one's button depends on the previous status. The number is
  // how often the new status then appears on the screen.
  for (const [person, title, status, count] of [
    [PEOPLE.owner, '区域确认', '待财务接收', 2],
    [PEOPLE.finance, '财务接收', '已接收', 1],
  ] as const) {
    const phone = await phoneOf(browser, backend, person);
    await opensLastMonth(phone);
    // Stays disabled until an opinion is written.
    await expect(button(phone, title).first()).toBeDisabled();
    await textbox(phone, '处理意见').first().fill('核对无误');
    await button(phone, title).first().click();
    await expect(text(phone, status)).toHaveCount(count);
    // This button appears where the other one was just pressed.
    await expect(phone.getByRole('button', { name: '撤回当前交接', disabled: false })).toHaveCount(0);
  }
});

test("a lease's plan leads to its payment request", async ({ page, backend, signIn }) => {
  await signIn(PEOPLE.manager);
  // Holds back the answer about access for two seconds, so the page is first seen without knowing
  // what the account may do.
  await backend.pull('route-is-late', { path: '/api/rbac/my-access', ms: 2000, times: 1 });
  await page.goto('/work/finance/leases');
  await expect(text(page, '租赁计划')).toBeVisible();
  // Counted once, without retrying: a retrying check would wait until a wrongly shown message had
  // gone, and pass.
  expect(await text(page, '当前账号暂无此项权限').count()).toBe(0);
  await button(page, '查看月度成本与付款计划').click();
  await button(page, '查看付款申请').click();
  await expect(page.getByRole('dialog', { name: /场地租赁.*租金$/ })).toContainText('场地租金');
  await expect(sheet(page, '朝阳公园店场地租赁')).toBeHidden();
  await expect(button(page, '通过当前节点')).toBeVisible();
});
