/*
 * Checks the detail region beside a customer list at tablet width. An empty list shows no region;
 * with rows, the first opens by itself, a clicked row replaces it, and turning the page leaves it
 * alone.
 */
import { answerAlert, button, expect, PEOPLE, TABLET, test, text, textbox } from '../../testing/test.ts';

const LEADS = /\/api\/crm\/customers\?/;

test('on a wide window the first row opens beside the list, once; an empty list keeps the width', async ({
  page,
  signIn,
}) => {
  const pane = page.getByRole('region', { name: '详情' });
  const rows = page.getByRole('link').filter({ hasText: '客资状态' });
  const nameIn = async (index: number) => (await rows.nth(index).innerText()).split('\n')[0] ?? '';
  const opened = (name: string) => expect(pane.getByRole('heading', { name, exact: true })).toBeVisible();

  await page.setViewportSize(TABLET);
  await signIn(PEOPLE.manager);
  // Adds a search that matches nobody to the list request, which empties the list without touching
  // the data. It has to be removed before the reload that expects rows.
  await page.route(LEADS, (route) => {
    const url = new URL(route.request().url());
    url.searchParams.set('keyword', '查无此人');
    return route.continue({ url: url.href });
  });
  await page.goto('/work/sales/customers?scope=all');
  await expect(text(page, '暂无符合条件的客资')).toBeVisible();
  await expect(pane).toBeHidden();

  await page.unroute(LEADS);
  await page.reload();
  await opened(await nameIn(0));
  const fourth = await nameIn(3);
  await text(rows, fourth).click();
  await opened(fourth);
  await button(pane, '跟进').click();
  await textbox(page, '咨询内容').fill('约了周六来看场地');
  await button(page, '明天').click();
  await button(page, '确定').click();
  await answerAlert(page, '操作成功');
  await expect(rows.filter({ hasText: fourth })).toContainText('约了周六来看场地');

  await button(page, '下一页').click();
  await expect(text(page, /^第 2 \/ \d+ 页$/)).toBeVisible();
  // Page 2 has a first row of its own, yet the region keeps the fourth customer: the opening by
  // itself happens once, not on each page.
  await opened(fourth);
});
