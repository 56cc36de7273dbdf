/*
 * Walks staff through the files of members: finding one by name, following up, editing, changing a
 * phone number, merging two accounts and deleting. Two helpers carry the repeated steps, the
 * keyword search and the phone form, while each test signs in with the role it needs and reads the
 * outcome from alerts, tabs and buttons. Names, phones and ids come from the backend's cast, so
 * what the checks expect follows the data that is served.
 */
import type { Page } from '@playwright/test';

import { MEMBER } from '../../../backend/work/members/cast.ts';
import { answerAlert, button, expect, PEOPLE, sheet, tab, test, text, textbox } from '../../testing/test.ts';

const { keen, double, lapsed, cardless, colleagues } = MEMBER;

async function search(page: Page, keyword: string) {
  await textbox(page, '请输入姓名或手机号码查询会员').fill(keyword);
  await button(page, '搜索').click();
}

/**
 * Submits the phone form but leaves the answer to the caller: a free number ends in a pending
 * review, a taken one in an offer to merge.
 */
async function askForPhone(page: Page, phone: string) {
  await expect(text(page, '原手机号码')).toBeVisible();
  await textbox(page, '新手机号码').fill(phone);
  await textbox(page, '备注').fill('换号');
  await button(page, '保存').click();
}

test('an advisor finds their member, reads the file, follows up and edits it', async ({ page, signIn }) => {
  await signIn(PEOPLE.advisor);
  await page.goto('/work');
  await button(page, '我的会员').first().click();
  await search(page, '顾');
  await expect(text(page, '139****2208')).toBeVisible();
  // The surname search has to drop this member, or the list would not have been narrowed before a
  // row is opened.
  await expect(text(page, double.name)).toBeHidden();
  await text(page, keen.name).click();

  await expect(text(page, '订场储值卡')).toBeVisible();
  // An advisor gets no delete button on a member's file; the manager's test below presses it.
  await expect(button(page, '删除客户')).toBeHidden();
  await tab(page, '使用记录 5').click();
  await button(page, '约球记录').click();
  await expect(text(page, '还没有约球记录')).toBeVisible();

  await button(page, '跟进').click();
  await textbox(page, '跟进内容').fill('约了周六试课');
  await button(sheet(page, '跟进'), '保存').click();
  await button(page, '最近跟进').click();
  await expect(text(page, '约了周六试课')).toBeVisible();

  // Saving an untouched form is answered with "nothing changed"; the group picked next is what
  // makes the second save count.
  await button(page, '修改会员信息').click();
  await button(page, '保存').click();
  await answerAlert(page, '没有改动，无需保存');
  await button(page, /^会员分组/).click();
  await text(sheet(page, '选择会员分组'), '订场会员').click();
  await button(page, '保存').click();
  await answerAlert(page, '修改成功');
  await button(page, '内部信息').click();
  await expect(text(page, '订场会员')).toBeVisible();

  await button(page, '修改手机号码').click();
  await askForPhone(page, '13700001234');
  await answerAlert(page, /已提交，等待审核/);
  // The new number waits for approval, so the call button must still carry the old one.
  await expect(button(page, `拨打 ${keen.phone}`)).toBeVisible();

  // A colleague's member, opened by address, shows a notice and no card tab at all.
  await page.goto(`/work/sales/member/${colleagues.id}`);
  await expect(text(page, '该会员不在您的归属范围')).toBeVisible();
  await expect(page.getByRole('tab', { name: /^会员卡/ })).toHaveCount(0);
});

