/*
 * Walks the office side of HR: stock and purchases, attendance, notices, referrals with their
 * rewards, and employee dossiers. Where a second person matters, they get a phone of their own,
 * and the test checks that one side's action shows on the other. The tests are independent of each
 * other and sign in for themselves, but within a test the figures build on earlier steps, so a
 * changed amount has to be followed down to the last expectation.
 */
import type { Page } from '@playwright/test';

import { today } from '../../../backend/core/clock.ts';
import { scanQrCode } from '../../testing/scanQrCode.ts';
import { answerAlert, button, expect, PEOPLE, sheet, test, text, textbox } from '../../testing/test.ts';
import { phoneOf } from '../finance/steps.ts';

const tick = (page: Page, name: string | RegExp) => page.getByRole('checkbox', { name }).click();

test('the rest of a purchase is received once though its reply is lost, and shows in stock and report', async ({
  page,
  signIn,
}) => {
  await signIn(PEOPLE.hr);
  await page.goto('/work/hr/items');
  await button(page, '盘点与补货').click();
  const balls = page.getByRole('group', { name: '训练用网球' });
  await button(page, '全部').last().click();
  await button(balls, '设置预警线').click();
  await textbox(page, '库存预警线（0 表示关闭提醒）').fill('15');
  await button(page, '保存设置').click();
  // The stock of 13 lies below the new line of 15, which is what marks the item for refilling.
  await expect(balls).toContainText(/需补货13 桶/);

  await button(balls, '查看并办理').click();
  await button(page, '采购与验收').click();
  await button(page, /^办理事项/).click();
  await text(page, '验收入库 · 待收 6 · ¥1,680.00').click();
  // The quantity is filled in with what is still to come. Accepting these 6 brings the purchase to
  // 10 received and 0 open, so 4 had come before.
  await expect(textbox(page, '本次验收数量')).toHaveValue('6');
  await textbox(page, '验收凭证与说明').fill('第二批到货');
  await button(page, '确认验收入库').click();
  await expect(text(page, /已收 10\s待收 0/)).toBeVisible();

  await textbox(page, '采购总额（元）').fill('990');
  await textbox(page, '采购用途').fill('寒假班备货');
  await button(page, '提交采购申请').click();
  await expect(text(page, '待审批')).toBeVisible();
  await button(page, '关闭弹窗').click();
  await button(page, '月度统计').click();
  // 13 and the 6 received make 19. A receipt booked twice would read 25, and the purchase just
  // applied for does not count while it awaits approval.
  await expect(text(page, /现存 19 桶/)).toBeVisible();
});

/**
 * The page opens on the current month. On the first of a month yesterday belongs to the one
 * before, as on 1 March, so the test has to page back.
 */
async function openYesterday(phone: Page) {
  await phone.goto('/work/hr/attendance');
  if (today().endsWith('-01')) await button(phone, '上个月').click();
}

test('HR explains an anomaly, and only somebody else can approve it', async ({
  page,
  browser,
  backend,
  signIn,
}) => {
  await signIn(PEOPLE.hr);
  await openYesterday(page);
  await button(page, '提交整改 / 外勤说明').first().click();
  await textbox(page, '核验依据 / 处理意见').fill('已核对门禁记录');
  await button(page, '保存处理结果').click();
  // Two entries wait for review, yet HR gets no button to approve, not even for the one explained
  // just now.
  await expect(text(page, '待复核')).toHaveCount(2);
  await expect(button(page, '复核通过')).toHaveCount(0);

  const owner = await phoneOf(browser, backend, PEOPLE.owner);
  await openYesterday(owner);
  await button(owner, '复核通过').last().click();
  await textbox(owner, '核验依据 / 处理意见').fill('情况属实');
  await button(owner, '保存处理结果').click();
  // One approval takes the count from 2 to 1, and the explanation typed by HR is no longer shown.
  await expect(text(owner, '待复核')).toHaveCount(1);
  await expect(text(owner, '已核对门禁记录')).toBeHidden();
  await owner.close();
});

test('a missing clock-out is picked on the calendar and waits for review', async ({ page, signIn }) => {
  await signIn(PEOPLE.hr);
  await openYesterday(page);
  await button(page, '录入或更正考勤').first().click();
  await button(page, /^实际上下班/).click();
  // tick only clicks, so it can also clear a box. Here it takes away the open end, so that a day
  // and an hour can be chosen for the clock-out.
  await tick(page, '结束不限');
  await button(page, today(-1)).click();
  await button(page, /^结束时间/).click();
  await button(page, '17 点').click();
  await button(page, /^确定 /).click();
  await textbox(page, '核验依据 / 处理意见').fill('已核对门禁记录');
  await button(page, '保存处理结果').click();
  // The clock-in of 08:52 stays as recorded and only the end is filled in; the original finding
  // remains readable beside it.
  await expect(text(page, /^实际 .* 08:52 — .* 17:00$/)).toBeVisible();
  await expect(text(page, '原记录：下班缺卡')).toBeVisible();
});

