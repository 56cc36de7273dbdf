/*
 * Walks lessons and coach hours through booking, waiting, payment, check-in, handing on a seat and
 * review. The browser shows one member's side, while `callAs` acts for a member directly on the
 * backend and the pulls play the door, the payment and the passing of time. The regular member is
 * signed in before each test, and a test that needs somebody else on screen signs in again. Dates
 * are read from the lesson itself, so the walks do not hang on the day they run.
 */
import { LESSON } from '../../backend/platform/course/cast.ts';
import { payByWechat } from '../groupplay/steps.ts';
import {
  answerAlert,
  button,
  expect,
  PEOPLE,
  pressBrowserBack,
  sheet,
  STORE,
  test,
  text,
} from '../testing/test.ts';

const lessonPage = (id: number) => `/course/${id}?sid=${STORE.chaoyang}`;

test.beforeEach(({ signIn }) => signIn(PEOPLE.regular));

test('a member waits, is given a place, offers it, keeps it, checks in and reviews', async ({
  page,
  backend,
}) => {
  await page.goto(lessonPage(LESSON.waitlist));
  await button(page, '加入候补').click();
  const order = sheet(page, '确认订单');
  await expect(button(order, '加入候补')).toBeDisabled();
  // Some of the choices are disabled. The first enabled one is taken, and the sheet's button stays
  // disabled until then.
  await order.getByRole('radio', { disabled: false }).first().click();
  await button(order, '加入候补').click();
  await answerAlert(page, '现在不扣费', '好的');

  // With a place freed, the waiting member is given it, and the lesson turns up among their
  // courses.
  await backend.pull('lesson-place-frees', { lessonId: LESSON.waitlist });
  const { schedule_date: day } = await backend.callAs<{ schedule_date: string }>(
    PEOPLE.regular,
    `GET /v1/platform/schedule/${LESSON.waitlist}`,
  );
  const card = page.getByRole('group', { name: `正反手进阶小班 ${day}` });
  // Remembers the time the backend was last moved to, because its clock moves by a difference.
  // Going from 16:00 to 18:45 moves it 165 minutes, and on to 21:10 another 145.
  let time = Date.now();
  async function openMyCoursesAt(clock: string) {
    // The fixed offset makes this the same moment in whatever time zone the tests run.
    const then = Date.parse(`${day}T${clock}+08:00`);
    await backend.pull('clock-moves', { minutes: Math.round((then - time) / 60_000) });
    // The browser's clock is set to the same moment before the page loads, so page and backend
    // agree on which buttons are due. `time` changes only after the difference has been worked out
    // from it.
    await page.clock.setSystemTime((time = then));
    await page.goto('/course/my');
  }

  await openMyCoursesAt('16:00');
  await button(card, '转让名额').click();
  // By 16:00 the deadline of four hours before the lesson is no longer offered, while that of two
  // hours still is.
  await expect(button(page, '开课前4小时')).toBeHidden();
  // The offer is made but its reply is lost. The page calls the outcome unknown, yet the card must
  // then show the offer, since the next step withdraws it.
  await backend.pull('reply-is-lost', { path: '/v1/platform/alternate_cancel/add', times: 1 });
  await answerAlert(page, '转让有效期', '开课前2小时');
  await answerAlert(page, '操作结果待确认', '知道了');
  await button(card, '撤回转让').click();
  await answerAlert(page, '恢复为你保留', '撤回');
  await expect(text(card, '预约成功')).toBeVisible();

  await openMyCoursesAt('18:45');
  await card.getByRole('button', { name: '签到' }).click();
  await expect(text(page, '请将二维码对准场馆签到设备')).toBeVisible();
  await backend.pull('door-scans');
  await button(page, '完成').click();
  await expect(text(card, '已签到')).toBeVisible();

  await openMyCoursesAt('21:10');
  await button(card, '去评价').click();
  await page.getByRole('radio', { name: '服务态度 4 星' }).click();
  await button(page, '提交评价').click();
  await answerAlert(page, '感谢你的评价', '好的');
  await expect(text(card, '已结课')).toBeVisible();
  await expect(button(card, '去评价')).toBeHidden();
});

test('a member without a card finds a lesson that they paid for in 我的课程, and checks in', async ({
  page,
  backend,
  signIn,
}) => {
  const member = PEOPLE.newcomer;
  // Booking and payment happen on the backend, so the page meets a lesson that it has not sold
  // itself.
  const { order } = await backend.callAs<{ order: { platform_order_id: number } }>(
    member,
    'POST /v1/platform/schedule/book',
    { schedule_id: LESSON.open },
  );
  await backend.pull('customer-pays', { orderId: order.platform_order_id });
  const { schedule_date: day, times } = await backend.callAs<{ schedule_date: string; times: string[] }>(
    member,
    `GET /v1/platform/schedule/${LESSON.open}`,
  );
  const start = Date.parse(`${day}T${times[0]}+08:00`);
  // Moves the backend to twenty minutes before the lesson: if it starts in 600 minutes, the clock
  // goes forward 580.
  await backend.pull('clock-moves', { minutes: Math.round((start - Date.now()) / 60_000) - 20 });

  await signIn(member);
  await page.goto('/course/my');
  await button(page, '签到').click();
  await expect(text(page, '请将二维码对准场馆签到设备')).toBeVisible();
  await backend.pull('door-scans');
  await button(page, '完成').click();
  await expect(text(page, '已签到')).toBeVisible();
});

