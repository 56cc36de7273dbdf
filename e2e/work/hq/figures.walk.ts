/*
 * Checks that figures on different screens agree with each other and with what was just done: a
 * sale, a narrower scope, a confirmed payment. Most amounts are read through `centsIn` and
 * compared as whole cents with an earlier reading, so the tests do not rest on the starting
 * totals. Scope is narrowed with `leaveOutOfScope`, and the screens opened afterwards are expected
 * to follow it. Failing routes show that one missing answer does not spoil the rest of a home.
 */
import { LEAD } from '../../../backend/work/leads/cast.ts';
import {
  answerAlert,
  button,
  expect,
  PEOPLE,
  radio,
  sheet,
  STORE,
  tab,
  TABLET,
  test,
  text,
} from '../../testing/test.ts';
import { orderOnDesk, signAtDesk } from '../checkout/sale/steps.ts';
import { phoneOf } from '../finance/steps.ts';
import { openFigures, section } from '../home/steps.ts';
import { centsIn, leaveOutOfScope, tile } from './steps.ts';

test("a card sold at the desk moves the advisor's home, the daily report and head office's figures by its price", async ({
  page,
  browser,
  backend,
  signIn,
}) => {
  // Manager and owner get pages of their own, so that the advisor's session is not replaced while
  // all three are compared.
  const manager = await phoneOf(browser, backend, PEOPLE.manager);
  const owner = await phoneOf(browser, backend, PEOPLE.owner);
  // Opens every screen afresh and returns four amounts in a fixed order: the advisor's sales, the
  // store's group on that home, the last line of the manager's daily report, and the owner's
  // takings. Called before and after the sale, it lets the two lists be compared place by place.
  async function figures() {
    await Promise.all([manager.goto('/work/store/finance-daily'), owner.goto('/work'), openFigures(page)]);
    return [
      await centsIn(tile(page, '销售金额')),
      await centsIn(page.getByRole('group', { name: /朝阳公园店/ })),
      await centsIn(section(manager, '收款详情').getByRole('listitem').last()),
      await centsIn(tile(owner, '收款')),
    ];
  }
  await signIn(PEOPLE.advisor);
  const before = await figures();

  const { id, phone } = LEAD.overdue;
  await page.goto(`/work/sales/customer/${id}?phone=${phone}&scope=mine`);
  await button(page, '办卡').click();
  await radio(page, /24 课时/).click();
  await button(page, '下一步').click();
  await button(page, '确定充值').click();
  await button(page, '微信支付（扫码支付）').click();
  await signAtDesk(page, '4,080');
  await expect(text(sheet(page, '扫码收款'), /^请客户用微信扫一扫/)).toBeVisible();
  // The payment is reported by the backend, so the open sheet has to notice it without a press
  // from the advisor.
  await backend.pull('customer-pays', { orderId: await orderOnDesk(page) });
  await answerAlert(page, '客户已完成支付', '留在本页');

  // A price of 4,080 yuan is 408,000 cents. Each figure must rise by just that, so a sale counted
  // twice or left out in one place fails.
  expect(await figures()).toEqual(before.map((cents) => cents + 408_000));
  await Promise.all([manager.close(), owner.close()]);
});

test('head office narrows its scope, and its home, dashboard and profit follow', async ({
  page,
  backend,
  signIn,
}) => {
  // The failure lasts until `routes-recover`, so the retry button is pressed only after that.
  await backend.pull('route-fails', { path: '/api/stadiums' });
  await signIn(PEOPLE.owner);
  await page.goto('/work');
  await expect(text(page, '门店加载失败')).toBeVisible();
  await backend.pull('routes-recover');
  await button(page, '重试').click();
  const ofAll = await centsIn(tile(page, '收款'));
  await button(page, '门店利润').click();
  await expect(text(page, '各门店')).toBeVisible();
  await page.goBack();

  // Leaving out two stores should leave 望京店 alone, and the pattern ends right after its number so
  // that no further store can follow. The wait starts before the change that triggers the request.
  const asked = page.waitForRequest(new RegExp(`/api/finance/refunds.*stadiumId=${STORE.wangjing}$`));
  await leaveOutOfScope(page, /朝阳公园店/, /中关村店/);
  await asked;
  const ofOne = await centsIn(tile(page, '收款'));
  expect(ofOne).toBeLessThan(ofAll);

  await button(page, '财务看板').first().click();
  await expect(text(page, /望京店.* · 成立以来$/)).toBeVisible();
  // The ranking may hold one row only: after the first place the pattern allows a single amount
  // and nothing behind it.
  await expect(section(page, '门店收款排名')).toHaveText(/^门店收款排名1\. [^¥]*望京店[^¥]*¥[\d,.]+$/);
  // The label and its amount share a parent, so the search steps up one level before reading.
  expect(await centsIn(text(page, '收款').filter({ visible: true }).locator('..'))).toBe(ofOne);
  await page.goBack();

  await button(page, '门店利润').click();
  // The current period is the latest, so there is no next one.
  await expect(button(page, '下一期')).toBeDisabled();
  const thisMonth = await centsIn(section(page, '门店利润'));
  await expect(text(page, '各门店')).toBeHidden();
  await button(page, '上一期').click();
  expect(await centsIn(section(page, '门店利润'))).not.toBe(thisMonth);
  await button(page, '季度').click();
  // Going over to quarters starts at the latest period again, although a past month was open.
  await expect(button(page, '下一期')).toBeDisabled();
});