test('a drafted notice stops its recipient until they confirm it, and HR sees that they did', async ({
  page,
  browser,
  backend,
  signIn,
}) => {
  await signIn(PEOPLE.hr);
  await page.goto('/work/hr/notices');
  await button(page, '发布').click();
  // This makes the notice one that must be confirmed, which is what stops the coach at the
  // workbench later on.
  await tick(page, /^必须确认/);
  await tick(page, /中关村/);
  await tick(page, /^所选门店的全部员工/);
  await textbox(page, '标题').fill('周六提前开馆');
  const content = textbox(page, '内容');
  // Delays one draft by 1.5 seconds, so that the text below is typed while the draft is under way.
  // The late draft must not replace it.
  await backend.pull('route-is-late', { path: '/api/hr/notices/draft', ms: 1500, times: 1 });
  await button(page, 'AI 帮写').click();
  await content.fill('7:00 开馆');
  await expect(text(page, /^你刚才改了内容/)).toBeVisible();
  await button(page, 'AI 帮写').click();
  // The second draft does replace the text, and this brings back what was typed. The third is kept
  // and published.
  await button(page, '恢复我写的').click();
  await expect(content).toHaveValue('7:00 开馆');
  await button(page, 'AI 帮写').click();
  // [^] matches line breaks too, so the greeting and the numbered item may stand on different
  // lines.
  await expect(content).toHaveValue(/各位同事[^]*1\. 7:00 开馆/);
  await button(page, /^发布给 \d+ 人/).click();
  await expect(sheet(page, '发布行政通知')).toBeHidden();

  const coach = await phoneOf(browser, backend, PEOPLE.coach);
  await coach.goto('/work');
  await button(coach, '我已阅读并确认无误').click();
  await expect(button(coach, '我已阅读并确认无误')).toBeHidden();
  await coach.close();

  await page.reload();
  await button(page, /^已确认 1 \/ \d/).click();
  await expect(text(page, /^马骁 · 已确认/)).toBeVisible();
  // The first reminder of the day goes out; the second is turned down with other words.
  for (const words of ['已再次提醒', '今天已经提醒过了']) {
    await button(page, '再提醒未确认的人').click();
    await answerAlert(page, words);
  }
});

test("an applicant scans a poster and shows on its maker's board", async ({ page, browser, signIn }) => {
  await signIn(PEOPLE.advisor);
  await page.goto('/work/referrals');
  await button(page, '生成我的推荐码').click();
  await button(page, '生成海报').first().click();
  const poster = page.getByRole('img', { name: /招聘海报$/ });
  // Scans again and again until the code reads as a referral link with a job in it, since the
  // poster may not be drawn at once.
  await expect.poll(() => scanQrCode(poster)).toMatch(/\/referral\/\w+\?job=\d+$/);

  const applicant = await browser.newPage();
  await applicant.goto(await scanQrCode(poster));
  // The same visitor loads the page twice, yet the board below must count one person.
  await applicant.reload();
  await textbox(applicant, '姓名').fill('陆一帆');
  await textbox(applicant, '手机号').fill('13700000199');
  await button(applicant, '提交申请').click();
  await expect(text(applicant, '申请已提交')).toBeVisible();
  await applicant.close();

  await page.reload();
  // The advisor sees the applicant's name masked after its first character.
  await expect(page.getByRole('group', { name: '陆**' })).toContainText('已投递');
  await expect(text(page, '分享 0 次 · 浏览 1 人 · 申请 1 人 · 入职 0 人')).toBeVisible();
});

test('a reward is approved and paid, and its referrer reads so', async ({
  page,
  browser,
  backend,
  signIn,
}) => {
  await signIn(PEOPLE.owner);
  await page.goto('/work/hr/referral-rewards');
  await button(page, '办理奖励').click();
  await textbox(page, '依据 / 实际流水及凭证说明').fill('按销售岗标准');
  // Pressed without an amount to meet the refusal; the reason typed before is not entered again
  // for the second try.
  await button(page, '核定奖励').click();
  await expect(text(page, '金额最多保留两位小数')).toBeVisible();
  await textbox(page, '奖励金额（元）').fill('600');
  await button(page, '核定奖励').click();
  await expect(text(page, '待支付')).toBeVisible();
  await button(page, '办理奖励').click();
  await textbox(page, '依据 / 实际流水及凭证说明').fill('流水尾号 8820');
  await button(page, '登记实际支付').click();
  await expect(text(page, '已登记支付')).toHaveCount(2);

  const coach = await phoneOf(browser, backend, PEOPLE.coach);
  await coach.goto('/work/referrals');
  // The ¥600 paid just now is part of ¥1,100, so ¥500 had been paid before.
  await expect(text(coach, '已发放奖励 ¥1,100.00 · 待发放 ¥0.00')).toBeVisible();
  // The coach may read the sum of their own rewards, but not open the page where rewards are
  // handled.
  await coach.goto('/work/hr/referral-rewards');
  await expect(text(coach, '当前账号暂无此项权限')).toBeVisible();
  await coach.close();
});

test('a dossier takes tags with a reason, and leads on to its cases', async ({ page, signIn }) => {
  await signIn(PEOPLE.hr);
  await page.goto('/work/hr/employees');
  await textbox(page, '姓名、手机号、工号、标签').fill(PEOPLE.withNotices.name);
  await button(page, '查看统一档案').click();
  await button(page, /^档案标签/).click();
  // Mixes both kinds of comma, spaces, a repeated tag and empty entries. What remains is 新秀 and
  // 骨干, in the order of their first mention.
  await textbox(page, '标签（逗号分隔）').fill('新秀，骨干, 新秀 ,,');
  await textbox(page, '修改原因').fill('转正评估');
  await button(page, '保存标签').click();
  await expect(text(page, '新秀 · 骨干')).toHaveCount(2);
  await button(page, '员工历程').click();
  await expect(text(page, /档案标签改为「新秀、骨干」：转正评估/)).toBeVisible();
  await button(page, /^转正 · 已归档/).click();
  await expect(sheet(page, '员工全周期')).toContainText(PEOPLE.withNotices.name);
});
