import type { Page } from '@playwright/test';

import { allowMicrophone, talk, WHOLE_BROWSER } from '../testing/media.ts';
import { answerAlert, button, expect, PEOPLE, tab, test, text } from '../testing/test.ts';

test.use(WHOLE_BROWSER);

const MODEL = '/v1/chat/completions';

const field = (page: Page) => page.getByRole('textbox', { name: '对助手说' });

async function ask(page: Page, words: string) {
  await field(page).fill(words);
  await field(page).press('Enter');
}

test('a suggested court opens the booking at its hour, and the conversation is still there after a reload', async ({
  page,
  signIn,
}) => {
  await signIn(PEOPLE.newcomer);
  await page.goto('/');
  await tab(page, 'Ralvo').click();
  await button(page, '帮我订今晚的网球场').click();
  await expect(text(page, /点卡片就能带着选好的时段去下单 👆$/)).toBeInViewport();
  await expect(text(page, /^助手只查不订/)).toBeInViewport();

  const card = page.getByRole('link', { name: /晨光网球中心/ }).last();
  const [hours = ''] = /(18|19|2\d):00-\d\d:00/.exec(await card.innerText()) ?? [];
  await card.click();
  await button(page, '下一步').click();
  await expect(page.getByRole('dialog', { name: '确认订单' })).toContainText(
    hours || 'an hour of the evening',
  );
  await button(page, '确认下单').click();
  await expect(page).toHaveURL(/\/payment\?orderId=/);

  await page.waitForFunction(() => localStorage.getItem('ai_assistant_session_v1')?.includes('👆'));
  await page.goto('/ai');
  await expect(text(page, /去下单 👆$/)).toBeInViewport();
  await button(page, '开始新对话').click();
  await answerAlert(page, '聊天记录会被清掉', '清空');
  await expect(button(page, '帮我找个网球教练')).toBeVisible();
  await expect(card).toBeHidden();
});

test('a suggested play is joined by paying for it, and the form for an own play opens filled in', async ({
  page,
  signIn,
}) => {
  await signIn(PEOPLE.newcomer);
  await page.goto('/ai');
  await button(page, '附近有什么网球局可以加入').click();
  await page.getByRole('article').first().getByText(/^¥/).first().click();
  await expect(text(page, '报名进度')).toBeVisible();
  await button(page, '返回').click();

  await button(page, '报名').first().click();
  await expect(page).toHaveURL(/\/payment\?orderId=\d+/);
  await button(page, '返回').click();
  await button(page, '继续支付').click();
  await button(page, '确认支付').click();
  await answerAlert(page, '微信支付（模拟）', '确认支付');
  await answerAlert(page, '支付成功', '完成');
  await button(page, '完成').click();
  await expect(button(page, '已报名')).toBeVisible();

  await expect(field(page)).toBeEditable();
  await ask(page, '后天晚上七点，我自己组个羽毛球局');
  await page.getByRole('link', { name: /去发起球局/ }).click();
  await expect(button(page, '羽毛球')).toHaveAttribute('aria-pressed', 'true');
  await expect(button(page, /^开始/)).toHaveText(/19:00/);
});

test('a service that is down and a stream that is cut are told, and the words can be sent again', async ({
  page,
  backend,
}) => {
  await page.goto('/ai');
  await backend.pull('route-fails', { path: MODEL, method: 'POST', status: 503, times: 4 });
  await ask(page, '在上海找个网球教练');
  await expect(text(page, '我这边没答上来，换个说法再问我一次～')).toBeVisible();
  await expect(field(page)).toHaveValue('在上海找个网球教练');

  await backend.pull('stream-is-cut', { path: MODEL, method: 'POST', events: 4, times: 2 });
  await button(page, '发送').click();
  await expect(text(page, '网络好像断了，检查一下连接再发一次～')).toBeVisible();

  await button(page, '发送').click();
  await expect(page.getByRole('link', { name: /陆遥/ })).toBeVisible();
  await expect(page.getByRole('link', { name: /江屿/ })).toBeHidden();

  // The words can also be sent again after an answer that takes too long, or that comes when the app is closed.
  await backend.pull('route-is-late', { path: MODEL, method: 'POST', ms: 10_000 });
  await ask(page, '那北京呢');
  await button(page, '停止').click();
  await expect(field(page)).toHaveValue('那北京呢');
  await button(page, '发送').click();
  await page.waitForFunction(() => localStorage.getItem('ai_assistant_session_v1')?.includes('那北京呢'));
  await page.reload();
  await expect(field(page)).toHaveValue('那北京呢');
});

test('a refused microphone keeps the draft; an allowed one asks by voice', async ({ page, backend }) => {
  await page.goto('/ai');
  await field(page).fill('还没写完');
  await button(page, '语音输入').click();
  await button(page, '按住 说话').hover();
  await page.mouse.down();
  await expect(page.getByRole('alertdialog')).toContainText('麦克风');
  await page.mouse.up();
  await answerAlert(page, '语音输入');
  await button(page, '文字输入').click();
  await expect(field(page)).toHaveValue('还没写完');

  await allowMicrophone(page);
  await backend.pull('member-says', { text: '有没有正手的视频' });
  await button(page, '语音输入').click();
  await talk(button(page, '按住 说话'));
  await page.getByRole('img', { name: '视频' }).first().click();
  await expect(page).toHaveURL(/\/video\?postId=\d+/);
});