test('head office creates for a store and the day that it looks at', async ({ page, signIn }) => {
  await signIn(PEOPLE.owner);
  await page.goto('/work');
  await leaveOutOfScope(page, /朝阳公园店/);

  // The first entry names the list, the rest are the buttons to press in turn. 教学计划 needs two, the
  // others one, and the last doubles as the heading of the form.
  for (const [list, ...presses] of [
    ['教学计划', '新建排课或教学计划', '新建排课'],
    ['约球组局', '添加约球'],
    ['赛事组织', '发布比赛'],
  ] as const) {
    await button(page, list).first().click();
    await button(page, /^周六/).first().click();
    for (const press of presses) await button(page, press).click();
    await expect(page.getByRole('heading', { name: presses.at(-1) })).toBeVisible();
    // The form takes a store that is still in scope, and the day chosen on the list before it.
    await expect(text(page, /中关村店/)).toBeVisible();
    await expect(page.getByRole('button', { name: /周六/, pressed: true })).toBeVisible();
    // One step back leaves the form for the list, the second returns home for the next round.
    await page.goBack();
    await page.goBack();
  }
});

test('court bookings are those of the stores that the operations post looks at', async ({ page, signIn }) => {
  await signIn(PEOPLE.operations);
  await page.goto('/work');
  await leaveOutOfScope(page, /朝阳公园店/);
  await button(page, '订场记录').first().click();
  const bookings = page.getByRole('article');
  await expect(bookings.filter({ hasText: /中关村店|望京店/ })).toHaveCount(10);
  // Ten rows match the two stores and ten rows are there in all, so none belongs to a store left
  // out.
  await expect(bookings).toHaveCount(10);
});

test("finance's counts change with its decisions, and one that fails does not hide the others", async ({
  page,
  backend,
  signIn,
}) => {
  // Only the card operations fail; the other tiles must still show their counts.
  await backend.pull('route-fails', { path: '/api/cards/operations' });
  await signIn(PEOPLE.finance);
  await page.goto('/work');
  await tab(page, '我的').click();
  await expect(tile(page, '卡异动待审')).toHaveText('卡异动待审—无权限');
  await expect(tile(page, '发票待开具')).toBeDisabled();
  const waiting = tile(page, '收款待确认');
  // Waits for a digit at the end, because the text is read just once below.
  await expect(waiting).toHaveText(/\d$/);
  // Drops all but the digits, so that a tile reading 收款待确认 and 3 gives 3.
  const count = Number((await waiting.innerText()).replace(/\D/g, ''));

  await tile(page, '线下收款待确认').click();
  await expect(button(page, /，查看详情$/)).toHaveCount(count);
  await button(page, /，查看详情$/)
    .first()
    .click();
  await button(page, '确认收款').click();
  await button(page, '确认实际到账').click();
  await expect(button(page, '确认收款')).toBeHidden();
  // Goes back over two entries at once, from the payment's details to the home.
  await page.evaluate(() => history.go(-2));
  // With 3 waiting before, the tile must now say 2.
  await expect(waiting).toHaveText(`收款待确认${count - 1}`);
});

test("a store's home shows its day, and a lesson that could not be read is not called full", async ({
  page,
  backend,
  signIn,
}) => {
  await backend.pull('route-fails', { path: '/api/schedules', message: '课表暂时无法读取' });
  await signIn(PEOPLE.manager);
  await page.goto('/work');
  // Two parts of the home need the lessons, and each reports the failure.
  await expect(text(page, '课表暂时无法读取')).toHaveCount(2);
  // This line would claim that there are no free places, which nobody knows while the lessons are
  // unread.
  await expect(text(page, '今日暂无可邀约的剩余学位')).toBeHidden();
  await expect(section(page, '本月目标')).toContainText(/本月营收[\d.]+%/);

  await backend.pull('routes-recover');
  await page.reload();
  await expect(tile(page, '今日课程')).toHaveText(/\d$/);
  await tile(page, '差人开课').first().click();
  await expect(page).toHaveURL(/schedules\?focus=risk&date=/);
});

test('the spending ranking opens its first member beside it, and starts anew with each threshold', async ({
  page,
  signIn,
}) => {
  await page.setViewportSize(TABLET);
  await signIn(PEOPLE.owner);
  await page.goto('/work/hq/member-spend');
  await expect(text(page, /消费满 100,000.00 元的会员共 2 人/)).toBeVisible();
  await expect(text(page, '13910583327')).toBeVisible();

  await button(page, '不限金额').click();
  await button(page, '下一页').click();
  // The second page begins with the 21st member, so a page holds twenty.
  await expect(button(page, /^21 /)).toBeVisible();
  // Chosen while on the second page, so the list has to go back to its start. Here nobody reaches
  // the threshold, and both the count and the sum are zero.
  await button(page, '50 万以上').click();
  await expect(text(page, '没有达到门槛的会员')).toBeVisible();
  await expect(text(page, /共 0 人，合计 ¥0.00$/)).toBeVisible();
});
