import { thisMonth } from '../../../backend/core/clock.ts';
import { answerAlert, button, expect, PEOPLE, test, textbox } from '../../testing/test.ts';

const { name } = PEOPLE.advisor;

test('a manager sets a target, and what was typed is not carried into another month', async ({
  page,
  backend,
  signIn,
}) => {
  const card = page.getByRole('group', { name });
  const amount = textbox(page, `${name}的目标金额`);
  const save = button(page, `保存${name}的目标`);
  await signIn(PEOPLE.manager);
  await page.goto('/work/store/sales-targets');
  await expect(card).toContainText(/已完成 ¥[\d,.]+\s+[\d.]+%/);
  await expect(save).toBeDisabled();

  await amount.fill('1');
  await button(page, '下月').click();
  await expect(card).toContainText('待填写');
  await expect(amount).toHaveValue('');
  await amount.fill('8万');
  await save.click();
  await answerAlert(page, /请输入金额/);

  await amount.fill('80,000.07元');
  await backend.pull('route-fails', { path: '/api/workbench/sales-targets', method: 'PUT', times: 1 });
  await save.click();
  await answerAlert(page, `${name} ${thisMonth(1)} 目标 ¥80,000.07`);
  await expect(card).toContainText('已填 ¥80,000.07');
  await expect(save).toBeDisabled();
  await expect(page.getByText('已分配 1 人 · 目标合计 ¥80,000.07')).toBeVisible();
});
