// These walks never reload the page, which would empty what the app holds in memory.

import type { Page } from '@playwright/test';

import { CLIP, NOTE_PICTURE, pictureFile } from '../../backend/core/pictures.ts';
import { TICKET } from '../../backend/platform/support/cast.ts';
import { pickFiles } from '../testing/media.ts';
import { answerAlert, button, expect, PEOPLE, tab, test, text, textbox } from '../testing/test.ts';
import { switchTo } from '../work/home/steps.ts';
import { loginByCode, logOut } from './steps.ts';

/**
 * The same words are planted wherever a user can leave something, so that one pattern finds any of
 * them later.
 */
const PRIVATE = '别让人知道';

const assistant = (page: Page) => button(page, 'AI 助手，按住可拖动');

/**
 * Screens that are covered stay in the page with fields of their own, hence the filter for the
 * visible one. It returns once the words are drawn, not once they are answered.
 */
async function say(page: Page, words: string) {
  const field = textbox(page, '对助手说').filter({ visible: true });
  await field.fill(words);
  await field.press('Enter');
  await expect(text(page, words)).toBeVisible();
}

/**
 * Starts watching. The function that it answers tells which of these words were drawn since, even for a moment or on a
 * covered screen, and which are stored.
 */
async function watchFor(page: Page, words: RegExp) {
  // The set lives in the page and only a handle to it comes back here, so it goes on filling
  // between the steps of a walk. A reload would destroy it.
  const drawn = await page.evaluateHandle((pattern) => {
    const found = new Set<string>();
    // The text of the whole body includes elements that are covered or hidden. The pattern needs
    // its g flag: with it, match lists every hit and not just the first.
    const look = () => document.body.textContent.match(pattern)?.forEach((match) => found.add(match));
    new MutationObserver(look).observe(document.body, {
      subtree: true,
      childList: true,
      characterData: true,
    });
    // The observer reports changes only, so what is on the page already has to be looked at once
    // by hand.
    look();
    return found;
  }, words);
  // Drawn words are gathered over the whole time, but storage is read only at the moment of this
  // call. A word that was stored and removed in between does not show.
  return async () => ({
    drawn: await drawn.evaluate((found) => [...found]),
    stored: (await page.evaluate(() => JSON.stringify(localStorage))).match(words) ?? [],
  });
}

const NOTHING = { drawn: [], stored: [] };

// The manager leaves private words in a staff notice and in the assistant on both sides, then
// signs out. The colleague then opens the same places in the same order, while the watch notes
// whatever appears of the manager.
test("a colleague who takes the phone over finds nothing of the last user, on the members' side or the staff's", async ({
  page,
  backend,
  signIn,
}) => {
  const { manager, twoBusinesses } = PEOPLE;
  await backend.pull('staff-is-notified', { phone: manager.phone, title: PRIVATE });
  await signIn(manager);
  await page.goto('/');
  await tab(page, 'Ralvo').click();
  await say(page, `${PRIVATE}我想学球`);
  // Without this wait the walk could go on before the words are stored, and finding none at the
  // end would not show that they were removed.
  await page.waitForFunction((words) => JSON.stringify(localStorage).includes(words), PRIVATE);

  // Both users take this same round; only what happens inside the assistant differs. The manager
  // writes there, and the colleague must find the plain greeting.
  async function lookAround(inAssistant: () => Promise<void>) {
    await button(page, /^工作通知/).click();
    await expect(text(page, '场馆消防演练安排')).toBeVisible();
    await button(page, '返回').click();
    await assistant(page).click();
    await expect(button(page, '明天哪些课还有空位')).toBeVisible();
    await inAssistant();
    await button(page, '返回').click();
    await tab(page, '我的').click();
  }
  await tab(page, '我的').click();
  await button(page, '工作台').click();
  await lookAround(() => say(page, `${PRIVATE}我想调店`));
  await text(page, '账号与设置').click();
  await logOut(page);

  // Starts after the sign-out, since the manager's own screens rightly show the name until then.
  // Anything left standing on a covered screen counts from here on.
  const traces = await watchFor(page, new RegExp(`${PRIVATE}|${manager.name}`, 'g'));
  await button(page, '返回').click();
  await button(page, '去登录').click();
  await loginByCode(page, twoBusinesses.phone);
  await lookAround(() => expect(text(page, '你好，我是你的工作助手')).toBeVisible());
  await expect(text(page, twoBusinesses.name).first()).toBeVisible();
  expect(await traces()).toEqual(NOTHING);
});

const CHAT = `/chat?role=member&peerId=${PEOPLE.rival.id}`;

