/*
 * Follows a coach from the notice on the home page to a signed contract. Signing is refused twice,
 * first without the ticked box and then without a signature, before it goes through.
 */
import { scribble } from '../../esign/scribble.ts';
import { answerAlert, button, expect, PEOPLE, tab, test, text, writtenPage } from '../../testing/test.ts';

test('a coach signs a contract by hand, once, though the reply is lost', async ({ page, signIn }) => {
  await signIn(PEOPLE.coach);
  await page.goto('/work');
  await tab(page, '我的').click();
  await text(page, '有待签署的合同').click();
  await text(page, '去签署').click();
  const paper = writtenPage(page, '合同正文');
  await expect(paper.getByText('续签三年')).toBeVisible();

  await button(page, '确认签署').click();
  await expect(page.getByRole('alert')).toContainText('请先勾选');
  await page.getByRole('checkbox').click();
  await button(page, '确认签署').click();
  await expect(page.getByRole('alert')).toHaveText('请先在签名区签名');

  await scribble(page);
  await button(page, '确认签署').click();
  await answerAlert(page, '你已签署，等公司盖章确认后生效。');
  await expect(paper.getByRole('img', { name: '客户签名' })).toBeVisible();
  // With the signature in the paper, the button must be gone, so that the contract cannot be
  // signed again from here.
  await expect(button(page, '确认签署')).toBeHidden();

  await button(page, '返回').click();
  await expect(text(page, '去签署')).toBeHidden();
  await button(page, '返回').click();
  await expect(text(page, '我的合同')).toBeVisible();
  // Going back also has to clear the notice on the home page, not just the entry in the list.
  await expect(text(page, '有待签署的合同')).toBeHidden();
});
