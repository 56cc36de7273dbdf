import type { Page } from '@playwright/test';

import { avatarPicture, pictureFile } from '../../../backend/core/pictures.ts';
import { settings } from '../../../backend/settings.ts';
import { LEAD } from '../../../backend/work/leads/cast.ts';
import { MEMBER } from '../../../backend/work/members/cast.ts';
import { TRIAL, TRIAL_LESSON } from '../../../backend/work/trials/cast.ts';
import { pickFiles } from '../../testing/media.ts';
import { scanQrCode } from '../../testing/scanQrCode.ts';
import {
  answerAlert,
  button,
  expect,
  group,
  PEOPLE,
  radio,
  sheet,
  STORE,
  tab,
  test,
  text,
  textbox,
} from '../../testing/test.ts';
import { orderOnDesk, signAtDesk } from '../checkout/sale/steps.ts';
import { fact, phoneOf } from '../finance/steps.ts';
import { switchTo } from '../home/steps.ts';

const { academic, advisor, coach, newcomer, owner } = PEOPLE;

const facts = (page: Page) => page.getByRole('group', { name: '体验信息' });
const bookingPage = (portal: string) => `/work/${portal}/trial-book?scheduleId=${TRIAL_LESSON.tomorrow}`;

async function payShownCode(page: Page) {
  const code = page.getByRole('img', { name: '收款二维码' });
  await expect.poll(() => scanQrCode(code)).toContain('/pay/');
  await page.request.post(await scanQrCode(code));
}

test('an application becomes a lead, a booked trial, a fee collected and a card', async ({
  page,
  browser,
  backend,
  signIn,
}) => {
  test.slow();
  const phone = await phoneOf(browser, backend, newcomer);
  await phone.goto(`/trial/apply?sid=${STORE.chaoyang}`);
  await button(phone, '获取验证码').click();
  await expect(button(phone, /^\d+s$/)).toBeVisible();
  await phone.getByPlaceholder('短信验证码').fill(settings.smsCode);
  await button(phone, '提交申请').click();
  await answerAlert(phone, '申请成功', '查看状态');
  await expect(text(phone, '已提交，等待安排')).toBeVisible();

  await signIn(advisor);
  await page.goto('/work/sales/customers?scope=public');
  await text(page, newcomer.name).click();
  await button(page, /认领/).click();
  await answerAlert(page, '确定认领该客资数据？');
  await answerAlert(page, '认领成功');
  await tab(page, '我的客资').click();
  await text(page, newcomer.name).click();
  await button(page, '预约体验').click();
  // Not every lead can be read directly.
  await backend.pull('route-fails', {
    path: '/api/crm/customers/',
    status: 403,
    message: '无权查看',
    times: 1,
  });
  await button(page, /明天$/).click();
  await page.getByRole('group', { name: /^新手网球体验专场/ }).click();
  await expect(page.getByRole('group', { name: '客户信息' })).toContainText(newcomer.name);
  await button(page, '微信扫码').click();
  await button(page, '确定').click();
  await expect(sheet(page, '微信扫码收体验费')).toContainText('¥99.00');
  await button(page, '关闭').last().click();
  await answerAlert(page, '预约已保留，体验费还没收到', '继续收款');
  await payShownCode(page);
  await button(sheet(page, '微信扫码收体验费'), /^(关闭|已收款，完成)$/)
    .last()
    .click();
  await answerAlert(page, /预约成功.*体验费已收到/, '查看体验详情');
  await expect(fact(page, '体验券码')).toContainText(/TY\d{8}/);
  const detail = page.url();
  await button(page, '返回').click();
  await expect(button(page, '预约体验')).toBeVisible();
  await page.goto(detail);

  await phone.reload();
  await text(phone, '查看体验课订单').click();
  await expect(text(phone, '¥99.00').first()).toBeVisible();

  await button(page, '会员充值').click();
  await radio(page, /24 课时/).click();
  await button(page, '下一步').click();
  await expect(text(page, '马骁（体验带出）')).toBeVisible();
  await button(page, '确定充值').click();
  await signAtDesk(page, '4,080');
  await backend.pull('customer-pays', { orderId: await orderOnDesk(page) });
  await page.goto(detail);
  await expect(facts(page)).toContainText('体验状态：体验成单');
  await phone.goto('/cards');
  await expect(text(phone, /网球课时卡/).first()).toBeVisible();

  const court = await phoneOf(browser, backend, coach);
  await court.goto('/work/coach/converted-members');
  await expect(text(court, newcomer.phone)).toBeVisible();
});

