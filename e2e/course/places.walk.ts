import { LESSON } from '../../backend/platform/course/cast.ts';
import { STORE_PLAY } from '../../backend/platform/groupplay/cast.ts';
import {
  answerAlert,
  button,
  expect,
  group,
  listItem,
  PEOPLE,
  sheet,
  STORE,
  test,
  text,
} from '../testing/test.ts';

const sid = STORE.chaoyang;

test.beforeEach(({ signIn }) => signIn(PEOPLE.regular));

test('a place in a lesson, in a play and with a coach leads to its payment or its order', async ({
  page,
}) => {
  await page.goto(`/course/${LESSON.open}?sid=${sid}`);
  await button(page, '立即报名').click();
  await button(page, '确认下单').click();
  await expect(button(page, '确认支付')).toBeVisible();
  await expect(text(page, /成人网球入门班/)).toBeVisible();

  await page.goto(`/groupplay/${STORE_PLAY.open}?sid=${sid}`);
  await button(page, '报名加入').click();
  await expect(button(page, '确认支付')).toBeVisible();

  await page.goto('/coach/book?id=2');
  await page.getByRole('checkbox').last().click();
  await button(page, '提交预约').click();
  await answerAlert(page, '预约已提交', '查看订单');
  await expect(text(page, /^网球私教 · 苏禾 \d\d:00-\d\d:00$/)).toBeVisible();
});

test('waits are joined and left, and a booking is cancelled', async ({ page }) => {
  await page.goto(`/course/${LESSON.waitlist}?sid=${sid}`);
  await button(page, '加入候补').click();
  const order = sheet(page, '确认订单');
  await order.getByRole('radio', { disabled: false }).first().click();
  await button(order, '加入候补').click();
  await answerAlert(page, '已加入候补', '好的');

  await page.goto(`/groupplay/${STORE_PLAY.waitlist}?sid=${sid}`);
  await button(page, '加入候补').click();
  await answerAlert(page, '已加入候补', '好的');

  await page.goto('/alternate');
  const wait = page.getByRole('group', { name: '正反手进阶小班' });
  await button(wait, '取消候补').click();
  await answerAlert(page, '的候补吗', '取消候补');
  await expect(text(wait, '已取消')).toBeVisible();

  await page.goto('/course/my');
  await button(page.getByRole('group', { name: /^正反手进阶小班/ }).first(), '取消预约').click();
  await answerAlert(page, /正反手进阶小班」吗？\n7月21日 周二 19:00-20:30/, '取消预约');
  await expect(text(page, '释放中')).toBeVisible();
});

test('waits at two stores stand together, one that cannot be read is missed, and a place that was won is paid', async ({
  page,
  backend,
}) => {
  const wish = { stadium_id: STORE.haidian, schedule_id: LESSON.waitlistElsewhere, is_alternate: true };
  await backend.callAs(PEOPLE.regular, 'POST /v1/platform/schedule/book', wish);
  let isCut = true;
  await page.route('**/alternate/list', (route) =>
    isCut && route.request().postDataJSON().stadium_id === STORE.haidian ? route.abort() : route.continue(),
  );
  await page.goto('/alternate');
  const wait = group(page, '发球专项课');
  await expect(group(page, '双打战术训练营')).toContainText('朝阳公园店');
  await expect(text(page, '部分候补加载失败')).toBeVisible();
  await expect(wait).toBeHidden();
  isCut = false;
  await button(page, '重试').click();
  await expect(wait).toContainText('中关村店');
  await expect(group(page, '双打战术训练营')).toBeVisible();
  await expect(text(page, '部分候补加载失败')).toBeHidden();

  await backend.pull('lesson-place-frees', { lessonId: LESSON.waitlistElsewhere });
  await page.reload();
  await button(wait, '去支付').click();
  await button(listItem(page, '发球专项课'), '去支付').click();
  await button(page, '确认支付').click();
  await answerAlert(page, '订单已支付完成', '完成');
  await page.goto('/alternate');
  await expect(wait).toContainText('已兑现');
});

test('a place whose answer was lost is found on the screen that the alert opens', async ({
  page,
  backend,
}) => {
  await backend.pull('reply-is-lost', { path: '/v1/platform/schedule/book' });
  await page.goto(`/course/${LESSON.open}?sid=${sid}`);
  await button(page, '立即报名').click();
  await button(page, '确认下单').click();
  await answerAlert(page, '操作结果待确认', '查看我的订单');
  const order = page.getByRole('listitem').filter({ hasText: '成人网球入门班' }).first();
  await button(order, '去支付').click();
  await expect(text(page, '选择支付方式')).toBeVisible();

  await backend.pull('reply-is-lost', { path: '/v1/platform/group_play/book' });
  await page.goto(`/groupplay/${STORE_PLAY.waitlist}?sid=${sid}`);
  await button(page, '加入候补').click();
  await answerAlert(page, '操作结果待确认', '查看我的候补');
  await expect(page.getByRole('group', { name: '夜场双打轮转局' })).toContainText('候补中');
});
