/*
 * Drives the court grid and the lights list in a browser as signed-in staff. The tests reach a day
 * through openGrid, find a block by court and start time, and change data behind the page's back
 * with bookCourt and backend.pull. Those about the timed reload install the page clock before
 * signing in, then move it 15 seconds to make the grid ask again. Within a test the steps build on
 * each other, because selections, locks and lights left by one step are what the next one checks.
 */
import { today } from '../../../backend/core/clock.ts';
import { LIGHT } from '../../../backend/work/courts/cast.ts';
import { bookCourt } from '../../booking/bookCourt.ts';
import { answerAlert, button, expect, PEOPLE, STORE, tab, test, text, textbox } from '../../testing/test.ts';
import { switchTo } from '../home/steps.ts';
import { block, GRID, openGrid, repeatWeekly } from './steps.ts';

test('on the largest grid a tap changes one block, and the timed reload keeps selection and place', async ({
  page,
  backend,
  signIn,
}) => {
  // Installed before any page is opened, so that the timers the grid sets are ones that
  // fastForward can drive.
  await page.clock.install();
  await signIn(PEOPLE.owner);
  await openGrid(page, 1);
  await button(page, /^切换门店/).click();
  await text(page, /望京/).click();
  await block(page, '2号场 19:00').click();
  // A locator is resolved anew at each use, so this block serves as a landmark near the end of the
  // grid: its box shifts if the grid scrolls or is laid out differently.
  const last = button(page, /^乒乓4号台 .*-24:00 /);
  await last.scrollIntoViewIfNeeded();
  const head = page.getByRole('group', { name: '乒乓4号台' });
  await expect(head).toBeInViewport({ ratio: 0.9 });
  const place = await last.boundingBox();

  // Runs inside the page and collects the blocks whose attributes or content change after one tap.
  // A change outside a block gives null and is filtered out, so the summary of the selection may
  // change freely. The set counts a block once, however many changes it has.
  const touched = await block(page, '2号场 20:00').evaluate(async (tapped: HTMLElement) => {
    const changed = new Set<Element | null>();
    const watcher = new MutationObserver((changes) =>
      changes.forEach(({ target }) =>
        changed.add(target instanceof Element ? target.closest('[aria-pressed]') : null),
      ),
    );
    watcher.observe(document.body, { subtree: true, childList: true, attributes: true });
    tapped.click();
    // Observer callbacks run as microtasks, so waiting for a timer lets them finish before the set
    // is read.
    await new Promise((done) => setTimeout(done));
    return [...changed].filter(Boolean).map((element) => element?.ariaPressed);
  });
  // One entry, now pressed: the tapped block. A second entry would mean that the tap also touched
  // another block.
  expect(touched).toEqual(['true']);

  // Booked after the selection was made, so the reload brings a visible change while the two
  // picked blocks and the scroll position have to hold.
  await bookCourt(backend, PEOPLE.newcomer, { storeId: STORE.wangjing });
  await page.clock.fastForward(15_000);
  await expect(block(page, '1号场 10:00')).toContainText(PEOPLE.newcomer.name);
  expect(await last.boundingBox()).toEqual(place);
  await expect(text(page, /^已选 2 段/)).toBeVisible();

  // The failure is given no number of times here, so it is lifted with routes-recover before the
  // retry is pressed.
  await backend.pull('route-fails', { path: '/api/spaces/availability', message: '服务器开小差了' });
  await page.clock.fastForward(15_000);
  await expect(text(page, '服务器开小差了')).toBeVisible();
  await backend.pull('routes-recover');
  await button(page, '重试').click();
  await expect(text(page, /^已选 2 段/)).toBeVisible();
  // Polled, because the layout may still be settling after the retry.
  await expect.poll(() => last.boundingBox()).toEqual(place);
});

test('what is picked while the grid reloads stays picked, unless it has been taken', async ({
  page,
  backend,
  signIn,
}) => {
  await page.clock.install();
  await signIn(PEOPLE.academic);
  await openGrid(page, 1);
  await expect(block(page, '2号场 19:00')).toBeVisible();
  await bookCourt(backend, PEOPLE.newcomer);
  // Must be set before the clock moves, since that starts the request. The 1500 ms leave time for
  // both taps to land while the old grid is still shown, on which the block that was just booked
  // can be picked.
  await backend.pull('route-is-late', { path: '/api/spaces/availability', ms: 1500, times: 1 });
  await page.clock.fastForward(15_000);
  await block(page, '1号场 10:00').click();
  await block(page, '2号场 19:00').click();
  await expect(text(page, /^已选 2 段/)).toBeVisible();
  await expect(block(page, '1号场 10:00')).toContainText(PEOPLE.newcomer.name);
  // The late reply takes 1号场 10:00 out of the selection, so two picks become one and 2号场 19:00
  // stays.
  await expect(text(page, /^已选 1 段 .* 2号场 19:00-20:00$/)).toBeVisible();
});

