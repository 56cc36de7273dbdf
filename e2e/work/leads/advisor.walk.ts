/*
 * Follows leads through an advisor's hands: entering, following up, giving up, claiming from the
 * pool and selling a card. Several tests step in through the backend between two presses, so that
 * a colleague, a payment or a lost reply arrives at the moment that matters. The order of those
 * steps is therefore part of each test.
 */
import { LEAD } from '../../../backend/work/leads/cast.ts';
import {
  answerAlert,
  button,
  expect,
  PEOPLE,
  PHONE,
  radio,
  tab,
  TABLET,
  test,
  text,
} from '../../testing/test.ts';
import { orderOnDesk, signAtDesk } from '../checkout/sale/steps.ts';
import { longPress, pick, row } from './steps.ts';

// Both tests run once for each width. The width is in the title because Playwright refuses two
// tests with the same title in a file.
for (const viewport of [PHONE, TABLET]) {
  test(`an advisor enters a lead, follows it up and gives it up, ${viewport.width} wide`, async ({
    page,
    signIn,
  }) => {
    await page.setViewportSize(viewport);
    await signIn(PEOPLE.advisor);
    await page.goto('/work/sales/customers');
    await button(page, '新增客资').click();
    // Names match by part unless exact is set, and the label of the list's search box contains
    // 手机号码 too.
    const phone = page.getByRole('textbox', { name: '手机号码', exact: true });

    await phone.fill(LEAD.colleagues.phone);
    // Nothing has been pressed yet: the number is checked as soon as it is filled in.
    await answerAlert(page, '客资已存在，且他人正在跟进。无法继续');
    await phone.fill('13900001111');
    await button(page, '添加').click();
    await answerAlert(page, '请输入姓名');
    await page.getByRole('textbox', { name: '姓名', exact: true }).fill('钱多多');
    await button(page, '培训').click();
    await button(page, '高').click();
    await pick(page, '来源渠道', '自然到店');
    await page.getByRole('textbox', { name: '咨询内容' }).fill('想给孩子报班');
    await button(page, '添加').click();
    await answerAlert(page, '操作成功');
    // The middle four digits are masked, so 13900001111 reads 139****1111.
    await expect(text(page, '139****1111')).toBeVisible();

    await row(page, '钱多多').click();
    await expect(page.getByRole('heading', { name: '钱多多' })).toBeVisible();
    await button(page, '跟进').click();
    await page.getByRole('textbox', { name: '咨询内容' }).fill('约了周六来看场地');
    await button(page, '明天').click();
    await button(page, '确定').click();
    await answerAlert(page, '操作成功');
    // Only one follow-up was made here, so entering the lead has already left the first record.
    await expect(text(page, '跟进记录 · 2')).toBeVisible();

    await button(page, '跟进').click();
    // The list beside the lead has a chip of that name too.
    await expect(page.getByRole('heading', { name: '跟进', exact: true })).toBeVisible();
    await page.getByRole('textbox', { name: '咨询内容' }).fill('孩子选了足球');
    await button(page, '不跟进').click();
    await button(page, '确定').click();
    // Giving up takes two answers: the first alert asks, the second reports that the lead is back
    // in the pool.
    await answerAlert(page, '不再跟进这条客资？');
    await answerAlert(page, '客资已退回公海');
    await expect(text(page, '标记不跟进')).toBeVisible();
    await expect(text(page, '孩子选了足球').first()).toBeVisible();
    await expect(button(page, '认领')).toBeVisible();
  });

  test(`a lead is lost to a colleague who claims it first, ${viewport.width} wide`, async ({
    page,
    signIn,
    backend,
  }) => {
    const { id: leadId, name } = LEAD.inPool;
    await page.setViewportSize(viewport);
    await signIn(PEOPLE.advisor);
    await page.goto('/work/sales/customers?scope=public');
    await row(page, name).click();
    await button(page, '认领').click();

    // The colleague comes in after the press on 认领 and before the confirmation. The page still
    // believes the lead is free, so the refusal has to come from the backend.
    await backend.pull('colleague-claims-lead', { leadId });
    await answerAlert(page, '确定认领该客资数据？');
    await answerAlert(page, /认领失败.*已被认领/);
    await expect(text(page, '客资不存在或不在你的范围内')).toBeVisible();
    await expect(text(page, name)).toHaveCount(0);
  });
}

