import { answerAlert, button, expect, PEOPLE, tab, test, text, textbox } from '../../testing/test.ts';

const STORE_NAME = '晨光网球中心（朝阳公园店）';

test("the owner sets a store's targets and follows them on the boards", async ({ page, backend, signIn }) => {
  const card = page.getByRole('group', { name: STORE_NAME });
  const revenue = textbox(page, '营收目标（元）');
  const save = button(page, '保存目标');
  await signIn(PEOPLE.owner);
  await page.goto('/work/hq/store-targets');
  await button(card, /^门店利润/).click();
  await expect(card).toContainText(/租金 ¥[1-9]/);

  await button(page, `设置${STORE_NAME}的目标`).click();
  await revenue.fill('-1');
  await save.click();
  await answerAlert(page, '营收目标不能为负');
  await revenue.fill('9000000');
  await textbox(page, '门店利润目标（元）').fill('-500');
  await backend.pull('route-fails', { path: '/api/workbench/store-targets', method: 'PUT', times: 1 });
  await save.click();
  await expect(card).toContainText('目标 ¥9,000,000.00');
  await expect(card).toContainText('目标 ¥-500.00');
  const [, reached] = /¥([\d,.]+)/.exec(await card.innerText()) ?? [];

  await button(page, '下月').click();
  await expect(card).toContainText('本月目标待下达');

  await page.goto('/work/performance-targets');
  await expect(card).toContainText(`${reached}元 \\ 9,000,000.00元`);
  await button(page, '默认排序').click();
  await expect(page.getByRole('group').last()).toHaveAccessibleName(STORE_NAME);
  await button(page, '下一周期').click();
  await expect(text(page, '所选周期暂无门店业绩目标')).toBeVisible();
  await button(page, '季').click();
  await tab(page, '分组业绩目标').click();
  await button(page.getByRole('group', { name: '华北区' }), '详情').click();
  await expect(page.getByText(new RegExp(`^${STORE_NAME}（\\d{4}-\\d\\d）`)).first()).toBeVisible();
});
