/*
 * Walks the entry to a tournament in the browser, from the form to the payment, the refund or the
 * organizer's review. The page plays the person who enters, while `backend` plays the others: a
 * rival who is quicker, a route that fails, a clock that moves on. Most walks end in the list of
 * the person's own entries, whose words show what state the entry has reached. Each walk has a
 * fresh backend, so entries and places taken in one do not affect the next.
 */
import type { Page } from '@playwright/test';

import { EVENT, TOURNAMENT } from '../../backend/platform/tournament/cast.ts';
import {
  answerAlert,
  button,
  expect,
  listItem,
  PEOPLE,
  sheet,
  tab,
  test,
  text,
  textbox,
} from '../testing/test.ts';

/**
 * Goes straight to the form, past the list, the notice and the choice of an event that the first
 * walk clicks through.
 */
const openForm = (page: Page, id: number, eventId: number) =>
  page.goto(`/tournament/${id}/entry?event_id=${eventId}`);

test('a member finds a tournament, enters, pays, is refunded and may enter again', async ({
  page,
  backend,
  signIn,
}) => {
  await signIn(PEOPLE.rival);
  await page.goto('/tournament');
  await tab(page, '报名中').click();
  await listItem(page, '晨光杯').click();
  await button(sheet(page, '赛事通知'), '我知道了').click();
  await button(page, '立即报名').click();
  // A locator is looked up anew at each use, so this one still serves after several page loads, at
  // the end of the walk.
  const men = page.getByRole('group', { name: '男子单打 4.0' });
  await button(men, '报名').click();

  // The value is awaited first, so that the lock is checked on a form that has already filled in
  // the name.
  await expect(textbox(page, '姓名（实名）')).toHaveValue('周子航');
  await expect(textbox(page, '姓名（实名）')).not.toBeEditable();
  await button(page, '提交报名').click();
  await expect(page).toHaveURL(/\/payment\?orderId=/);

  // Leaves the payment page without paying: the entry has to be found again as unpaid, and be
  // payable from the list.
  await page.goto('/tournament/my');
  await expect(listItem(page, '晨光杯')).toContainText('在线待支付');
  await button(page, '继续支付').click();
  await button(page, '确认支付').click();
  await answerAlert(page, '微信支付', '确认支付');
  await expect(page.getByText('支付成功').first()).toBeVisible();
  await page.goto('/orders');
  await expect(text(page, '晨光杯业余网球公开赛 · 男子单打 4.0').first()).toBeVisible();

  await page.goto('/tournament/my');
  await expect(listItem(page, '晨光杯')).toContainText(/已通过.*¥150.00.*已支付/);
  await button(listItem(page, '晨光杯'), '取消报名').click();
  // Two alerts follow each other. The first names the amount and is answered with 确认取消; the second
  // reports the refund and is closed with the default 确定.
  await answerAlert(page, '你已支付报名费 ¥150.00', '确认取消');
  await answerAlert(page, '已提交退款申请');
  await expect(listItem(page, '晨光杯')).toContainText('退款处理中');

  // Moves the backend's clock on instead of waiting for the refund in real time. The reload then
  // fetches the state that has come of it.
  await backend.pull('clock-moves', { minutes: 3 });
  await page.reload();
  await tab(page, '已结束').click();
  await expect(listItem(page, '晨光杯')).toContainText('已取消');
  await page.goto(`/tournament/${TOURNAMENT.open}/signup`);
  // A cancelled entry must not block a new one. While an entry stands, the button reads 已报名 and is
  // disabled, as the last walk shows.
  await expect(button(men, '报名')).toBeEnabled();
});

test('the last place goes while the form is filled: it keeps what was typed, and saves it once', async ({
  page,
  backend,
  signIn,
}) => {
  await signIn(PEOPLE.newcomer);
  await openForm(page, TOURNAMENT.badminton, EVENT.badmintonSingles);
  await textbox(page, '姓名（实名）').fill('许安然');
  // Ten digits, one fewer than the number filled in below, so the form has to refuse it.
  await textbox(page, '手机号').fill('1380000000');
  await button(page, '提交报名').click();
  await answerAlert(page, '请填写正确的手机号');
  await textbox(page, '手机号').fill('13800000003');
  await page.getByRole('radio', { name: '女' }).click();

  const other = { event_id: EVENT.badmintonSingles, use_athlete_profile: true };
  // The rival takes the last place over the API while the form stands open, so the form learns of
  // it only from its own submission.
  await backend.callAs(PEOPLE.rival, `POST /v1/platform/tournament/${TOURNAMENT.badminton}/entries`, other);
  await button(page, '提交报名').click();
  await answerAlert(page, '该项目名额已满');

  const saves: unknown[] = [];
  page.on(
    'request',
    (request) => request.method() === 'POST' && request.url().endsWith('/entrants') && saves.push(request),
  );
  // Both clicks run inside one `evaluate`, back to back, with no time for a reply in between. Two
  // clicks by Playwright would each wait until the button is ready, and could miss what a double
  // tap does. One saved request has to come of it.
  await button(page, '保存').evaluate((save: HTMLElement) => [save.click(), save.click()]);
  await answerAlert(page, '已保存到常用报名人');
  expect(saves).toHaveLength(1);
  await button(page, '常用报名人').click();
  await expect(sheet(page, '选择常用报名人')).toContainText('13800000003');
});