test('a lead is claimed from the pool, and is a member once a card is paid', async ({
  page,
  signIn,
  backend,
}) => {
  const { name, phone } = LEAD.inPool;
  await signIn(PEOPLE.advisor);
  await page.goto('/work/sales/customers?scope=public');
  // A long press selects the row instead of opening it, which brings up the button for claiming by
  // number.
  await longPress(page, name);
  await button(page, '认领 1 条').click();
  await answerAlert(page, '已认领 1 条客资');
  await expect(text(page, name)).toHaveCount(0);

  await tab(page, '我的客资').click();
  await button(page, '全部').click();
  await page.getByRole('textbox', { name: '请输入姓名或手机号码查询' }).fill(phone);
  await button(page, '搜索').click();
  await row(page, name).click();
  await expect(page.getByRole('heading', { name })).toBeVisible();

  await button(page, '办卡').click();
  await expect(button(page, `更换会员，当前${name}`)).toBeVisible();
  await radio(page, /12 课时/).click();
  await button(page, '下一步').click();
  await button(page, '确定充值').click();
  await signAtDesk(page, '2,160');
  await button(page, '生成收款二维码').click();
  await expect(text(page, /^请客户用微信扫一扫/)).toBeVisible();
  // The payment needs the order's id, which is read from the page while the payment code is shown.
  await backend.pull('customer-pays', { orderId: await orderOnDesk(page) });
  await answerAlert(page, '客户已完成支付', '留在本页');
  // More than one back button can be in the page at a time; only the one on show can be pressed.
  await button(page, '返回').filter({ visible: true }).click();

  await expect(text(page, '已转会员')).toBeVisible();
  await expect(button(page, '跟进')).toBeHidden();
  await expect(text(page, '购卡列表 · 1')).toBeVisible();
  await button(page, '查看会员').click();
  await expect(text(page, '客户详情')).toBeVisible();
});

test('a follow-up without an answer is not called a failure, nor made twice unasked', async ({
  page,
  backend,
  signIn,
}) => {
  const { id, phone } = LEAD.overdue;
  await signIn(PEOPLE.advisor);
  await page.goto(`/work/sales/customer/${id}?phone=${phone}&scope=mine`);
  const count = text(page, /^跟进记录 · \d+$/);
  // Takes the number out of the heading, so 跟进记录 · 3 gives 3 and the end expects 4. Without digits
  // it would be NaN, and the last check would fail.
  const before = Number(/\d+/.exec(await count.innerText())?.[0]);
  await button(page, '跟进').click();
  await page.getByRole('textbox', { name: '咨询内容' }).fill('约了周日来试课');
  await button(page, '明天').click();
  // Only the answer is lost; the follow-up itself is stored, as the count at the end shows.
  await backend.pull('reply-is-lost', { path: `/api/crm/customers/${id}/follows`, method: 'POST', times: 1 });
  await button(page, '确定').click();
  await answerAlert(page, /操作结果待确认.*请先到「客资详情」查看结果/, '知道了');
  // Pressing again must not send a second follow-up but ask to look at the first. A repeat would
  // make the count rise by 2 instead of 1.
  await button(page, '确定').click();
  await answerAlert(page, '上次的结果还没有确认', '查看客资详情');
  await expect(count.filter({ visible: true })).toHaveText(`跟进记录 · ${before + 1}`);
});

test('a range of days unfolds into view, and narrows the list', async ({ page, signIn }) => {
  await signIn(PEOPLE.advisor);
  await page.goto('/work');
  await button(page, '公海客资').click();
  await expect(text(page, LEAD.inPool.name)).toBeVisible();

  await button(page, '筛选客资').click();
  await button(page, /^加入时间，/).click();
  // Every month has a 28th, so this holds whenever the test runs. It sits low in the calendar, so
  // seeing it means that the calendar has scrolled into view.
  await expect(button(page, /^\d{4}-\d\d-28$/)).toBeInViewport();
  // No lead can have joined tomorrow, so this range has to empty the list.
  await button(page, '明天').click();
  await button(page, '确定').click();
  await expect(text(page, '公海暂无符合条件的客资')).toBeVisible();
});
