/*
 * Takes a transfer from request to archive, and books stock movements on one item. Both tests save
 * through act, which replaces the note, so a text typed into noteField beforehand only serves the
 * check before the save.
 */
import { ITEM } from '../../../backend/work/hr/cast.ts';
import { button, expect, PEOPLE, test, text, textbox } from '../../testing/test.ts';
import { phoneOf } from '../finance/steps.ts';
import { act, card, closeSheet, noteField, pick } from './steps.ts';

test('a transfer passes a chain put together by hand, is carried out and archived', async ({
  page,
  browser,
  backend,
  signIn,
}) => {
  const title = `调岗调店 · ${PEOPLE.academic.name}`;
  await signIn(PEOPLE.hr);
  await page.goto('/work/hr/cases');
  await button(page, '新增').click();
  await pick(page, '员工', PEOPLE.academic.name);
  await pick(page, '流程类型', '调岗调店');
  await textbox(page, '申请原因').fill('支援望京店');
  await button(page, '自定义调整').click();
  // With the last node taken out, the manager's approval alone carries the case on to 执行中.
  await button(page, '移除此节点').last().click();
  await button(page, '提交').click();
  // No new store or post is chosen yet, so the transfer would change nothing and is refused.
  await expect(page.getByRole('alert')).toHaveText('请选择与现在不同的门店或岗位');
  await pick(page, '调入门店', '望京店');
  await button(page, '提交').click();
  await expect(card(page, title, '审批中')).toBeVisible();

  const manager = await phoneOf(browser, backend, PEOPLE.manager);
  await manager.goto('/work/hr/cases?mine=true');
  await card(manager, title, '审批中').click();
  await act(manager, '通过当前节点');

  await button(page, '我的待办').click();
  await card(page, title, '执行中').click();
  for (const task of ['原岗位工作交接', '核对门店与权限']) {
    await pick(page, '办理任务', task);
    await act(page, '完成所选任务');
    await expect(page.getByRole('group', { name: task })).toContainText('已完成');
  }
  await noteField(page).fill('今日起生效');
  // Finished tasks and a note are not enough: the case must take effect before it can be archived.
  await expect(button(page, '办结归档')).toBeDisabled();
  await act(page, '执行生效');
  await act(page, '办结归档');
  await closeSheet(page, '员工全周期');
  await button(page, '清除筛选 ×').click();
  await expect(card(page, title, '已归档')).toBeVisible();
});

test('a movement whose reply was lost is booked once, and the next one anew; a count needs its figure', async ({
  page,
  signIn,
}) => {
  await signIn(PEOPLE.hr);
  await page.goto(`/work/hr/items?id=${ITEM.polo}`);
  await pick(page, '库存操作', '入库');
  await act(page, '记录库存变动', '到货');
  await expect(text(page, '速干 Polo 衫 · 库存 16 件')).toBeVisible();

  await pick(page, '库存操作', '入库');
  await textbox(page, '数量').fill('3');
  // Choosing the same operation again must not lose the 3 typed before. Stock goes from 16 to 19;
  // taken for a repeat of the first movement, it would stay at 16.
  await pick(page, '库存操作', '入库');
  await act(page, '记录库存变动', '到货');
  await expect(text(page, '速干 Polo 衫 · 库存 19 件')).toBeVisible();

  await pick(page, '库存操作', '库存盘点');
  await noteField(page).fill('数量无误');
  await expect(button(page, '记录库存变动')).toBeDisabled();
  // A count sets the stock outright: 18 is the new figure, not an addition to 19.
  await textbox(page, '盘点后的实际库存').fill('18');
  await act(page, '记录库存变动');
  await expect(text(page, '速干 Polo 衫 · 库存 18 件')).toBeVisible();
});
