/*
 * Walks the staff home in a browser: which functions each post gets, how the common functions are
 * rearranged and kept, and where a notice, a member search, a contract and the assistant button
 * lead. `enter` signs a person in and opens `/work`, and the label helpers turn a set of buttons
 * into one space-joined string, so that one comparison covers both membership and order. The tests
 * steer the server through `backend.pull`, which makes a route fail until it is told to recover.
 */
import type { Locator, Page } from '@playwright/test';

import type { Backend } from '../../testing/Backend.ts';
import {
  button,
  expect,
  leaveInStorage,
  PEOPLE,
  PHONE,
  signInOn,
  tab,
  TABLET,
  test,
  text,
} from '../../testing/test.ts';
import { bell, centreOf, openFigures, section, switchTo } from './steps.ts';

type Who = keyof typeof PEOPLE;

async function enter(page: Page, backend: Backend, who: Who) {
  await signInOn(page, backend, PEOPLE[who]);
  await page.goto('/work');
}

/**
 * The match is exact because a plain name would also match any heading that merely contains it.
 */
const heading = (page: Page, name: string) => page.getByRole('heading', { name, exact: true });

const functionsOf = (page: Page) => page.getByRole('navigation', { name: '功能' }).getByRole('button');

/**
 * Returns a function rather than a result, since `expect.poll` calls it again for every try.
 * `evaluateAll` does not wait for buttons to appear: with none on the page it gives an empty
 * string, and the poll goes on.
 */
const labelsOf = (buttons: Locator) => () =>
  buttons.evaluateAll((cells) => cells.map((cell) => cell.ariaLabel).join(' '));

/**
 * Leaves the poll open for the caller to finish with `toBe`. The group's own 管理 and 更多 buttons are
 * read too, which is why they stand at the ends of the expected strings.
 */
const commonOnHome = (page: Page) => expect.poll(labelsOf(section(page, '常用功能').getByRole('button')));

// prettier-ignore
const MENUS: [Who, string][] = [
  ['coach', '教学计划 预约体验 教学反馈 体验记录 收到的评价 成单会员 数据统计 结果复盘 个人工资条 我的内推 工作审批 财务单据 问题反馈'],
  ['configured', '场地预订 订场记录 营业日报 智能灯控 会员充卡 我的会员 工作审批 财务单据 个人工资条 我的内推 问题反馈'],
  ['hr', '员工档案 行政通知 考勤异常 内推奖励 财务单据 人力成本交接 招聘需求 招聘跟进 员工全周期 物品管理 工资审核与交接 成员管理 工作审批 个人工资条 我的内推 问题反馈'],
];

for (const [who, functions] of MENUS) {
  test(`${who} sees exactly the functions that their rights allow`, async ({ page, backend }) => {
    await enter(page, backend, who);
    // Comparing the whole string makes a missing, an added and a misplaced function all fail.
    await expect.poll(labelsOf(functionsOf(page))).toBe(functions);
  });
}

test('staff without the right to see lessons get no refusals on their home', async ({ page, signIn }) => {
  await signIn(PEOPLE.configured);
  await openFigures(page);
  // Waiting for this heading first gives the two zero counts below a loaded home to look at; on a
  // blank page they would pass at once.
  await expect(heading(page, '待办')).toBeVisible();
  await expect(heading(page, '今日开课')).toHaveCount(0);
  await expect(text(page, '没有操作权限')).toHaveCount(0);
});

test('the functions follow the business and the workspace', async ({ page, backend }) => {
  // Looks for the present function first, so that the absence is checked once the new set is on
  // screen.
  async function shows(present: string, absent: string) {
    await expect(functionsOf(page).filter({ hasText: present })).toBeVisible();
    await expect(functionsOf(page).filter({ hasText: absent })).toHaveCount(0);
  }
  await enter(page, backend, 'twoBusinesses');
  await shows('固定班级', '其他收款统计');
  await tab(page, '我的').click();
  await switchTo(page, /^切换商户/, '飞羽运动');
  await tab(page, '工作台').click();
  // The function that must be absent here is the one shown a step earlier, so the old set has to
  // be replaced and not just added to. The last call does the same with 号码管理.
  await shows('号码管理', '固定班级');
  await switchTo(page, '企业后台', '店长工作台');
  await shows('其他收款统计', '号码管理');
});

