import { answerAlert, button, expect, PEOPLE, tab, test } from '../../testing/test.ts';

test('a decision that hangs says so, can be left, and tells a refusal wherever its user is', async ({
  page,
  backend,
  signIn,
}) => {
  await signIn(PEOPLE.manager);
  await page.goto('/work/finance/documents');
  await tab(page, '待我审批').click();
  await button(page, /^详情与办理/)
    .first()
    .click();
  await page.getByRole('textbox', { name: /^办理意见/ }).fill('同意');
  const answer = Promise.withResolvers<void>();
  await page.route('**/api/approvals/financial/*/review', async (route) => {
    await answer.promise;
    await route.continue();
  });
  await backend.pull('route-fails', {
    path: '/api/approvals/financial',
    method: 'POST',
    message: '单据已锁定',
  });

  await button(page, '通过当前节点').click();
  await expect(button(page, '通过当前节点')).toHaveAttribute('aria-busy', 'true');
  const dialog = page.getByRole('dialog');
  await button(page, '关闭弹窗').click();
  await expect(dialog).toContainText('还在等待答复');
  await button(page, '关闭弹窗').click();
  await expect(dialog).toBeHidden();
  answer.resolve();
  await answerAlert(page, '单据已锁定');
});