test('the last place goes to somebody else; another lesson leads to its payment', async ({
  page,
  backend,
}) => {
  await page.goto(lessonPage(LESSON.lastPlace));
  await expect(text(page, /余 1 位/)).toBeVisible();
  await button(page, '立即报名').click();
  // The place goes while the order sheet is open, so the page still counts one. The refusal comes
  // on confirming, and the count must then fall to 0.
  await backend.pull('lesson-place-is-taken', { lessonId: LESSON.lastPlace });
  await button(page, '确认下单').click();
  await answerAlert(page, '名额已满');
  await expect(text(page, /余 0 位/)).toBeVisible();

  await page.goto(lessonPage(LESSON.open));
  await button(page, '立即报名').click();
  await button(page, '确认下单').click();
  await expect(page).toHaveURL(/payment\?orderId=\d+/);
  // Kept with its order id, so the last check proves that the same order is continued and no
  // second one was made.
  const payment = page.url();

  await page.goto(lessonPage(LESSON.open));
  await button(page, '继续支付').click();
  await expect(page).toHaveURL(payment);
});

test('a seat on offer goes to the next member who joins the waitlist, and its seller is refunded', async ({
  page,
  backend,
}) => {
  // The other member books the freed place, pays and then offers it. The order matters: the offer
  // has to stand before the regular member joins the waitlist, as that is what turns waiting into
  // a payment.
  await backend.pull('lesson-place-frees', { lessonId: LESSON.waitlist });
  const { order } = await backend.callAs<{ order: { platform_order_id: number } }>(
    PEOPLE.rival,
    'POST /v1/platform/schedule/book',
    { schedule_id: LESSON.waitlist },
  );
  const orderId = order.platform_order_id;
  await backend.pull('customer-pays', { orderId });
  await backend.callAs(PEOPLE.rival, 'POST /v1/platform/alternate_cancel/add', { order_id: orderId });

  await page.goto(lessonPage(LESSON.waitlist));
  await button(page, '加入候补').click();
  const form = sheet(page, '确认订单');
  await form.getByRole('radio', { disabled: false }).first().click();
  await button(form, '加入候补').click();
  await page.getByRole('radio', { name: '微信支付' }).click();
  await payByWechat(page);
  // The buyer's page says nothing of the seller's order, so it is read from the backend as the
  // seller, after the payment.
  expect(await backend.callAs(PEOPLE.rival, `GET /v1/platform/order/${orderId}`)).toMatchObject({
    status: 4,
  });
});

test("a coach's hour is booked and shown in the orders, or refused if somebody was quicker", async ({
  page,
  backend,
}) => {
  await page.goto('/coach/2');
  await expect(text(page, '苏禾')).toBeVisible();
  await button(page, '立即约课').click();
  // A locator is looked up anew at each use, so `last()` below means the last hour on the page at
  // that time.
  const hours = page.getByRole('checkbox');
  await hours.last().click();
  // The other member books the last slot after it was ticked here, so the choice on screen is out
  // of date when it is sent. This relies on the page and the backend listing the slots in the same
  // order.
  const slots = await backend.callAs<{ slot_id: number }[]>(
    PEOPLE.rival,
    'GET /v1/platform/tennis_coach/2/slots',
  );
  await backend.callAs(PEOPLE.rival, 'POST /v1/platform/tennis_coach/book', {
    coach_id: 2,
    slot_ids: [slots.at(-1)?.slot_id],
  });
  await button(page, '提交预约').click();
  await answerAlert(page, '已被预约');

  await hours.last().click();
  // Two hours are booked together, and the order must show them as a single span.
  await hours.nth(-2).click();
  await button(page, '提交预约').click();
  await answerAlert(page, '已发送给教练', '查看订单');
  await expect(text(page, /^网球私教 · 苏禾 \d\d:00-\d\d:00$/)).toBeVisible();
});

test('a sign-up that ends after its lesson was left is reported, and opens no screen over the next lesson', async ({
  page,
  backend,
}) => {
  await page.goto('/course/browse');
  await page.getByRole('tab', { name: /明天/ }).click();
  await text(page, '成人网球入门班').click();
  await button(page, '立即报名').click();
  // The reply takes three seconds, which leaves time to go back and open the other lesson before
  // it arrives.
  await backend.pull('route-is-late', { path: '/v1/platform/schedule/book', ms: 3000, times: 1 });
  await button(page, '确认下单').click();
  // The first press of the back button closes the sheet, which ignores it while it slides in or out.
  await expect(sheet(page, '确认订单')).toBeVisible();
  await pressBrowserBack(page);
  // The sheet must be gone before the next press, or it would swallow that press and the lesson
  // would stay open.
  await expect(page.locator('[aria-modal]')).toHaveCount(0);
  // Not with the app's own arrow, since the router confuses the two lessons only here.
  await pressBrowserBack(page);
  await text(page, '双打战术训练营').click();
  await answerAlert(page, '订单待付款', '知道了');
  await button(page, '立即报名').click();
  // The sheet names the second lesson, so the late reply for the first has not taken its place.
  await expect(sheet(page, '确认订单')).toContainText('双打战术训练营');
});