for (const viewport of [PHONE, TABLET]) {
  test(`common functions that the server does not take are kept, and sent later, ${viewport.width} wide`, async ({
    page,
    backend,
  }) => {
    await page.setViewportSize(viewport);
    await enter(page, backend, 'coach');
    await commonOnHome(page).toBe('管理 教学计划 教学反馈 体验记录 收到的评价 结果复盘 更多');
    await button(page, '更多').click();
    await button(page, '管理').click();

    // Traces to `arranged` below: 教学计划 goes, 工作审批 is added and moves up one place to stand before
    // 结果复盘, and then 教学反馈 is dragged from first to third.
    await button(page, '移出常用 教学计划').click();
    await button(page, '工作审批').click();
    await button(page, '上移 工作审批').click();
    const first = page.getByRole('listitem').first();
    await first.hover();
    await page.mouse.down();
    // The raised row shows that the drag has begun; the pointer must not move before that.
    await expect(first).toHaveCSS('z-index', '1');
    const { x, y } = await centreOf(first);
    // Goes 88 pixels down, which takes the row past two others, in four moves so that the page
    // sees the pointer on its way.
    await page.mouse.move(x, y + 2 * 44, { steps: 4 });
    await page.mouse.up();

    await backend.pull('route-fails', { path: '/api/staff/me/common-menu', message: '服务繁忙' });
    await button(page, '保存').click();
    await expect(text(page, '已保存在这台手机上，联网后会自动同步到账号')).toBeVisible();
    await button(page, '返回').click();
    const arranged = '管理 体验记录 收到的评价 教学反馈 工作审批 结果复盘 更多';
    await commonOnHome(page).toBe(arranged);

    await backend.pull('routes-recover');
    // Listens before the reload, because the page may send the kept arrangement while it is still
    // loading. Only a PUT that succeeded counts.
    const pushed = page.waitForResponse((reply) => reply.request().method() === 'PUT' && reply.ok());
    await page.reload();
    await pushed;

    // Continues as if on another phone.
    await page.goto('/healthz');
    // With the local copy gone, the arrangement checked below has to come from the account.
    await page.evaluate(() => localStorage.clear());
    // The emptied storage holds no consent flag either, so one is written before signing in again.
    await leaveInStorage(page, { privacy_consent_accepted_v2: '1' });
    await enter(page, backend, 'coach');
    await commonOnHome(page).toBe(arranged);
    // Searches within the group, as the full list of functions on the same home has a 工作审批 button
    // too.
    await button(section(page, '常用功能'), '工作审批').click();
    await expect(heading(page, '工作审批')).toBeVisible();
  });
}

test('a notice and a found member lead to their screens', async ({ page, backend }) => {
  await enter(page, backend, 'operations');
  await bell(page).click();
  await text(page, '你的请假申请已通过').click();
  await button(page, '查看相关事项').click();
  await expect(page).toHaveURL(/\/work\/approvals\?tab=mine/);

  await page.goto('/work');
  await page.getByRole('searchbox', { name: '查询会员' }).click();
  await page.getByRole('textbox').fill('13700009999');
  await expect(text(page, '没有匹配的会员，该手机号未在本商户注册')).toBeVisible();
  await page.getByRole('textbox').fill(PEOPLE.regular.name);
  // The search is by name but the result is picked by phone number, which tells members of the
  // same name apart.
  await button(page, new RegExp(PEOPLE.regular.phone)).click();
  await expect(page).toHaveURL(/\/work\/store\/member\/\d+$/);
  await expect(heading(page, '客户详情')).toBeVisible();
});

test('a waiting contract leads to its screen', async ({ page, backend }) => {
  await enter(page, backend, 'coach');
  await tab(page, '我的').click();
  await text(page, '有待签署的合同').click();
  await expect(heading(page, '我的合同')).toBeVisible();
});

test('the assistant button snaps to a side, stays there, and stays within a smaller window', async ({
  page,
  backend,
}) => {
  await page.setViewportSize(TABLET);
  await enter(page, backend, 'coach');
  const assistant = button(page, 'AI 助手，按住可拖动');
  await assistant.hover();
  await page.mouse.down();
  await page.mouse.move(700, 300, { steps: 4 });
  await page.mouse.up();
  // Let go at 700, 300, the button slides to the right side and keeps its height. The poll waits
  // for the slide to end.
  await expect.poll(() => centreOf(assistant)).toEqual({ x: TABLET.width - 39, y: 300 });

  await page.reload();
  await expect.poll(() => centreOf(assistant)).toEqual({ x: TABLET.width - 39, y: 300 });
  await page.setViewportSize(PHONE);
  // The distance from the right edge is what holds, not the x of the wider window, which could lie
  // outside this one.
  await expect.poll(() => centreOf(assistant)).toEqual({ x: PHONE.width - 39, y: 300 });

  await assistant.click();
  await expect(heading(page, 'AI 助手')).toBeVisible();
  await button(page, '返回').click();
  // A drag handle must still open by a plain click, and from the keyboard as well.
  await assistant.press('Enter');
  await expect(heading(page, 'AI 助手')).toBeVisible();
});
