/*
 * Walks the assistant chat in a browser. A typed or suggested question is answered with text, a
 * table or a proposal card, and a proposal is carried out only after 确认执行 is pressed on its card.
 * The tests follow cards from 待确认 to 已执行, 已取消 or 执行失败, and reload the page to see what the
 * conversation keeps. Broken streams and failed decisions are staged through backend.pull just
 * before the click that meets them.
 */
import type { Page } from '@playwright/test';

import { today } from '../../../backend/core/clock.ts';
import { LEAD } from '../../../backend/work/leads/cast.ts';
import { MEMBER } from '../../../backend/work/members/cast.ts';
import { answerAlert, button, expect, group, PEOPLE, test, text, textbox } from '../../testing/test.ts';

const STREAM = '/api/assistant/chat/stream';

const composer = (page: Page) => textbox(page, '对助手说');

async function say(page: Page, words: string) {
  // Waits until the composer accepts text, so that a second message, as in the loop over one court
  // below, is not typed too early.
  await expect(composer(page)).toBeEditable();
  await composer(page).fill(words);
  await composer(page).press('Enter');
}

test('a card is sold once it is confirmed, and once though the first reply is lost', async ({
  page,
  signIn,
}) => {
  await signIn(PEOPLE.manager);
  await page.goto('/work');
  await button(page, 'AI 助手，按住可拖动').click();
  await expect(button(page, '明天哪些课还有空位')).toBeVisible();
  await say(page, `给 ${MEMBER.cardless.phone} 办一张 20 次卡`);
  await expect(group(page, '待确认 · 办卡')).toContainText('¥2,560.00');

  await button(page, '确认执行').click();
  await answerAlert(page, '订场次卡 · 20 次');
  // An executed card keeps no button, so it cannot be confirmed again.
  await expect(group(page, '已执行 · 办卡').getByRole('button')).toHaveCount(0);

  await page.reload();
  await expect(text(page, /^已执行：/)).toHaveCount(1);
  await page.getByRole('link', { name: '打开对应页面 ›' }).click();
  await expect(page).toHaveURL('/work/sales/member-cards');
});

test('a cancelled proposal changes nothing, and a new conversation starts empty', async ({
  page,
  signIn,
}) => {
  const words = `给${LEAD.overdue.name}记一条跟进：有 50% 的意向`;
  await signIn(PEOPLE.advisor);
  // The words hold a bare percent sign, which would be a broken escape in an address; encoded, 50%
  // travels as 50%25.
  await page.goto(`/work/assistant?q=${encodeURIComponent(words)}`);
  // Words from the address are only put in the composer; sending them takes a click.
  await expect(composer(page)).toHaveValue(words);
  await expect(button(page, '今天有哪些客资要跟进')).toBeVisible();
  await button(page, '发送').click();
  await button(group(page, '待确认 · 记录跟进'), '取消').click();
  await expect(group(page, '已取消 · 记录跟进')).toBeVisible();
  await expect(page.getByRole('alertdialog')).toHaveCount(0);

  await button(page, '新对话').click();
  await expect(text(page, '你好，我是你的工作助手')).toBeVisible();
  await button(page, '今天有哪些客资要跟进').click();
  await expect(page.getByRole('row', { name: LEAD.overdue.name })).toContainText('3 天');
  // Waits for the answer to end, so that the reload finds a finished conversation.
  await expect(composer(page)).toBeEditable();
  await page.reload();
  await expect(text(page, '✓ 查询客资')).toBeVisible();
  // The cancelled card belongs to the earlier conversation and must not come back with the new
  // one.
  await expect(group(page, '已取消 · 记录跟进')).toHaveCount(0);
});

test('of two proposals for one court the second fails, and its card says why', async ({
  page,
  backend,
  signIn,
}) => {
  await signIn(PEOPLE.manager);
  await page.goto('/work/assistant');
  // Both proposals are made before either is confirmed, since the second must fail on confirmation
  // and not when it is proposed.
  for (const count of [1, 2]) {
    await say(page, `把 ${today(40)} 7-9 点的 3号场锁上`);
    await expect(group(page, '待确认 · 锁场')).toHaveCount(count);
  }
  // Two cards bear the same button here. Once the first is executed its button goes, so the later
  // clicks need no first().
  await button(page, '确认执行').first().click();
  await answerAlert(page, '已执行');

  await backend.pull('route-fails', { path: '/api/assistant/actions/decide', times: 1 });
  await button(page, '确认执行').click();
  await expect(text(page, /可能已经生效。请重新打开助手/)).toBeVisible();
  // The outcome of the failed call is unknown, so the page asks before it sends again; only then
  // does the real refusal arrive, as the court is already locked.
  await button(page, '确认执行').click();
  await answerAlert(page, '上次的结果还没有确认', '再次提交');
  await answerAlert(page, '执行失败');
  await expect(group(page, '执行失败 · 锁场')).toContainText('已被锁定，请重选');
  await expect(button(page, '确认执行')).toHaveCount(0);
});

test('a stream that breaks within its text keeps what came; one that breaks before it is answered all the same', async ({
  page,
  backend,
  signIn,
}) => {
  await signIn(PEOPLE.manager);
  await page.goto('/work/assistant');
  // A cut at 6 events falls after some text has come, which stays on screen beside the error. The
  // cut at 2 below comes before any text, and the answer then arrives in full without an error.
  await backend.pull('stream-is-cut', { path: STREAM, events: 6, times: 1 });
  await button(page, '明天哪些课还有空位').click();
  await expect(text(page, '网络连接失败，请检查网络后重试')).toBeVisible();
  await expect(page.getByRole('log')).toContainText('朝阳公园店');
  await expect(page.getByRole('table')).toHaveCount(0);

  await backend.pull('stream-is-cut', { path: STREAM, events: 2, times: 1 });
  await button(page, '明天哪些课还有空位').click();
  await expect(page.getByRole('table')).toContainText('余');
  await expect(text(page, '网络连接失败，请检查网络后重试')).toHaveCount(0);
  await page.reload();
  // One table in all: the broken answer left none, and the second answer is not kept twice.
  await expect(page.getByRole('table')).toHaveCount(1);
});
