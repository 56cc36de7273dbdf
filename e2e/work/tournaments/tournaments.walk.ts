import type { Page } from '@playwright/test';

import { today } from '../../../backend/core/clock.ts';
import { CONTESTANT, CUP } from '../../../backend/work/tournaments/cast.ts';
import {
  answerAlert,
  button,
  expect,
  listItem,
  PEOPLE,
  STORE,
  tab,
  test,
  text,
  textbox,
} from '../../testing/test.ts';
import { fact, phoneOf } from '../finance/steps.ts';
import { grant } from '../home/steps.ts';

const choice = (page: Page, group: string, name: string | RegExp) =>
  button(page.getByRole('group', { name: group }), name);

test("a tournament is published, entered from a member's phone, cancelled and refunded", async ({
  page,
  browser,
  backend,
  signIn,
}) => {
  test.slow();
  await signIn(PEOPLE.manager);
  await page.goto('/work/sales/tournaments');
  await button(page, '发布比赛').click();
  await textbox(page, '比赛名称').fill('周中夜场单打赛');
  await choice(page, '比赛日期', new RegExp(today(3).slice(5))).click();
  await textbox(page, '报名费（元，0=免费）').fill('66.6');
  await textbox(page, '竞赛规程').fill('自己写的规程');
  await button(page, '8 签位').click();
  await expect(textbox(page, '竞赛规程')).toHaveValue('自己写的规程');
  await button(page, '恢复默认规程').click();
  await expect(textbox(page, '竞赛规程')).toHaveValue(/共 8 人/);
  await button(page, '发布比赛').click();
  await answerAlert(page, '比赛已进入报名中', '知道了');
  await expect(text(page, '周中夜场单打赛')).toHaveCount(1);

  const phone = await phoneOf(browser, backend, PEOPLE.rival);
  await phone.goto('/tournament');
  await tab(phone, '报名中').click();
  await listItem(phone, '周中夜场单打赛').click();
  await expect(text(phone, '19:00–21:00')).toBeVisible();
  await button(phone, '立即报名').click();
  await button(phone, '报名').click();
  await button(phone, '提交报名').click();
  await button(phone, '确认支付').click();
  await answerAlert(phone, '微信支付', '确认支付');
  await expect(phone.getByText('支付成功').first()).toBeVisible();

  await page.goto('/work/store/finance-payments');
  await expect(button(page, /查看详情$/).filter({ hasText: '周中夜场单打赛' })).toContainText(/赛事.*66\.60/);

  await page.goto('/work/sales/tournaments');
  await text(page, '周中夜场单打赛').click();
  await expect(listItem(page, '周子航')).toContainText(/已支付.*已报名/);
  await button(page, '取消比赛').click();
  await answerAlert(page, '其中 1 条已付报名费', '取消比赛');
  await answerAlert(page, '还有 1 条已付报名费没有退');
  await expect(page.getByRole('note')).toContainText('比赛已取消');
  await button(page, '取消报名').click();
  await answerAlert(page, '这条报名已付款 ¥66.60', '确认取消');
  await answerAlert(page, '已提交退款申请');

  await backend.pull('clock-moves', { minutes: 3 });
  await page.reload();
  await expect(listItem(page, '周子航')).toContainText(/已退款.*已取消/);
  await expect(page.getByRole('note')).toHaveCount(0);
  await phone.goto('/tournament/my');
  await tab(phone, '已结束').click();
  await expect(listItem(phone, '周中夜场单打赛')).toContainText('报名费已原路退回');
  await page.goto('/work/store/finance-refunds');
  await expect(button(page, /^周中夜场单打赛/)).toContainText('赛事报名');
});

test('a manager who may publish at the current store is not sent to another one', async ({
  page,
  signIn,
}) => {
  await signIn(PEOPLE.manager);
  await grant(page, {
    apiCodes: ['tournament:tournament:view'],
    tournamentPublishStadiumIds: [STORE.wangjing],
  });
  await page.goto('/work/sales/tournaments');
  await button(page, '发布比赛').click();
  await textbox(page, '比赛名称').fill('店长杯');
  await choice(page, '比赛日期', new RegExp(today(3).slice(5))).click();
  await button(page, '发布比赛').click();
  await answerAlert(page, '已发布', '知道了');
  await expect(text(page, '店长杯')).toBeVisible();
});

test('an entry that arrives during an edit locks the form, and what was typed stays', async ({
  page,
  backend,
  signIn,
}) => {
  await signIn(PEOPLE.manager);
  await page.goto(`/work/sales/tournament/${CUP.empty}`);
  await button(page, '编辑比赛').click();
  await button(page, '保存修改').click();
  await answerAlert(page, '没有修改');
  await textbox(page, '场地号').fill('6号场');
  await button(page, '8 签位').click();

  const { name, phone, gender } = CONTESTANT.first;
  const path = `/v1/platform/tournament/${CUP.empty}`;
  const { events } = await backend.callAs<{ events: { event_id: number }[] }>(PEOPLE.rival, `GET ${path}`);
  await backend.callAs(PEOPLE.rival, `POST ${path}/entries`, {
    event_id: events[0]?.event_id,
    name,
    phone,
    gender,
  });

  await button(page, '保存修改').click();
  await answerAlert(page, '保存失败');
  await expect(page.getByRole('note')).toContainText('已有 1 人报名');
  await button(page, '保存修改').click();
  await answerAlert(page, '本次修改：场地。', '确认修改');
  await answerAlert(page, '已保存', '知道了');
  await expect(fact(page, '场地')).toContainText('6号场');
  await expect(fact(page, '签位')).toContainText('4 签位');
});
