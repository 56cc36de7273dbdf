/*
 * Checks that swiping through videos plays one at a time, and that the feed and the video screen
 * agree on likes and blocked authors. A script placed in the page records the players as they are
 * created; `playersOf` reads that record, and the other helpers wait on it. `watchPlayers` must
 * therefore run before the page is opened, or there is no record to read.
 */
import type { Page } from '@playwright/test';

import { CLIP } from '../../backend/core/pictures.ts';
import { POST } from '../../backend/platform/community/cast.ts';
import { answerAlert, button, expect, PEOPLE, PHONE, tab, test, text } from '../testing/test.ts';

/** Keeps every player that the page makes, whether or not it is shown. */
const watchPlayers = (page: Page) =>
  page.addInitScript(() => {
    const players: Element[] = [];
    // The native method must keep `document` as its `this`, or calling it would throw.
    const create = document.createElement.bind(document);
    // The script runs inside the page, so `window` is where a later `evaluate` can find the list
    // again.
    Object.assign(window, { players });
    document.createElement = (tag: string) => {
      const element = create(tag);
      if (tag === 'video') players.push(element);
      return element;
    };
  });

const playersOf = (page: Page) =>
  page.evaluate(() => {
    const players: HTMLVideoElement[] = Reflect.get(window, 'players');
    const playing = players.filter((player) => !player.paused);
    // A playing video counts as in view when its top edge is less than one pixel from the top of
    // the window, which allows for fractions left by scrolling.
    return {
      made: players.length,
      playing: playing.map((player) =>
        Math.abs(player.getBoundingClientRect().top) < 1 ? 'in view' : 'elsewhere',
      ),
    };
  });

/**
 * Polls because playing and pausing take a moment to show. The whole list is compared: called
 * without words it demands that nothing plays, and with one 'in view' that exactly one player
 * does.
 */
const expectPlaying = (page: Page, ...playing: string[]) =>
  expect.poll(async () => (await playersOf(page)).playing).toEqual(playing);

/** Swipes until another video is shown, since the next ones may still be loading. */
async function swipe(page: Page) {
  // Reading an attribute fails if several elements match, so this relies on a single article being
  // in the page.
  const video = page.getByRole('article');
  const shown = (await video.getAttribute('aria-label')) ?? '';
  // The wheel acts where the mouse is, so the mouse first goes to the middle of the screen.
  await page.mouse.move(PHONE.width / 2, PHONE.height / 2);
  await expect(async () => {
    await page.mouse.wheel(0, PHONE.height);
    await expect(video).not.toHaveAttribute('aria-label', shown, { timeout: 2000 });
  }).toPass();
  await expectPlaying(page, 'in view');
}

test('swiping plays one video at a time on three players, and none behind another screen', async ({
  page,
  signIn,
}) => {
  // An init script takes effect from the next navigation on, so it has to come first.
  await watchPlayers(page);
  await signIn(PEOPLE.newcomer);
  await page.goto('/search?q=底线对拉');
  await page.getByRole('article').click();
  await expect(text(page, '@上旋小王子')).toBeInViewport();
  await expectPlaying(page, 'in view');
  await button(page, /展开$/).click();
  await expect(text(page, '收起')).toBeVisible();
  await button(page, '暂停').click();
  await expectPlaying(page);

  // Five swipes show more videos than the three players allowed below, so players have to be used
  // again.
  for (let swipes = 0; swipes < 5; swipes += 1) await swipe(page);
  expect((await playersOf(page)).made).toBe(3);

  // Remembered so that coming back from the author's page can be checked to show the same video.
  const title = (await page.getByRole('article').getAttribute('aria-label')) ?? '';
  await page.getByRole('link').click();
  await expect(button(page, '私信')).toBeVisible();
  await expectPlaying(page);
  await button(page, '返回').click();
  await expectPlaying(page, 'in view');
  await expect(page.getByRole('article', { name: title })).toBeInViewport({ ratio: 0.9 });
});

test('a video opens from its card, shares its like with it, and goes when its author is blocked', async ({
  page,
  signIn,
}) => {
  await signIn(PEOPLE.newcomer);
  await page.goto('/discover');
  await tab(page, '教学干货').click();
  // The card in the feed and the opened video share this name, so the one locator serves on both
  // screens.
  const lesson = page.getByRole('article', { name: /^发球慢动作/ });
  await lesson.click();
  await expect(text(page, '@Coco')).toBeInViewport();
  await button(lesson, '点赞').click();
  await button(page, '返回').click();
  await expect(button(lesson, '取消点赞')).toBeVisible();

  await lesson.click();
  await button(page, '更多').click();
  await button(page, '拉黑作者').click();
  await answerAlert(page, '确定拉黑吗', '拉黑');
  await answerAlert(page, '已拉黑');
  await expect(text(page, '@Coco')).toHaveCount(0);
  await button(page, '返回').click();
  // Waits until the feed is back, because the missing card proves nothing before that.
  await expect(tab(page, '教学干货')).toBeVisible();
  await expect(lesson).toHaveCount(0);
});

test('a clip that cannot be played says so, and the next one plays', async ({ page }) => {
  await watchPlayers(page);
  // Must be in place before the page asks for the clip; the leading `**` matches any host.
  await page.route(`**${CLIP.tennisRally.url}`, (route) => route.abort());
  await page.goto(`/video?postId=${POST.rallyClip}`);
  await expect(text(page, '这条视频暂时播放不了')).toBeInViewport();
  await button(page, '点赞').click();
  // `swipe` itself checks that a player in view is playing, which is the proof that the next clip
  // works.
  await swipe(page);
});