test('a grid that was left open overnight shows the new day', async ({ page, backend, signIn }) => {
  await page.clock.install();
  await signIn(PEOPLE.academic);
  await openGrid(page, 0);
  // The backend moves on 1440 minutes, a full day, while the page's clock moves only 15 seconds.
  await backend.pull('clock-moves', { minutes: 24 * 60 });
  await page.clock.fastForward(15_000);
  // slice(5) drops the year and its dash: 2030-04-09 becomes 04-09.
  await expect(button(page, /^选择预订日期/)).toContainText(today(1).slice(5));
});

test('a weekly lock names the day that it skips, and is lifted from the grid', async ({
  page,
  backend,
  signIn,
}) => {
  // This booking is what the lock has to skip. The grid is opened on day 9, the same weekday one
  // week later, where 1号场 10:00 is still free to pick.
  await bookCourt(backend, PEOPLE.newcomer, { daysAhead: 2 });
  await signIn(PEOPLE.academic);
  await openGrid(page, 9);
  await block(page, '1号场 10:00').click();
  await button(page, '锁定选中').click();
  await button(page, '确定').click();
  await answerAlert(page, '请填写锁定备注');
  await textbox(page, '锁定备注').fill(' 校队训练 ');
  // Three weeks from day 2 are days 2, 9 and 16. Day 2 is booked, so two days are locked and the
  // message names the third.
  await repeatWeekly(page, 2, 3);
  await button(page, '确定').click();
  await answerAlert(
    page,
    new RegExp(`已锁定 2 天，共 2 个时段[^]*${today(2)}：1号场 10:00-11:00 已被预订`),
    '好',
  );

  await expect(block(page, '1号场 10:00')).toContainText('校队训练');
  // A tap on a locked block asks whether to lift the lock, and names who set it, instead of
  // selecting the block.
  await block(page, '1号场 10:00').click();
  await answerAlert(page, `操作人：${PEOPLE.academic.name}`, '确定取消');
  // The pattern is anchored at both ends, so the block must show its price and nothing else.
  await expect(block(page, '1号场 10:00')).toHaveText(/^\d+\.00元$/);
});

test('a weekly lock takes the courts on the same floor', async ({ page, signIn }) => {
  await signIn(PEOPLE.twoBusinesses);
  await page.goto('/work');
  await tab(page, '我的').click();
  await switchTo(page, /^切换商户/, '飞羽运动');
  // Waits for the work page to be back after the switch, before openGrid navigates away from it.
  await expect(button(page, /^工作通知/)).toBeVisible();
  await openGrid(page, 10);
  await button(page, /^切换门店/).click();
  await text(page, /通州/).click();
  await block(page, '室内全场 10:00').click();
  await button(page, '锁定选中').click();
  await textbox(page, '锁定备注').fill('企业联赛');
  await repeatWeekly(page, 10, 2);
  await button(page, '确定').click();
  // One block on days 10 and 17 makes two slots.
  await answerAlert(page, /^操作成功已锁定 2 天，共 2 个时段/, '好');

  const shared = button(page, /10:00-11:00 共用场地，室内全场已占用/);
  // Locking the whole hall also closes two other blocks at 10:00. They name the hall as the
  // reason, and a tap explains this without selecting them.
  await expect(shared).toHaveCount(2);
  await shared.first().click();
  await answerAlert(page, '要用请先处理「室内全场」上的占用');
  await expect(shared.first()).toHaveAttribute('aria-pressed', 'false');
});

test('lights are switched from the grid and from their list', async ({ page, backend, signIn }) => {
  await signIn(PEOPLE.academic);
  await page.goto(GRID);
  await button(page, '1号场照明倒计时开灯').click();
  await button(page, '30分钟').click();
  await button(page, '确定').click();
  await answerAlert(page, '确定开灯？30 分钟后自动关灯。');
  // The 30 minutes have just begun to run down, so the minutes read 29 and the seconds are left
  // open.
  await expect(page.getByRole('group', { name: '1号场' }).first()).toContainText(/00:29:\d\d/);

  await page.goto('/work/store/lights');
  // The name includes the state, so a locator for a lit lamp stops matching once it is off. That
  // is why the result is looked up under a new name.
  const light = (name: string) => page.getByRole('switch', { name });
  await backend.pull('light-device-turns', { lightId: LIGHT.on, device: 'offline' });
  await light('4号场照明，已开灯').click();
  await answerAlert(page, '操作失败灯控设备不在线');
  // This light is on only because the grid switched it on above.
  await light('1号场照明，已开灯').click();
  await answerAlert(page, '操作成功');
  await expect(light('1号场照明，已关灯')).toBeVisible();
  // Switching on asks for a duration first, whereas switching off acts at once.
  await light('6号场照明，已关灯').click();
  await button(page, '10分钟').click();
  await answerAlert(page, '指令已发送');
});
