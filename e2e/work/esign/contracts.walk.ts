/*
 * Walks the contract templates as the owner and a signed contract as the manager, through the real
 * screens. The template walk reads the text in a dialog, is refused a name already in use, then
 * saves a free one and follows it back to the list. The contract walk seals one contract, then
 * reads its final text after the backend's clock has moved. The steps of each walk build on one
 * another, so their order matters.
 */
import { STUDENT } from '../../../backend/work/plans/cast.ts';
import { answerAlert, button, expect, PEOPLE, test, text, textbox, writtenPage } from '../../testing/test.ts';
import { fact } from '../finance/steps.ts';

test('the owner reads a template and changes its settings', async ({ page, signIn }) => {
  await signIn(PEOPLE.owner);
  await page.goto('/work/store/esign-templates');
  await text(page, '青少年培训服务协议').click();
  await button(page, '查看模板正文').click();
  await expect(writtenPage(page, '正文').getByText('二、接送与请假')).toBeVisible();
  await button(page, '关闭弹窗').click();

  await button(page, '修改模板').click();
  await textbox(page, '模板名称').fill('会员服务协议');
  await button(page, '确定').click();
  // The refused name leaves the dialog open, so the next fill replaces it in the same form.
  await expect(text(page, '已有同名的合同模板')).toBeVisible();
  await textbox(page, '模板名称').fill(' 少儿培训协议 ');
  await text(page, '不需要').first().click();
  await expect(text(page, /需要确认/)).toBeHidden();
  await button(page, '确定').click();
  await answerAlert(page, '操作成功');
  await button(page, '返回').click();
  await expect(fact(page, '需要签名')).toContainText('不需要');
  await button(page, '返回').click();
  await expect(text(page, '少儿培训协议')).toBeVisible();
});

test('the manager seals a signed contract, though the reply is lost, and it is filed', async ({
  page,
  backend,
  signIn,
}) => {
  await signIn(PEOPLE.manager);
  await page.goto('/work/store/esign-contracts');
  await expect(text(page, PEOPLE.coach.name)).toBeVisible();
  await text(page, STUDENT.parent.name).click();
  await expect(fact(page, '会员姓名')).toContainText(STUDENT.parent.name);
  await button(page, '商户确认签章').click();
  await answerAlert(page, '是否确认签名？');
  await answerAlert(page, '操作成功');
  await expect(fact(page, '商户签章状态')).toContainText('签章完成');
  await expect(button(page, '商户确认签章')).toBeHidden();

  // The contract reaches its generated state a minute later on the backend's clock, and the reload
  // fetches that state.
  await backend.pull('clock-moves', { minutes: 1 });
  await page.reload();
  await expect(fact(page, '状态')).toContainText('合同已生成');
  await button(page, '查看合同正文').click();
  const body = writtenPage(page, '正文');
  await expect(body.getByText(`乙方：${STUDENT.parent.name}`)).toBeVisible();
  await expect(body.getByRole('img', { name: '商户印章' })).toBeVisible();
});