test('a coach books a new customer with a voucher, only once though replies are lost', async ({
  page,
  signIn,
}) => {
  await signIn(coach);
  await page.goto(`/work/coach/schedule/${TRIAL_LESSON.tomorrow}`);
  await button(page, '预约体验').click();
  await expect(button(page, '门店收款')).toBeDisabled();
  await textbox(page, '会员手机号').fill('15901234867');
  await textbox(page, '学员姓名').fill('顾小北');
  await pickFiles(button(page, '添加券图附件'), pictureFile(avatarPicture(3)));
  await expect(button(page, '查看附件 1')).toBeVisible();
  await button(page, '其他平台券').click();
  await button(page, '大众点评').click();
  await textbox(page, '券码').fill('88213450');

  // A slip in the number costs nothing else that was entered.
  await textbox(page, '会员手机号').fill('15901234876');
  await expect(textbox(page, '学员姓名')).toHaveValue('顾小北');
  await button(page, '确定').click();
  await answerAlert(page, '预约失败该券已过期');
  await textbox(page, '券码').fill('88213457');
  await button(page, '确定').click();
  await answerAlert(page, /券实付 ¥99.00/, '取消');

  await button(page, '确定').click();
  await answerAlert(page, '确认平台核销', '确认核销并预约');
  await answerAlert(page, /预约成功体验券码：TY/, '完成');
  await expect(text(page, '报名列表 · 2 人')).toBeVisible();

  await button(page, /本节体验/).click();
  await expect(page.getByRole('heading', { name: '本节体验' })).toBeVisible();
  await group(page, '顾小北').click();
  await expect(fact(page, '平台券')).toContainText('大众点评 · 88213457');
  await button(page, '查看附件 1').click();
  await button(page, '关闭预览').click();
});

test("a trial is picked from the lessons of the customer's store, not of the last one worked in", async ({
  page,
  signIn,
}) => {
  await signIn(owner);
  await page.goto('/work');
  await switchTo(page, '企业后台', '店长工作台');
  await switchTo(page, /朝阳公园店/, '中关村店');
  await switchTo(page, '店长工作台', '企业后台');
  const { id, phone } = LEAD.overdue;
  for (const customer of [
    `store/member/${MEMBER.keen.id}`,
    `sales/customer/${id}?phone=${phone}&scope=all`,
  ]) {
    await page.goto(`/work/${customer}`);
    await button(page, '预约体验').click();
    await expect(button(page, /^切换门店，当前.*朝阳公园店/)).toBeVisible();
  }
});

test('a trial lesson does not become free while the ways to pay are still loading', async ({
  page,
  backend,
  signIn,
}) => {
  await signIn(coach);
  await backend.pull('route-is-late', { path: '/api/trials/payment-options', ms: 4000 });
  await page.goto(bookingPage('coach'));
  await textbox(page, '会员手机号').fill('15901234877');
  await textbox(page, '学员姓名').fill('顾小南');
  await button(page, '确定').click();
  await answerAlert(page, '请选择体验费怎么收');
  await expect(text(page, /^点「确定」后出一张微信收款码，学员扫码付 ¥99\.00/)).toBeVisible();
});

