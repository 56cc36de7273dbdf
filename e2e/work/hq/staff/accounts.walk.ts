/*
 * Manages staff accounts as HR does: opening one, changing its stores, phone number or rights, and
 * disabling it. Some changes take effect on saving, while those to a manager go to the owner for
 * approval, so the owner acts on a second page and HR's list is checked before and after. The
 * checks use the row that `rowOf` finds by name, once the list's filters have brought it up.
 */
import type { Page } from '@playwright/test';

import { NEW_MANAGER } from '../../../../backend/work/hq/staff/cast.ts';
import {
  answerAlert,
  button,
  checkbox,
  expect,
  PEOPLE,
  sheet,
  test,
  text,
  textbox,
} from '../../../testing/test.ts';
import { phoneOf } from '../../finance/steps.ts';

const STAFF = '/work/hq/staff';
const { hr, owner, newcomer, advisor, twoBusinesses } = PEOPLE;

/**
 * Takes anything with a name, so it finds a person in the staff list as well as a request in the
 * approvals by its title.
 */
const rowOf = (page: Page, { name }: { name: string }) => page.getByRole('group', { name, exact: true });

test('a coach whom HR gives an account enters the workbench, until it is disabled', async ({
  page,
  browser,
  backend,
  signIn,
}) => {
  await signIn(hr);
  await page.goto(STAFF);
  await button(page, '新增员工账号').click();
  await textbox(page, '姓名').fill(newcomer.name);
  // This number belongs to the advisor already, so the form is refused for that once the rest is
  // complete.
  await textbox(page, '登录手机号').fill(advisor.phone);
  await textbox(page, '初始密码').fill('Tennis#2031');
  await button(sheet(page, '新增员工账号'), '教练').click();
  // No store is ticked yet, and this is reported before the number is.
  await button(page, '保存配置').click();
  await answerAlert(page, '请补全信息');
  await checkbox(page, '朝阳公园店').click();
  await button(page, '保存配置').click();
  await answerAlert(page, '提交失败该手机号已是');
  await textbox(page, '登录手机号').fill(newcomer.phone);
  await button(page, '保存配置').click();
  await answerAlert(page, '账号配置已更新');
  await button(page, /^按岗位筛选/).click();
  await button(sheet(page, '按岗位筛选'), '教练').click();
  await expect(rowOf(page, newcomer)).toContainText('上级 王丽娜');

  // The new coach signs in on a page of their own, while HR's stays open for the last check.
  const coach = await phoneOf(browser, backend, newcomer);
  await coach.goto('/work/approvals');
  await expect(text(coach, '暂无审批')).toBeVisible();

  // The coach is still signed in; the reload must lead away from the workbench all the same.
  await backend.pull('staff-account-is-disabled', { phone: newcomer.phone });
  await coach.reload();
  await expect(coach).not.toHaveURL(/approvals/);
  await button(page, /^已停用/).click();
  await expect(rowOf(page, newcomer)).toContainText('已停用');
});

test("a change of a manager's stores, and a new manager, wait for the owner's approval", async ({
  page,
  browser,
  backend,
  signIn,
}) => {
  await signIn(hr);
  await page.goto(STAFF);
  await button(page, /^按岗位筛选/).click();
  await button(sheet(page, '按岗位筛选'), '店长').click();
  await button(rowOf(page, twoBusinesses), '配置账号').click();
  // This click takes away the only store, and an account without one cannot be saved.
  await checkbox(page, '望京店').click();
  await expect(text(page, /店长工作台将没有门店/)).toBeVisible();
  await expect(button(page, '保存配置')).toBeDisabled();
  await checkbox(page, '徐汇滨江店').click();
  await button(page, '保存配置').click();
  await answerAlert(page, '已提交审批');
  // Until the owner agrees, the row keeps its old region. It appears under 华东区 only after the
  // approval below.
  await expect(rowOf(page, twoBusinesses)).toContainText('华北区');

  const boss = await phoneOf(browser, backend, owner);
  await boss.goto('/work/approvals?type=staff_access');
  // The second request was not made in this test: it is already waiting when the owner opens the
  // list.
  for (const name of [`调整账号：${twoBusinesses.name}`, `开通账号：${NEW_MANAGER.name}`]) {
    await button(rowOf(boss, { name }), '通过').click();
    await button(boss, '确认通过').click();
    // The request has to be gone before the next is handled.
    await expect(rowOf(boss, { name })).toBeHidden();
  }

  await button(page, /^按片区筛选/).click();
  await button(page, '华东区').click();
  await expect(rowOf(page, twoBusinesses)).toBeVisible();
  await expect(button(page, '在职 2')).toBeVisible();
});

test('a change of the phone number is confirmed first, and a rights template can be chosen', async ({
  page,
  signIn,
}) => {
  await signIn(hr);
  await page.goto(STAFF);
  await button(rowOf(page, advisor), '配置账号').click();
  await textbox(page, '登录手机号').fill('13700001234');
  await button(page, '保存配置').click();
  // The question names the old and the new number, and nothing is changed before it is confirmed.
  // A second message then reports the change.
  await answerAlert(page, `从 ${advisor.phone} 改为 13700001234`, '确认修改');
  await answerAlert(page, '手机号已修改');
  await expect(rowOf(page, advisor)).toContainText('13700001234');

  await button(rowOf(page, advisor), '匹配权限').click();
  await button(page, '销售（仅客资跟进）').click();
  await expect(button(page, /出纳/)).toBeHidden();
  await button(page, '保存配置').click();
  await answerAlert(page, '已保存');
});
