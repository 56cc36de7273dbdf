/*
 * Follows a channel through the operations screens: a daily report is filed, corrected and looked
 * up among the sales figures, and a monthly target is set and changed. Both tests first save an
 * incomplete form to see the refusal, then complete it and reopen the saved entry to edit it and
 * read its history.
 */
import { today } from '../../../backend/core/clock.ts';
import { button, expect, PEOPLE, sheet, tab, test, text, textbox } from '../../testing/test.ts';

test("a channel's daily report is filed, corrected, and set beside the real sales", async ({
  page,
  signIn,
}) => {
  // A locator is looked up anew at each use, so this one serves the first save as well as the
  // later correction.
  const save = button(page, '保存（1 个平台）');
  await signIn(PEOPLE.operations);
  await page.goto('/work');
  await button(page, '工作内容').first().click();
  await button(page, '登记每日工作').click();
  await textbox(page, '工作明细进度（必填）').fill('在小区门口发传单');
  await save.click();
  await expect(page.getByRole('alert')).toHaveText('第 1 个平台：请选择渠道');

  await button(sheet(page, `每日工作 · ${today()}`), '地推活动').click();
  await textbox(page, '平台账号／汇总名称').fill('小区摊位');
  await textbox(page, '成单金额（元）').fill('1200.5');
  await save.click();
  await expect(text(page, '共 2 份 · 第 1 页 · 点开查看或修改')).toBeVisible();

  await text(page, '地推活动 · 小区摊位').click();
  await textbox(page, '成单金额（元）').fill('1300');
  await save.click();
  await text(page, '成单金额 ¥1,300.00').click();
  await button(page, '变更记录').click();
  // The correction to 1300 must leave the first amount readable in the history: 1200.5 was typed
  // and is shown as ¥1,200.50. It also has to be scrolled into view by the press before.
  await expect(text(page, '成单金额 ¥1,200.50')).toBeInViewport();

  await page.goto('/work');
  await tab(page, '我的').click();
  await expect(page.getByText(/填报 ¥1,300\.00$/)).toBeVisible();
  await tab(page, '本月').click();
  for (const label of ['新增客资', '预约体验', '体验成单']) {
    const tile = button(page, new RegExp(`^${label} \\d+，点开看明细`));
    // Takes the count from the tile before opening it, so the sheet is held to the number just
    // shown: with 3 on the tile, the title ends in "· 3" and the text says 共 3 条. At 0 the sheet
    // says that there are no records.
    const [count] = /\d+/.exec((await tile.getAttribute('aria-label')) ?? '') ?? [];
    await tile.click();
    await expect(sheet(page, `${label} · ${count}`)).toContainText(
      count === '0' ? '所选范围没有记录' : `共 ${count} 条`,
    );
    await button(page, '关闭弹窗').click();
  }
  await button(page, / 成单 \d+ 单 /)
    .first()
    .click();
  await expect(page.getByRole('dialog')).toContainText('（按购卡时间，赠卡不计）。');
});

test("a channel's monthly target is set, and changed with its history", async ({ page, signIn }) => {
  const editor = sheet(page, '月度目标');
  const save = button(page, '保存目标');
  const card = button(page, /^地推活动 · 小区摊位/);
  await signIn(PEOPLE.operations);
  await page.goto('/work/operations');
  await tab(page, '月度目标').click();
  await button(page, '设置月度目标').click();
  await save.click();
  await expect(page.getByRole('alert')).toHaveText('请选择当前范围内的渠道及目标门店');

  await button(editor, /朝阳公园店/).click();
  await button(editor, '地推活动').click();
  await textbox(page, '平台账号／汇总名称').fill('小区摊位');
  await textbox(page, '进线目标').fill('40');
  await textbox(page, '目标定义（必填）').fill('留下电话的新客');
  await save.click();
  // The texts of the card run together without spaces: 3 arrivals against 40 would read 进线3 /
  // 407.5%. The invitation target was left out and has to show as unset.
  await expect(card).toContainText(/进线\d+ \/ 40[\d.]+%邀约\d+ \/ 未设未设目标/);

  await card.click();
  // The account name tells which channel the target belongs to, so it is locked once the target
  // exists.
  await expect(textbox(page, '平台账号／汇总名称')).not.toBeEditable();
  await textbox(page, '进线目标').fill('50');
  await save.click();
  await expect(card).toContainText('/ 50');
  await card.click();
  await button(page, '查看变更记录').click();
  // One pattern across both versions checks the order too: the edit, version 2, stands above
  // version 1.
  await expect(editor).toContainText(/版本 2.*月度目标修改.*版本 1.*每日工作登记/);
});
