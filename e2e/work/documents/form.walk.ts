/*
 * Fills in the forms for a reimbursement, a seal request and an invoice request, and checks what
 * stops them and what is sent. refusedWith covers a submission that ends in a message, while
 * sentBy covers one that the backend accepts and hands back its body for checking. Refusals are
 * provoked on a half-filled form, which is then completed in place, so the order of the steps
 * matters.
 */
import type { Page } from '@playwright/test';

import { answerAlert, button, expect, PEOPLE, sheet, test, text, textbox } from '../../testing/test.ts';
import { attachPicture, fillReimbursement, NEW_DOCUMENT, pick, pickMany, row } from './steps.ts';

const DOCUMENTS = '/api/approvals/financial';

/**
 * Reads the last alert, since earlier ones may still be on the page.
 */
async function refusedWith(page: Page, words: string) {
  await button(page, '提交审批').click();
  await expect(page.getByRole('alert').last()).toHaveText(words);
}

/** Presses the button, and answers the body that the backend accepted. */
async function sentBy(page: Page, title: string) {
  // Listening starts before the click, so a quick reply is not missed. Replies that are not ok are
  // passed over, so the body answered belongs to the accepted request even if an earlier try
  // failed.
  const replied = page.waitForResponse(
    (reply) => reply.url().endsWith(DOCUMENTS) && reply.request().method() === 'POST' && reply.ok(),
  );
  await button(page, title).click();
  const reply = await replied;
  await expect(page).not.toHaveURL(/document-new/);
  return reply.request().postDataJSON();
}

test('a reimbursement names what is missing, survives a lost reply, and is sent', async ({
  page,
  signIn,
}) => {
  await signIn(PEOPLE.advisor);
  await page.goto(NEW_DOCUMENT);
  await expect(text(page, '1. 店长审批')).toBeVisible();
  await refusedWith(page, '请选择支付申请批准方式');
  await fillReimbursement(page);
  await button(page, '付款后回发票').click();
  await refusedWith(page, '员工个人报销须提供发票附件');
  await button(page, '有发票').click();

  await row(page, '修改账户').click();
  // Six digits, below the minimum of 8. The number filled in next has 16, and the review before
  // sending shows it without its spaces.
  await textbox(page, '卡号 *').fill('6222 02');
  await button(page, '保存').click();
  await expect(sheet(page, '修改收款账户')).toContainText('请输入 8 至 32 位银行账号');
  await textbox(page, '卡号 *').fill('6222 0202 0001 7788');
  await row(page, '开户银行').click();
  const search = textbox(page, '搜索，或输入银行全称');
  await search.click(); // Waits until the sheet has come up.
  // The box is compared after typing, so the search field must not move when the results under it
  // change.
  const place = await search.boundingBox();
  await search.fill('廊坊银行');
  await expect(text(page, '使用「廊坊银行」')).toBeVisible();
  expect(await search.boundingBox()).toEqual(place);
  await text(page, '使用「廊坊银行」').click();
  await button(page, '保存').click();
  await expect(row(page, '收款账户')).toContainText('廊坊银行 · 尾号 7788');

  // fillReimbursement has already picked 朝阳公园, so this adds a second cost center and the ¥300 have
  // to be split.
  await pickMany(page, '成本中心', '望京');
  await button(page, '2-分摊').click();
  for (const [center, yuan] of [
    ['朝阳公园', '200'],
    ['望京', '100'],
  ] as const) {
    await textbox(page, `${center} 分摊金额`).fill(yuan);
    await button(page, '添加费用月份').click();
    // pick takes the last row with this label, which is the month that was just added.
    await pick(page, '成本归属门店', center);
    await textbox(page, '金额（元）*').last().fill('150');
  }
  // The months add up to 300 like the split, but each center has 150 where the split says 200 and
  // 100. The totals agreeing is not enough.
  await refusedWith(page, '费用月份金额与成本中心分摊不一致');
  await textbox(page, '金额（元）*').first().fill('200');
  await textbox(page, '金额（元）*').last().fill('100');
  await pickMany(page, '再加抄送人', PEOPLE.hr.name);

  await button(page, '提交审批').click();
  await expect(sheet(page, '提交前复核')).toContainText('6222020200017788');
  // Catches the first request after the click, while sentBy answers the body of the one that was
  // accepted. They must be equal, so a repeated try has to carry the same body as the first.
  const lost = page.waitForRequest((request) => request.url().endsWith(DOCUMENTS));
  expect(await sentBy(page, '确认提交')).toEqual((await lost).postDataJSON());
});

