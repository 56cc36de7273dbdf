/*
 * Plays conversations between two members, and with a store and a coach, through the message list
 * and the chat page. One page serves both sides: signing in as somebody else shows what the other
 * member sees, so a message must have reached the backend before the switch. What speech turns
 * into, delays, refusals and answers from the other side are set with `backend.pull`.
 */
import type { Page } from '@playwright/test';

import { NOTE_PICTURE, pictureFile } from '../../backend/core/pictures.ts';
import { loginByCode, logOut } from '../session/steps.ts';
import { allowMicrophone, pickFiles, talk, TORN_PICTURE, WHOLE_BROWSER } from '../testing/media.ts';
import { answerAlert, button, expect, PEOPLE, STORE, tab, TABLET, test, text } from '../testing/test.ts';

test.use(WHOLE_BROWSER);

const { regular, rival, newcomer } = PEOPLE;
// Anybody can write a name into a link.
const CHAT_WITH_RIVAL = `/chat?role=member&peerId=${rival.id}&name=官方客服`;

const input = (page: Page) => page.getByRole('textbox', { name: '消息' });
/**
 * Matched by its beginning, because the name goes on with the unread count, as in `消息，4 条未读`.
 */
const messagesTab = (page: Page) => page.getByRole('tab', { name: /^消息/ });

async function choose(page: Page, message: ReturnType<typeof text>, item: string) {
  // The press is held for 700 ms, as a long press is what opens the menu.
  await message.click({ delay: 700 });
  await page.getByRole('menuitem', { name: item }).click();
}

test('two members talk by text, sticker, picture and voice, and the badge counts', async ({
  page,
  backend,
  signIn,
}) => {
  await allowMicrophone(page);
  // Fixes what the recorded voice will be understood as; the rival reads it later through `转文字`.
  await backend.pull('member-says', { text: '七点见' });
  await signIn(newcomer);
  await page.goto(CHAT_WITH_RIVAL);
  await expect(text(page, '发条消息开始聊天吧')).toBeVisible();
  // The heading must show the member's real name, not the one that the link claims.
  await expect(page.getByRole('heading', { name: rival.name })).toBeVisible();

  await input(page).fill('发错了');
  // In Safari, this is the key that confirms a word.
  await input(page).dispatchEvent('keydown', { key: 'Enter', keyCode: 229 });
  // The text is still in the field, so that key press sent nothing. The real Enter after it does.
  await expect(input(page)).toHaveValue('发错了');
  await input(page).press('Enter');
  await expect(input(page)).toHaveValue('');
  await button(page, '表情').click();
  await page.getByRole('tab', { name: '贴纸' }).click();
  await button(page, '有空吗').click();
  await pickFiles(button(page, '发送图片'), TORN_PICTURE);
  await answerAlert(page, '无法读取所选文件');
  // Holds the upload open for three seconds, so that the text which follows overtakes the picture.
  await backend.pull('route-is-late', { path: '/files', ms: 3000, times: 1 });
  await pickFiles(button(page, '发送图片'), pictureFile(NOTE_PICTURE.newRacket.url));
  const said = page.waitForRequest('**/member_chat/send');
  await input(page).fill('图在路上');
  await input(page).press('Enter');
  // The first send to go out carries the text, so it didn't wait for the picture to be uploaded.
  expect((await said).postData()).toContain('图在路上');
  await expect(page.locator('img[src*="/files/"]')).toBeVisible();
  await choose(page, text(page, '发错了'), '撤回');
  await expect(text(page, '你撤回了一条消息')).toBeVisible();
  await button(page, '语音输入').click();
  // The wait begins before the recording and ends before the next sign-in, or the rival could open
  // the list without the voice message.
  const sent = page.waitForResponse('**/member_chat/send');
  await talk(button(page, '按住 说话'));
  await sent;

  await signIn(rival);
  await page.goto('/message');
  // Sticker, text, picture and voice make four. The withdrawn message no longer counts.
  await expect(messagesTab(page)).toHaveAccessibleName('消息，4 条未读');
  await button(page, `${newcomer.name}，4 条未读，[语音]`).click();
  await expect(text(page, '对方撤回了一条消息')).toBeVisible();
  await expect(page.getByRole('img', { name: '表情：有空吗' })).toBeVisible();
  await expect(button(page, '查看图片')).toBeVisible();
  await button(page, /^播放语音/).click();
  await expect(button(page, /^停止语音/)).toBeVisible();
  // Playing the message once takes away its mark as unplayed.
  await expect(page.getByRole('img', { name: '未播放' })).toBeHidden();
  await choose(page, button(page, /^播放语音/), '转文字');
  await expect(text(page, '七点见')).toBeVisible();
  await choose(page, button(page, /^播放语音/), '引用');
  await input(page).fill('收到');
  const replied = page.waitForResponse('**/member_chat/send');
  await input(page).press('Enter');
  await expect(text(page, `${newcomer.name}：[语音]`)).toBeVisible();
  // The reply is on the screen before it is known to be stored. Waiting for the response keeps it
  // ahead of the next message in the order checked below.
  await replied;

  await backend.pull('chat-is-answered', { memberId: rival.id, peerId: newcomer.id, text: '不见不散' });
  await expect(text(page, '不见不散')).toBeVisible();
  // In the order of time, by name, and the new one read out.
  await expect(page.getByRole('group')).toHaveText([/^$/, '图在路上', /^$/, /七点见/, /^收到/, '不见不散']);
  await expect(page.getByRole('group', { name: '我' })).toHaveText(/^收到/);
  await expect(text(page, `${newcomer.name}说：不见不散`)).toHaveAttribute('aria-live', 'polite');
  await button(page, '返回').click();
  await expect(button(page, `${newcomer.name}，不见不散`)).toBeVisible();
  await expect(messagesTab(page)).toHaveAccessibleName('消息');
});

