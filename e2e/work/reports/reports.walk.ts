import type { Page } from '@playwright/test';

import { today } from '../../../backend/core/clock.ts';
import { OFFER } from '../../../backend/work/groupbuy/cast.ts';
import { button, expect, PEOPLE, tab, test, text, textbox } from '../../testing/test.ts';

const summary = (page: Page) => page.getByRole('group', { name: '汇总' });
const lines = (page: Page) => page.getByRole('listitem').filter({ visible: true });

async function choose(page: Page, chip: string, option: string) {
  await button(page, `筛选：${chip}`).click();
  await text(page.getByRole('dialog').last(), option).click();
}

function requestsTo(page: Page, path: string): URLSearchParams[] {
  const queries: URLSearchParams[] = [];
  page.on('request', (request) => {
    const { pathname, searchParams } = new URL(request.url());
    if (pathname === path) queries.push(searchParams);
  });
  return queries;
}

test("the daily report takes in a customer's payment, and falls back for days without reconciled books", async ({
  page,
  backend,
  signIn,
}) => {
  const asked = requestsTo(page, '/api/finance/daily-report');
  const total = page.getByRole('group', { name: '收款详情' }).getByRole('listitem').last();
  const yuan = async () => Number((await total.innerText()).replace(/[^\d.]/g, ''));
  await signIn(PEOPLE.manager);
  await page.goto('/work/store/finance-daily');
  await expect(total).toContainText('合计');

  const requests = asked.length;
  await tab(page, '通用收款').click();
  await expect(text(page, '收款详情 · 通用收款')).toBeVisible();
  expect(asked).toHaveLength(requests);

  const before = await yuan();
  await backend.pull('customer-buys-in-group', { groupBuyId: OFFER.balls, phone: '13900001234' });
  await button(page, '刷新').click();
  await expect.poll(yuan).toBeGreaterThan(before);

  await button(page, /^日期范围/).click();
  await button(page, '去年').click();
  await expect(text(page, '当前按业务记录统计；所选期间尚未完成历史核对。')).toBeVisible();
  await expect(text(page, '该区间没有退款')).toBeVisible();
  await expect(page.getByText('历史报表事实尚未补齐')).toHaveCount(0);
  await choose(page, '包含手续费', '不包含手续费');
  await expect(text(page, '收款金额已扣除渠道手续费。')).toBeVisible();
  expect(asked.at(-1)?.has('reportBasis')).toBe(false);

  await backend.pull('route-fails', { path: '/api/finance/daily-report' });
  await button(page, /^日期范围/).click();
  await button(page, '本月').click();
  await expect(button(page, '重新加载')).toHaveCount(2);
  await expect(summary(page)).not.toContainText('元');
  expect(asked.at(-1)?.get('reportBasis')).toBe('legacy');
});

test('the card report is regrouped and narrowed, and a failed one shows no zeros', async ({
  page,
  backend,
  signIn,
}) => {
  const asked = requestsTo(page, '/api/reports/card');
  await signIn(PEOPLE.manager);
  await page.goto('/work/store/report-card');
  await expect(lines(page).filter({ hasText: PEOPLE.advisor.name })).toBeVisible();

  await button(page, '按天统计').click();
  await expect(lines(page)).toHaveCount(Number(today().slice(8)) + 1);
  await tab(page, '累积次数').click();
  await expect(lines(page).last()).toHaveText(/^合计\d+$/);

  await choose(page, '会员卡类型', '网球课时卡');
  await expect(button(page, /^筛选：网球课时卡 · /)).toBeVisible();
  await expect.poll(() => asked.at(-1)?.has('cardTypeId')).toBe(true);

  await backend.pull('route-fails', { path: '/api/reports/card' });
  await choose(page, '全部卡类型', '场地卡');
  await expect(button(page, '筛选：会员卡卡项')).toBeVisible();
  await expect(button(page, '重新加载')).toBeVisible();
  await expect(summary(page)).not.toContainText('元');
  await backend.pull('routes-recover');
  await button(page, '重新加载').click();
  await expect(summary(page)).toContainText('元');

  await page.goto('/work/store/report-pending');
  await expect(text(page, '当前账号暂无此项权限')).toBeVisible();
});

test('operations regroup a report without another request, and search the sales by member', async ({
  page,
  signIn,
}) => {
  const asked = requestsTo(page, '/api/reports/edu');
  await signIn(PEOPLE.operations);
  await page.goto('/work/store/report-edu');
  await expect(lines(page).filter({ hasText: '朝阳公园店' })).toBeVisible();
  const total = await lines(page).last().textContent();
  await button(page, '按教练统计').click();
  await expect(lines(page).filter({ hasText: PEOPLE.coach.name })).toBeVisible();
  await expect(lines(page).last()).toHaveText(total ?? '');
  expect(asked.map((query) => [...query.keys()])).toEqual([['dateStart', 'dateEnd', 'stadiumId']]);

  await page.goto('/work/store/report-advisor');
  await expect(lines(page).first()).toContainText('共计');
  await textbox(page, '按会员查：姓名或手机号').fill('查无此人');
  await button(page, '搜索').click();
  await expect(text(page, '所选条件下暂无数据')).toBeVisible();
});