test('saved entrants that come late leave what was typed meanwhile', async ({ page, signIn }) => {
  await signIn(PEOPLE.regular);
  // The route has to be held before the form opens. Once `late` is resolved, later requests pass
  // straight through, so the reload below needs no other route.
  const late = Promise.withResolvers<void>();
  await page.route('**/v1/platform/tournament/entrants', (route) =>
    late.promise.then(() => route.continue()),
  );
  await openForm(page, TOURNAMENT.badminton, EVENT.badmintonSingles);
  await textbox(page, '姓名（实名）').fill('林晓风');
  late.resolve();
  // The button is the sign that the entrants have arrived. Without this wait the name would be
  // checked before anything could have overwritten it.
  await expect(button(page, '常用报名人')).toBeVisible();
  await expect(textbox(page, '姓名（实名）')).toHaveValue('林晓风');

  await page.reload();
  // The counterpart: with nothing typed, the form fills in 林晓雨, so the late data did carry a name
  // other than the typed 林晓风.
  await expect(textbox(page, '姓名（实名）')).toHaveValue('林晓雨');
});

test('a pair pays on arrival, and the page tells what has changed since an earlier entry', async ({
  page,
  signIn,
}) => {
  await signIn(PEOPLE.regular);
  await openForm(page, TOURNAMENT.open, EVENT.mixed);
  // The member's own half of the pair is filled in by the form; only the partner has to be typed.
  await expect(textbox(page, '姓名（实名）')).toHaveValue('林晓雨');
  await textbox(page, '搭档姓名').fill('周子航');
  await page.getByRole('radio', { name: /到店付款/ }).click();
  await button(page, '提交报名').click();
  await answerAlert(page, '报名成功，请到店支付报名费', '查看我的报名');
  await expect(listItem(page, '林晓雨 / 周子航')).toContainText('到店待付款');

  await listItem(page, '赛事信息在你报名后有更新').click();
  await button(sheet(page, '赛事通知'), '我知道了').click();
  await button(page, /查看我报名时的版本/).click();
  // The `s` flag lets `.` cross line breaks, so the pattern checks the order on whatever lines the
  // words stand: the old rules after 报名时, then 现在, and 如遇雨雪 after that.
  await expect(sheet(page, '我报名时的版本')).toContainText(/竞赛规程已更新报名时.*现在.*如遇雨雪/s);
});

test('a newcomer completes her player profile on the way, and is entered under its name', async ({
  page,
  signIn,
}) => {
  await signIn(PEOPLE.newcomer);
  await openForm(page, TOURNAMENT.regulars, EVENT.regularsSingles);
  await button(page, '提交报名').click();
  await answerAlert(page, '请先完善选手档案', '去完善');
  await button(page, '选择生日').click();
  await page.getByRole('radio', { name: '1998年' }).click();
  await button(page, '确定').click();
  await page.getByLabel('报名实名').fill('许真名');
  await button(page, '保存档案').click();
  await expect(button(page, '编辑个人资料')).toBeVisible();

  // Returns to the form through the history. It has to show the name that was just saved, and not
  // go on with the profile it found missing.
  await page.goBack();
  await expect(textbox(page, '姓名（实名）')).toHaveValue('许真名');
  await button(page, '提交报名').click();
  await answerAlert(page, '请留意赛事通知与办赛方审核结果', '查看我的报名');
  await expect(listItem(page, '许真名')).toContainText('待审核');
});

test('after an entry without an answer the next one asks first, and then leads to the payment', async ({
  page,
  backend,
  signIn,
}) => {
  const fault = { path: `/v1/platform/tournament/${TOURNAMENT.open}/entries`, times: 1 };
  await signIn(PEOPLE.regular);
  await openForm(page, TOURNAMENT.open, EVENT.rookies);
  await expect(textbox(page, '姓名（实名）')).toHaveValue('林晓雨');
  // Pulled once the form is filled, and without a `message`, so the form has no refusal to show
  // and reports an unknown result instead.
  await backend.pull('route-fails', fault);
  await button(page, '提交报名').click();
  await answerAlert(page, '操作结果待确认', '知道了');

  await button(page, '提交报名').click();
  // The same press now brings a question, and 再次提交 is what leads on to the payment.
  await answerAlert(page, '上次的结果还没有确认', '再次提交');
  await expect(page).toHaveURL(/\/payment\?orderId=/);
  await expect(text(page, '晨光杯业余网球公开赛 · 新秀组单打')).toBeVisible();
});

test('a parent enters a child once, and has it at hand for the next event', async ({ page, signIn }) => {
  // Here a part of the group's name is enough, unlike in the exact `group` helper of the tests, so
  // 单打 finds its event.
  const event = (name: string) => page.getByRole('group', { name });
  await signIn(PEOPLE.newcomer);
  await page.goto(`/tournament/${TOURNAMENT.regulars}/signup`);
  await button(event('单打'), '报名').click();
  await page.getByRole('radio', { name: /代报名/ }).click();
  await textbox(page, '姓名（实名）').fill('许小北');
  await textbox(page, '手机号').fill('13800000003');
  await page.getByRole('radio', { name: '女' }).click();
  await button(page, '提交报名').click();
  await answerAlert(page, '报名已提交', '查看我的报名');

  await page.goto(`/tournament/${TOURNAMENT.regulars}/signup`);
  // The child's entry uses up 单打 for this account, so the second entry has to go to 双打.
  await expect(event('单打')).toContainText('待审核');
  await expect(button(event('单打'), '已报名')).toBeDisabled();
  await button(event('双打'), '报名').click();
  await button(page, '常用报名人').click();
  // The child was never saved by hand: having been entered once is enough to be listed here.
  // Choosing the name also has to switch the form to 代报名.
  await button(page, /^许小北/).click();
  await expect(page.getByRole('radio', { name: /代报名/ })).toBeChecked();
  await textbox(page, '搭档姓名').fill('许小南');
  await button(page, '提交报名').click();
  await answerAlert(page, '报名已提交', '查看我的报名');
  await expect(listItem(page, '许小北 / 许小南')).toBeVisible();
});