test('a manager filters out a lapsed member, gives him up, and deletes only who has no card', async ({
  page,
  signIn,
}) => {
  await signIn(PEOPLE.manager);
  await page.goto('/work/store/members');
  await textbox(page, '请输入姓名或手机号码查询会员').fill('孟');
  await button(page, '筛选').click();
  await button(sheet(page, '筛选'), '过期会员').click();
  await button(sheet(page, '筛选'), '确定').click();
  await expect(text(page, '筛选 1')).toBeVisible();
  await text(page, lapsed.name).click();
  await button(page, '转为不续会员').click();
  await text(sheet(page, '请选择业务类型'), '培训').click();
  await answerAlert(page, '操作成功');
  // The list is still filtered to lapsed members, so giving him up leaves it empty.
  await expect(text(page, '暂无客户')).toBeVisible();

  // Runs the same steps and the same warning for two members: the one with a valid card is
  // refused, the one without is deleted.
  for (const [{ id }, outcome] of [
    [keen, /有效会员卡，不能删除/],
    [cardless, '已删除'],
  ] as const) {
    await page.goto(`/work/store/member/${id}`);
    await button(page, '删除客户').click();
    await answerAlert(page, /删除后不能恢复/, '删除');
    await answerAlert(page, outcome);
  }
});

test('a taken number leads to a merge, which is told as made though its replies are lost', async ({
  page,
  signIn,
}) => {
  await signIn(PEOPLE.manager);
  await page.goto(`/work/store/member/${keen.id}`);
  await expect(tab(page, '会员卡 2')).toBeVisible();
  await button(page, '修改手机号码').click();
  await askForPhone(page, double.phone);
  await answerAlert(page, '是否进入账号合并模式？');
  await expect(text(page, /^保留当前会员/)).toBeVisible();
  // Nothing is picked before saving, so the merge takes the choice that already stands, which
  // keeps the member whose file is open.
  await button(page, '保存').click();
  await answerAlert(page, /合并后不能撤销/, '确定合并');
  await answerAlert(page, '账号已合并。手机号码已修改。');

  await expect(button(page, `拨打 ${double.phone}`)).toBeVisible();
  // The merge takes the file from two cards to three here, and to four once all authorised stores
  // are counted.
  await expect(tab(page, '会员卡 3')).toBeVisible();
  await button(page, '全部授权门店').click();
  await expect(tab(page, '会员卡 4')).toBeVisible();
});

test('a member who is merged into another leaves no file to act on', async ({ page, signIn }) => {
  await signIn(PEOPLE.manager);
  await page.goto(`/work/store/member/${keen.id}`);
  await button(page, '修改手机号码').click();
  await askForPhone(page, double.phone);
  await answerAlert(page, '是否进入账号合并模式？');
  // Turns the merge round: the open file is the one given up, so afterwards it must read as
  // missing and offer no follow-up.
  await text(page, '当前手机号 → 新手机号码').click();
  await button(page, '保存').click();
  await answerAlert(page, /当前会员档案作废/, '确定合并');
  await answerAlert(page, /已并入新号码的会员/);
  await expect(text(page, '会员不存在')).toBeVisible();
  await expect(button(page, '跟进')).toBeHidden();

  await page.goto(`/work/store/member/${double.id}`);
  await expect(tab(page, '会员卡 3')).toBeVisible();
});

test('from the menu, a new member is made in the picker and edited', async ({ page, signIn }) => {
  await signIn(PEOPLE.manager);
  await page.goto('/work/sales/member-ops');
  await button(page, '修改会员信息').click();
  await textbox(page, '手机号或姓名').fill('13700005678');
  await textbox(page, '姓名（选填）').fill('闻小舟');
  await button(page, '新建会员 13700005678').click();

  await expect(textbox(page, '会员姓名')).toHaveValue('闻小舟');
  await tab(page, '详细信息').click();
  // 151 lies one above the upper bound of 150. The save is pressed on another tab, so the refusal
  // has to bring the age field back before it can be filled again.
  await textbox(page, '年龄').fill('151');
  await tab(page, '其他信息').click();
  await button(page, '保存').click();
  await answerAlert(page, '年龄请填 0–150 的整数');
  await textbox(page, '年龄').fill('15');
  await button(page, '保存').click();
  await answerAlert(page, '修改成功');
  // A successful save becomes the new starting point, so pressing again at once finds no change.
  await button(page, '保存').click();
  await answerAlert(page, '没有改动，无需保存');
});
