/*
 * Walks a group buy from joining to the paid balance, and the deletion of a team without members.
 * The manager works on the test's own page, while a sales advisor and the joining customer look at
 * the same order from phones of their own. Refusals come first: a team can neither succeed with
 * too few paid members nor fail while an order is unpaid. The later steps rest on the payments
 * made before them.
 */
import { TEAM } from '../../../backend/work/groupbuy/cast.ts';
import { answerAlert, button, expect, PEOPLE, sheet, test, text, textbox } from '../../testing/test.ts';
import { fact, phoneOf } from '../finance/steps.ts';

test('a group buy succeeds and its balance is paid', async ({ page, browser, backend, signIn }) => {
  // Triples the time limit, as this long walk signs in four people.
  test.slow();
  const { rival } = PEOPLE;
  await signIn(PEOPLE.manager);
  await page.goto('/work/store/group-buy');
  await button(page, /待成团/)
    .filter({ hasText: '入门营' })
    .click();
  await button(page, '拼团成功').click();
  await answerAlert(page, '至少要 2 人付款才能成团');

  await button(page, '代用户参团').click();
  await textbox(page, '手机号或姓名').fill(rival.phone);
  await sheet(page, '选择会员').getByText(rival.name).click();
  await expect(text(page, '应收 200.00 元')).toBeVisible();
  await button(page, '稍后收款').click();
  // A locator is looked up anew at each use, so this one also finds the member's row after the
  // team has moved to the succeeded ones.
  const joined = button(page, /查看详情/).filter({ hasText: rival.name });
  await expect(joined).toContainText('待支付');
  await button(page, '拼团失败').click();
  await answerAlert(page, '有未支付订单，操作失败');

  // The amount in the button and in the alert must be the same, so each payment is checked on both
  // sides of the press.
  async function takeCash(yuan: string) {
    await button(sheet(page, '收款'), '现金').click();
    await button(page, `确认已收到 ${yuan} 元`).click();
    await answerAlert(page, `已登记收款 ${yuan} 元`);
  }

  await joined.click();
  await button(page, '继续支付').click();
  await takeCash('200.00');
  await expect(fact(page, '状态')).toContainText('待成团');
  await button(page, '返回').click();
  // With this member's payment the team has the two people that the alert above asked for.
  await expect(fact(page, '参团人数')).toContainText('2');
  await button(page, '拼团成功').click();
  await answerAlert(page, '操作成功');
  await expect(button(page, /待成团/).filter({ hasText: '入门营' })).toHaveCount(0);

  await button(page, /已成团/)
    .first()
    .click();
  await joined.click();
  await expect(button(page, '支付尾款')).toBeVisible();
  const sales = await phoneOf(browser, backend, PEOPLE.advisor);
  await sales.goto(page.url());
  // The advisor may open the order but is told that the balance is for others to collect.
  await expect(text(sales, '尾款还没付，由店长或运营收取')).toBeVisible();
  await button(page, '支付尾款').click();
  await takeCash('1,080.00');
  await expect(fact(page, '尾款金额')).toContainText('1,080.00元（已付）');
  await page.getByRole('link', { name: /^尾款支付ID/ }).click();
  await expect(fact(page, '订单类型')).toContainText('团购');

  const phone = await phoneOf(browser, backend, rival);
  await phone.goto('/orders');
  await expect(phone.getByText('拼团尾款：成人网球入门营（8 次课）')).toBeVisible();
});

test('a team without members is deleted with a remark, which is kept after a failure', async ({
  page,
  backend,
  signIn,
}) => {
  await signIn(PEOPLE.manager);
  await page.goto(`/work/store/group-buy-detail?id=${TEAM.deserted}`);
  await button(page, '删除拼团').click();
  await button(page, '确定').click();
  await expect(text(page, '请输入备注')).toBeVisible();
  await textbox(page, '备注').fill('没有人了');
  // The deletion fails once, so the same press works the second time, and the remark must survive
  // in between.
  await backend.pull('route-fails', { path: '/api/market', method: 'POST', message: '稍后再试', times: 1 });
  await button(page, '确定').click();
  await answerAlert(page, '稍后再试');
  await expect(textbox(page, '备注')).toHaveValue('没有人了');
  await button(page, '确定').click();
  await answerAlert(page, '操作成功');
  await expect(text(page, '共 12 个团')).toBeVisible();
});
