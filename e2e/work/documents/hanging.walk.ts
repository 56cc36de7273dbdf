/*
 * Checks what people are told when the answer to a submission is slow and they leave the dialog.
 * Both tests hold the exchange at the browser's edge with a promise, act while it is pending, then
 * resolve it and expect an alert on the screen they have moved to. The first holds the request, so
 * the backend has not decided yet; the second holds only the reply, so the document already
 * exists.
 */
import { answerAlert, button, expect, PEOPLE, sheet, tab, test } from '../../testing/test.ts';
import { fillReimbursement } from './steps.ts';

test('a decision without an answer says so, can be left, and a later refusal is reported on any screen', async ({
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
  // Takes effect when the held review is let through, after the dialog has been closed.
  await backend.pull('route-fails', {
    path: '/api/approvals/financial',
    method: 'POST',
    message: '单据已锁定',
  });

  await button(page, '通过当前节点').click();
  await expect(button(page, '通过当前节点')).toHaveAttribute('aria-busy', 'true');
  const dialog = page.getByRole('dialog');
  // The first press only warns that an answer is still awaited; the second one closes the dialog.
  await button(page, '关闭弹窗').click();
  await expect(dialog).toContainText('还在等待答复');
  await button(page, '关闭弹窗').click();
  await expect(dialog).toBeHidden();
  answer.resolve();
  await answerAlert(page, '单据已锁定');
});

test('a reimbursement that is left on a slow line is asked about before the next, and told once it is made', async ({
  page,
  signIn,
}) => {
  await signIn(PEOPLE.advisor);
  await page.goto('/work/finance/documents');
  const answer = Promise.withResolvers<void>();
  const sent = new Set<string>();
  await page.route('**/api/approvals/financial', async (route) => {
    // Lets reading the list go on as usual; only sending is held.
    if (route.request().method() !== 'POST') return route.fallback();
    sent.add(route.request().postDataJSON().requestKey);
    // Fetched before the wait, so the backend has made the document while the page still waits for
    // its reply.
    const reply = await route.fetch();
    await answer.promise;
    await route.fulfill({ response: reply });
  });

  async function submit(reason: string) {
    await button(page, '新建').click();
    await button(page, '报销与付款').click();
    await fillReimbursement(page, reason);
    await button(page, '提交审批').click();
    await button(sheet(page, '提交前复核'), '确认提交').click();
  }
  await submit('补买吸汗带');
  await expect(sheet(page, '提交前复核')).toContainText('还在等待答复');
  await button(page, '关闭弹窗').click();
  await button(page, '返回').click();
  // The reason differs by one character from the first, and is still taken for a similar
  // submission.
  await submit('买吸汗带');
  await answerAlert(page, /提交过类似的操作.*再次提交可能会重复/, '取消');
  answer.resolve();
  await answerAlert(page, /提交成功.*不用再次提交/, '知道了');
  // A repeat with the same key counts once in the set, so one entry means that the cancelled
  // second form sent no key of its own.
  expect(sent.size).toBe(1);
});