test('a refusal that comes after the form was left is told', async ({ page, backend, signIn }) => {
  await signIn(PEOPLE.advisor);
  await page.goto('/work/finance/documents');
  await button(page, '新建').click();
  await button(page, '报销与付款').click();
  await fillReimbursement(page);
  const left = Promise.withResolvers<void>();
  // Holds the request in the browser until the form has been left, so its answer can only come
  // afterwards.
  await page.route(`**${DOCUMENTS}`, (route) => left.promise.then(() => route.continue()));
  await button(page, '提交审批').click();
  await button(page, '确认提交').click();
  await expect(sheet(page, '提交前复核')).toContainText('可以先关闭');
  await button(page, '关闭弹窗').click();
  await button(page, '返回').filter({ visible: true }).click();
  // Set before the held request is let go, so that it meets this refusal.
  await backend.pull('route-fails', { path: DOCUMENTS, method: 'POST', message: '审批流程已更新', times: 1 });
  left.resolve();
  await answerAlert(page, '操作没有成功审批流程已更新');
});

test('a seal request waits for a flow that is complete', async ({ page, signIn }) => {
  await signIn(PEOPLE.manager);
  // The address fills in the title and the content, which is why neither is typed below.
  await page.goto(`${NEW_DOCUMENT}?kind=seal&title=续约用章&content=场地续约`);
  await expect(text(page, '本人，自动跳过')).toBeVisible();
  await pick(page, '区域', '南区');
  await pickMany(page, '成本中心', '亦庄-健身');
  await pick(page, '用章所属【公司名称】', /晨光集团/);
  await pickMany(page, '用章类型', '3-合同章', '1-公章');
  await textbox(page, '盖章文件名称 *').fill('续约协议');
  await textbox(page, '其他备注说明 *').fill('无');
  await attachPicture(page);
  await refusedWith(page, '审批流程未配置完整：店长审批。请联系企业管理员或财务主管在「审批流设置」中补齐。');

  // Clicking toggles a checkbox, so this clears 亦庄-健身, picked above, and leaves 徐汇 as the only
  // cost center. The flow then shows its approver.
  await pickMany(page, '成本中心', '亦庄-健身', '徐汇');
  await expect(text(page, '审批人：沈一鸣')).toBeVisible();
  const { details } = await sentBy(page, '提交审批');
  // The types come in the order of the list, not in the order they were picked. The single copy is
  // the form's default.
  expect(details.seal).toMatchObject({ types: ['公章', '合同章'], copies: 1 });
});

test('an invoice request carries the chain that its applicant builds', async ({ page, signIn }) => {
  await signIn(PEOPLE.manager);
  await page.goto(`${NEW_DOCUMENT}?kind=invoice&title=赞助开票&payee=拾光传媒&amount=800&content=款已到账`);
  await expect(row(page, '门店')).toContainText('朝阳公园店');
  await pick(page, '审批人', PEOPLE.finance.name);
  await button(page, '增加审批节点').click();
  // Lands on the new node, because pick uses the last matching row. The same person in two nodes
  // is refused.
  await pick(page, '审批人', PEOPLE.finance.name);
  await refusedWith(page, '审批人不能重复');
  await pick(page, '审批人', PEOPLE.owner.name);

  await button(page, '增加审批节点').click();
  await textbox(page, '节点名称 *').last().fill('开票复核');
  await pick(page, '审批人', PEOPLE.hr.name);
  await button(page, '删除第 2 个节点').click();
  await expect(row(page, '审批人').last()).toContainText(PEOPLE.hr.name);
  // Arrays must match in length too, so exactly two nodes are left, with the title of the first
  // not typed here.
  expect((await sentBy(page, '提交审批')).steps).toMatchObject([{ title: '审批' }, { title: '开票复核' }]);
});