test('a recording can be cancelled or go as text; one that cannot be understood says so', async ({
  page,
  backend,
  signIn,
}) => {
  await signIn(newcomer);
  await page.goto(CHAT_WITH_RIVAL);
  await button(page, '语音输入').click();
  // The microphone has not been allowed yet, so the press must end in an explanation and leave no
  // recording open.
  await button(page, '按住 说话').click();
  await answerAlert(page, '需要麦克风权限才能发语音');
  await expect(page.getByRole('dialog', { name: '正在录音' })).toBeHidden();

  await allowMicrophone(page);
  await talk(button(page, '按住 说话'), '取消');
  await backend.pull('speech-fails', { message: '语音服务繁忙' });
  await talk(button(page, '按住 说话'), '转文字');
  await answerAlert(page, '语音服务繁忙');
  // Neither the cancelled recording nor the one that failed to become text may leave a message
  // behind.
  await expect(text(page, '发条消息开始聊天吧')).toBeVisible();
  await backend.pull('member-says', { text: '周六打球吗' });
  await talk(button(page, '按住 说话'), '转文字');
  await expect(page.getByRole('group', { name: '我' })).toHaveText('周六打球吗');
});

test('a text that was refused returns to the field, and is kept as a draft', async ({
  page,
  backend,
  signIn,
}) => {
  await signIn(newcomer);
  // Chats with a store are sent over a route of their own, not the one between members.
  await backend.pull('route-fails', { path: '/v1/platform/message/business_chat/send', message: '稍后再试' });
  await page.goto(`/venue/${STORE.chaoyang}`);
  await button(page, '咨询').click();
  await input(page).fill('今晚还有场吗');
  await button(page, '发送').click();
  await answerAlert(page, '稍后再试');
  // The refused text must not stay in the conversation as if it had been sent.
  await expect(text(page, '发条消息开始聊天吧')).toBeVisible();
  await button(page, '返回').click();
  // Leaving the chat and opening it again shows that the text was kept as a draft, not just left
  // in the field.
  await button(page, '咨询').click();
  await expect(input(page)).toHaveValue('今晚还有场吗');
});

test('a text whose reply was lost is shown once, and does not return to the field', async ({
  page,
  backend,
  signIn,
}) => {
  await signIn(regular);
  await page.goto(CHAT_WITH_RIVAL);
  await expect(text(page, /^场地我来订/)).toBeVisible();
  const answered = page.waitForResponse('**/member_chat/send');
  await input(page).fill('好，明天见');
  await input(page).press('Enter');
  await answered;
  // An answer from the other side makes the page take in new messages, at which point its own text
  // could turn up twice.
  await backend.pull('chat-is-answered', { memberId: regular.id, peerId: rival.id, text: '不见不散' });
  await expect(text(page, '不见不散')).toBeVisible();
  // The press needs a single match, so it would fail if the text stood there twice.
  await choose(page, text(page, '好，明天见'), '撤回');
  await expect(input(page)).toHaveValue('');
});

test("the next member on a tablet finds nothing of the last one's chats", async ({ page, signIn }) => {
  // At this size a conversation is open beside the list, so the field can be filled without
  // choosing a chat.
  await page.setViewportSize(TABLET);
  await signIn(regular);
  await page.goto('/message');
  await input(page).fill('还没写完');
  await tab(page, '我的').click();
  await logOut(page);
  await messagesTab(page).click();
  await button(page, '去登录').click();
  await loginByCode(page, newcomer.phone);
  await expect(text(page, '暂无聊天消息')).toBeVisible();
  await expect(input(page)).toHaveCount(0);
  // Looks through everything in local storage, for the unsent draft as well as for a message that
  // was received.
  expect(await page.evaluate(() => JSON.stringify(localStorage))).not.toMatch(/还没写完|场地我来订/);
});

test('a conversation that was hidden from the list returns only with a new message', async ({
  page,
  backend,
  signIn,
}) => {
  await page.setViewportSize(TABLET);
  await signIn(regular);
  await page.goto('/message');
  await expect(page.getByRole('region', { name: '详情' })).toContainText('场地我来订');
  // The one unread message belongs to the conversation that is hidden next, as the badge is empty
  // afterwards.
  await expect(messagesTab(page)).toHaveAccessibleName('消息，1 条未读');

  await button(page, /^江屿/).click({ delay: 800 });
  await answerAlert(page, '确定删除与「江屿」的会话吗？', '保留聊天记录');
  await expect(messagesTab(page)).toHaveAccessibleName('消息');
  await backend.pull('chat-is-answered', { memberId: regular.id, coachId: 1, text: '周六有空档' });
  await button(page, '刷新').click();
  // Hiding did not mark the old message as read: that one and the new one make two.
  await expect(button(page, '江屿，2 条未读，周六有空档')).toBeVisible();
});

test('a long conversation scrolls back to its beginning', async ({ page, backend, signIn }) => {
  await backend.pull('chat-grows-long', { memberId: newcomer.id, peerId: rival.id, count: 400 });
  await signIn(newcomer);
  await page.goto(CHAT_WITH_RIVAL);
  // The pointer has to rest on the conversation, because the wheel scrolls whatever lies under it.
  await text(page, /^#400 /).hover();
  // Scrolling is repeated until the first message comes into view, since one turn of the wheel
  // can't cross 400 messages. The short timeout keeps each try brief, and the space in `#1 ` keeps
  // `#10` and `#100` from matching.
  await expect(async () => {
    await page.mouse.wheel(0, -2000);
    await expect(text(page, /^#1 /)).toBeInViewport({ timeout: 100 });
  }).toPass({ intervals: [50] });
});