// Each row tells where a file is picked and which button then sets it off. Where begin is null,
// picking the file is enough to send it.
for (const { what, from, file, pick, begin } of [
  { what: 'a photo', from: CHAT, file: NOTE_PICTURE.medals, pick: '发送图片', begin: null },
  { what: 'a clip', from: '/motion/new', file: CLIP.tennisForehand, pick: '从相册选视频', begin: '开始分析' },
  {
    what: 'a reply',
    from: `/support/${TICKET.pending}`,
    file: NOTE_PICTURE.medals,
    pick: '添加截图',
    begin: '发送',
  },
]) {
  test(`${what} that is going up when its sender signs out is not sent by the next member`, async ({
    page,
    signIn,
  }) => {
    await signIn(PEOPLE.regular);
    await page.goto(from);
    const held = Promise.withResolvers<void>();
    // Holds the upload back until the next member is signed in; otherwise it could be over before
    // the sender has left.
    await page.route('**/files', async (route) => {
      await held.promise;
      await route.continue();
    });
    if (begin === '发送') await textbox(page, '回复').fill('截图在这里');
    await pickFiles(button(page, pick), pictureFile(file.url));
    if (begin) await button(page, begin).click();

    await button(page, '返回').click();
    await tab(page, '我的').click();
    await logOut(page);
    await page.getByRole('tab', { name: /^消息/ }).click();
    await button(page, '去登录').click();
    await loginByCode(page, PEOPLE.newcomer.phone);

    // Recording starts after the second sign-in, so requests made by the sender are not counted.
    const sent: string[] = [];
    page.on('request', (request) => request.method() === 'POST' && sent.push(request.url()));
    // Waits for the reply to a HEAD request as the sign that the upload has gone through. The wait
    // is set before the release, as the reply could otherwise be missed.
    const stored = page.waitForResponse((response) => response.request().method() === 'HEAD');
    held.resolve();
    await stored;
    await tab(page, '我的').click();
    await expect(page.getByRole('alertdialog')).toBeHidden();
    // The upload itself may finish. What must not follow is the request that would send, analyse
    // or post the file in the next member's name.
    expect(sent.filter((url) => /send|analyze|messages/.test(url))).toEqual([]);
  });
}

test.describe('of two businesses, the second shows nothing of the first', () => {
  // Both walks start in the first business, with private words said to its assistant. The field
  // must be editable again before they go on.
  test.beforeEach(async ({ page, signIn }) => {
    await signIn(PEOPLE.twoBusinesses);
    await page.goto('/work');
    await expect(button(page, /望京店/)).toBeVisible();
    await assistant(page).click();
    await say(page, PRIVATE);
    await expect(textbox(page, '对助手说')).toBeEditable();
  });

  test('after a switch, though a reply for the first comes late', async ({ page }) => {
    await button(page, '返回').click();
    const late = Promise.withResolvers<void>();
    // The request is fetched at once, so the backend answers it for the first business, and only
    // its delivery is delayed. Replies asked for later wait for the same promise.
    await page.route('**/api/**', async (route) => {
      const response = await route.fetch();
      await late.promise;
      await route.fulfill({ response });
    });
    await button(page, '刷新').click();
    await tab(page, '我的').click();
    await switchTo(page, /^切换商户/, '飞羽运动');

    // The watch starts once the second business is chosen and before the held replies are let go,
    // so a late one that draws the first store's name is caught.
    const traces = await watchFor(page, new RegExp(`${PRIVATE}|望京`, 'g'));
    late.resolve();
    await switchTo(page, '企业后台', '店长工作台');
    await expect(button(page, /丰台店/)).toBeVisible();
    await page.getByRole('tab').filter({ visible: true }).first().click();
    await assistant(page).click();
    await button(page, '明天哪些课还有空位').click();
    await expect(page.getByRole('log')).toContainText('丰台店');
    expect(await traces()).toEqual(NOTHING);
    // Replies may still be in flight when the walk ends; their errors should not fail it.
    await page.unrouteAll({ behavior: 'ignoreErrors' });
  });

  // Here nobody chooses to switch. The account at the first business is disabled while the
  // assistant is open, and the next question is what makes the app notice.
  test('when the post at the first ends under an open screen', async ({ page, backend }) => {
    await backend.pull('staff-account-is-disabled', { phone: PEOPLE.twoBusinesses.phone });
    await button(page, '明天哪些课还有空位').click();
    await expect(text(page, '你好，我是你的工作助手')).toBeVisible();

    const traces = await watchFor(page, new RegExp(`${PRIVATE}|望京|晨光`, 'g'));
    await answerAlert(page, '已切换到「飞羽运动」');
    await button(page, '返回').click();
    await expect(button(page, '企业后台')).toBeVisible();
    expect(await traces()).toEqual(NOTHING);
  });
});
