// The platform decides which codes a post gets, and they need not be those that the app looks for.
import { CARD } from '../../../backend/platform/cards/cast.ts';
import { COMPLAINT } from '../../../backend/work/complaints/cast.ts';
import { LEAD } from '../../../backend/work/leads/cast.ts';
import { button, expect, PEOPLE, test, text, textbox } from '../../testing/test.ts';
import { grant } from './steps.ts';

// Set up before each sign-in, so that the first answer about rights is already the changed one.
// The list of codes is replaced as a whole, while the other fields of the answer stay as the
// backend sent them.
test.beforeEach(({ page }) => grant(page, { apiCodes: ['shop:till'] }));

// The menu still offers the trial and the feedback, though the codes name neither. Both screens
// have to open on what the menu grants.
test('a coach books a trial from the menu, and writes feedback', async ({ page, signIn }) => {
  await signIn(PEOPLE.coach);
  await page.goto('/work');
  await expect(button(page, '财务单据')).toHaveCount(0);
  await button(page, '预约体验').click();
  await page.getByRole('group', { name: /^正反手进阶小班/ }).click();
  await expect(textbox(page, '会员手机号')).toBeVisible();

  await page.goto('/work/coach/growth');
  await expect(button(page, '待编写')).toBeVisible();
});

test('an advisor enters a lead, and books a trial for another', async ({ page, signIn }) => {
  await signIn(PEOPLE.advisor);
  await page.goto('/work');
  await expect(button(page, '团购管理')).toHaveCount(0);
  await button(page, '录入客资').click();
  await expect(textbox(page, '手机号码')).toBeVisible();

  await page.goto('/work');
  // The name matches more than one button on the home, and the last is taken.
  await button(page, '我的客资').last().click();
  await text(page, LEAD.overdue.name).click();
  await button(page, '预约体验').click();
  await button(page, /明天$/).click();
  await page.getByRole('group', { name: /^新手网球体验专场/ }).click();
  // The lead's name is already filled in, carried over from the lead's own screen.
  await expect(page.getByRole('group', { name: '客户信息' })).toContainText(LEAD.overdue.name);
});

test('a manager reads complaints and tops up a card, but sees no payments', async ({ page, signIn }) => {
  await signIn(PEOPLE.manager);
  await page.goto('/work');
  await button(page, '客户投诉').click();
  await text(page, /一盏灯一直在闪/).click();
  await expect(page).toHaveURL(new RegExp(`complaint-detail\\?id=${COMPLAINT.waiting}`));
  await expect(text(page, '投诉内容')).toBeVisible();

  await page.goto(`/work/store/member-card/${CARD.courtValue}`);
  await button(page, '充值').click();
  await expect(textbox(page, '充值金额（元）')).toBeVisible();
  // Opened by its address, the screen itself has to refuse, not just the menu.
  await page.goto('/work/store/finance-payments');
  await expect(text(page, '当前账号暂无此项权限')).toBeVisible();
});

test('a manager who was granted keys, but no pages, reads a lead', async ({ page, signIn }) => {
  // Playwright tries the route added last first, and `route.fetch` goes straight to the server.
  // This grant therefore stands in for the one from `beforeEach` and is not added to it: the codes
  // are the backend's own again.
  await grant(page, { permissionMode: 'configured', permissionKeys: ['members.view'], menus: [] });
  await signIn(PEOPLE.manager);
  // With no menus there is nothing to press, so the lead is opened by its address.
  await page.goto(`/work/sales/customer/${LEAD.overdue.id}`);
  await expect(text(page, LEAD.overdue.name)).toBeVisible();
});