test('a coach works off the trials that wait for feedback', async ({ page, signIn }) => {
  await signIn(coach);
  await page.goto('/work/coach/trials?todo=feedback');
  await expect(group(page, TRIAL.converted.name)).toBeHidden();
  await group(page, TRIAL.completed.name).click();
  await button(page, '写课后反馈').click();
  await textbox(page, '课后教学反馈').fill('  ');
  await button(page, '保存反馈').click();
  await answerAlert(page, '请先填写反馈内容');
  await textbox(page, '课后教学反馈').fill('挥拍放松，建议报入门班');
  await button(page, '保存反馈').click();
  await expect(button(page, '修改课后反馈')).toBeVisible();
  await button(page, '返回').click();
  await expect(group(page, TRIAL.completed.name)).toBeHidden();
});

test('the desk takes cash for an extra place, calls the trial and gives up on it', async ({
  page,
  signIn,
}) => {
  await signIn(academic);
  await page.goto(`${bookingPage('store')}&phone=${MEMBER.keen.phone}`);
  await expect(fact(page, '客户姓名')).toContainText(MEMBER.keen.name);
  await page.getByRole('switch', { name: '占用名额' }).click();
  await textbox(page, '体验价格（元）').fill('49.9');
  await expect(button(page, /^销售顾问/)).toContainText(advisor.name);
  await button(page, '确定').click();
  await answerAlert(page, '请选择收款方式');
  await button(page, '现金').click();
  await button(page, '确定').click();
  await answerAlert(page, '预约成功', '查看体验详情');
  await expect(fact(page, '体验价格')).toContainText('¥49.90');

  await button(page, '修改体验信息').click();
  await button(page, '体验取消').click();
  await textbox(page, '备注').fill('不想来了');
  await button(page, '确定').click();
  await answerAlert(page, '保存失败该体验已收款，请店长或前台在教学计划的报名列表里取消');
  await button(page, '返回').click();
  await button(page, '学员签到').click();
  await radio(page, '已签到').click();
  await expect(facts(page)).toContainText('体验状态：体验完成');

  await button(page, '修改体验信息').click();
  await expect(button(page, '已预约')).toBeDisabled();
  await button(page, '体验失败').click();
  await textbox(page, '备注').fill('嫌远');
  await button(page, '确定').click();
  await expect(facts(page)).toContainText('体验完成 → 体验失败；嫌远');

  await page.goto('/work/store/trials');
  await textbox(page, '姓名 / 手机号').fill(MEMBER.keen.phone);
  await button(page, '搜索').click();
  await expect(text(page, /^当前只看所选日期/)).toBeVisible();
  await button(page, '清除今日').click();
  await expect(group(page, MEMBER.keen.name)).toBeVisible();
  await button(page, '清除搜索').click();
  await button(page, '缴费情况').click();
  await page.getByRole('checkbox', { name: '已付款' }).click();
  await button(page, /^确定/).click();
  await expect(group(page, TRIAL.booked.name)).toBeHidden();
  await expect(group(page, MEMBER.keen.name)).toContainText('体验失败');
});

test('a code that runs out cancels its trial, and an advisor cancels a free one', async ({
  page,
  backend,
  signIn,
}) => {
  await signIn(advisor);
  await page.goto(`/work/sales/trial-detail?id=${TRIAL.booked.id}`);
  await button(page, '取消体验').click();
  await answerAlert(page, '名额会释放', '取消体验');
  await expect(facts(page)).toContainText('体验状态：体验取消');

  await page.goto(`/work/sales/trial-detail?id=${TRIAL.unpaid.id}`);
  await button(page, '继续收体验费（微信扫码）').click();
  await expect(page.getByRole('img', { name: '收款二维码' })).toBeVisible();
  await backend.pull('clock-moves', { minutes: 33 * 60 });
  await expect(text(page, /支付单已经关闭/)).toBeVisible({ timeout: 15_000 });
  await button(page, '关闭').last().click();
  await expect(facts(page)).toContainText('体验状态：体验取消');
});
