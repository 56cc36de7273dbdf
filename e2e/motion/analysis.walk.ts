/*
 * Drives the motion screens in a browser, from picking a video to the report, the growth page and
 * the persons on file. The hook signs in the regular member before each test, and the tests then
 * steer the backend with pull: it moves the clock, makes a route fail or lets it recover. Steps
 * build on one another, since later expectations count or name what earlier clicks made. A failure
 * has to be set up before the click that is meant to meet it.
 */
import type { Page } from '@playwright/test';

import { CLIP, pictureFile } from '../../backend/core/pictures.ts';
import { ANALYSIS, MOTION_PERSON } from '../../backend/platform/motion/cast.ts';
import { pickFiles } from '../testing/media.ts';
import { scanQrCode } from '../testing/scanQrCode.ts';
import { answerAlert, button, expect, PEOPLE, sheet, test, text, writtenPage } from '../testing/test.ts';

const FOREHAND = pictureFile(CLIP.tennisForehand.url);

/**
 * The pattern is anchored at the start alone, so a radio still matches when its label goes on
 * after the name. The name enters the pattern unescaped and should hold no special characters.
 */
const person = (page: Page, name: string) => page.getByRole('radio', { name: new RegExp(`^${name}`) });

test.beforeEach(({ signIn }) => signIn(PEOPLE.regular));

test('a trimmed clip becomes a report, is asked about, shows in the growth, and goes into a note', async ({
  page,
  backend,
}) => {
  await page.goto('/motion');
  await expect(text(page, /已分析 7 次/)).toBeVisible();
  await button(page, '开始分析').click();
  await button(page, '正手').click();
  await pickFiles(button(page, '从相册选视频'), FOREHAND);
  await expect(text(page, '已选 12 秒')).toBeVisible();

  const track = page.getByLabel('分析区间');
  // The press lands 4 pixels inside the left edge, where the start handle is. The track stands for
  // the 12 seconds of the clip, so a drag over a third of its width cuts 4 seconds and leaves 8.
  await track.hover({ position: { x: 4, y: 17 } });
  const { x, y, width } = (await track.boundingBox())!;
  await page.mouse.down();
  await page.mouse.move(x + width / 3 + 5, y + 17, { steps: 4 });
  await page.mouse.up();
  await expect(text(page, '已选 8 秒')).toBeVisible();

  await button(page, '开始分析').click();
  await answerAlert(page, '正在后台分析', '查看分析记录');
  await button(page, /^网球 · 正手/)
    .first()
    .click();
  // Moving the backend's clock stands in for the time the analysis takes. The page still has to
  // learn of the result by itself, hence the longer timeout below.
  await backend.pull('clock-moves', { minutes: 1 });
  await expect(text(page, '总体评价')).toBeVisible({ timeout: 20_000 });
  await expect(writtenPage(page, '能力雷达图').getByText(/击球点 \d+/)).toBeVisible();

  // There is no video element until playback is asked for.
  await expect(page.locator('video')).toHaveCount(0);
  await button(page, /点击回放（分析区间 8 秒）/).click();
  // The chosen part begins about 4 seconds into the clip, so playback has to get past 3.5. The
  // position is polled because the video needs time to load and seek.
  await expect
    .poll(() => page.locator('video').evaluate((video: HTMLVideoElement) => video.currentTime))
    .toBeGreaterThan(3.5);
  await button(page, '3 · 击球').click();
  await expect(sheet(page, '图片预览')).toBeVisible();
  await page.keyboard.press('Escape');
  await button(page, '有用').click();

  await button(page, /继续追问这次分析/).click();
  // Limiting the failure to one POST leaves reading alone and lets the second sending through.
  // Nothing is typed again before that, so the question has to survive the failed attempt.
  await backend.pull('route-fails', {
    path: '/v1/platform/motion',
    method: 'POST',
    message: '教练正忙',
    times: 1,
  });
  await button(page, '我最该先改哪一项？').click();
  await expect(page.getByRole('alert')).toHaveText('教练正忙');
  await button(page, '发送').click();
  await expect(text(page, /^先改分数最低的一项/)).toBeVisible();

  await button(page, '返回').click();
  // The thanks for the feedback given before the questions must still be there on return.
  await expect(text(page, '谢谢反馈，我们会据此改进分析')).toBeVisible();
  await button(page, '返回').click();
  await button(page, /^成长档案/).click();
  // The 7 analyses seen at the start and the new one make 8. The count belongs to one person, so
  // choosing another shows 3.
  await expect(page.getByLabel('分析次数 8')).toBeVisible();
  await person(page, '乐乐').click();
  await expect(page.getByLabel('分析次数 3')).toBeVisible();

  await button(page, '推送到笔记').click();
  await expect(page.locator('img[src*="/motion/posters/"]')).toBeVisible();
});

test.describe('on a touch screen', () => {
  // Touch is an option of the browser context, so it is set for this group and leaves the mouse
  // tests as they are.
  test.use({ hasTouch: true });

  test('a handle is taken by its outer half, and a slanting drag does not scroll the page', async ({
    page,
  }) => {
    await page.goto('/motion/new');
    await expect(button(page, '从相册选视频')).toBeVisible();
    // The file dialog must open without loading anything: on a slow network the browser would no longer allow it.
    await page.route('**/*.js', (route) => route.abort());
    await pickFiles(button(page, '从相册选视频'), FOREHAND);
    const track = page.getByLabel('分析区间');
    // The track is centred before it is measured: its box is relative to the viewport, and the
    // finger needs 70 pixels of room to move down.
    await track.evaluate((element) => element.scrollIntoView({ block: 'center' }));
    const box = (await track.boundingBox())!;

    // Playwright's own touchscreen can tap but not drag, so the touches go through the DevTools
    // protocol, which ties this test to Chromium.
    const browser = await page.context().newCDPSession(page);
    for (let step = 0; step <= 10; step += 1) {
      // Ten steps of a thirtieth make a third of the width, again 4 of 12 seconds. On a track 300
      // pixels wide the finger goes from 4 to 104 across and from 17 to 87 down, which is steep
      // enough to tempt the page to scroll.
      const finger = { x: box.x + 4 + (step * box.width) / 30, y: box.y + 17 + step * 7 };
      await browser.send('Input.dispatchTouchEvent', {
        type: step ? 'touchMove' : 'touchStart',
        touchPoints: [finger],
      });
    }
    // A touchEnd must carry no points, as the finger has left the screen.
    await browser.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
    await expect(text(page, '已选 8 秒')).toBeVisible();
    // The same box in the viewport means that the page has not scrolled.
    expect(await track.boundingBox()).toEqual(box);
  });
});

test('a failed change of sport, a failed upload and a file that is no video leave everything picked', async ({
  page,
  backend,
}) => {
  await page.goto(`/motion/new?profile_id=${MOTION_PERSON.child}`);
  await button(page, '发球').click();
  // The stroke is picked first, so that there is a choice to lose when the options of the new
  // sport cannot be read.
  await backend.pull('route-fails', { path: '/v1/platform/motion/options', times: 1 });
  await button(page, '网球 · 换项目').click();
  await button(sheet(page, '选择运动项目'), '羽毛球').click();
  await answerAlert(page, '切换项目失败');

  // Name and type both say video, so only the content can give the file away.
  await pickFiles(button(page, '从相册选视频'), {
    name: 'list.mp4',
    mimeType: 'video/mp4',
    buffer: Buffer.from('milk, eggs'),
  });
  await expect(text(page, '无法预览，这个文件可能不是视频')).toBeVisible();
  await button(page, '开始分析').click();
  await answerAlert(page, '这个文件不是视频');

  await button(page, '换一个视频').click();
  await pickFiles(button(page, '从相册选视频'), FOREHAND);
  await page.route('**/files/*', (route) => route.abort(), { times: 2 });
  await button(page, '开始分析').click();
  await answerAlert(page, '提交失败');
  // Whatever is left of the two aborts has to go, or it could hit the second attempt.
  await page.unrouteAll();
  await button(page, '开始分析').click();
  await answerAlert(page, '正在后台分析', '查看分析记录');
  // Person, sport and stroke are still those picked before the three failures.
  await expect(person(page, '乐乐')).toBeChecked();
  await expect(button(page, /^网球 · 发球/)).toBeVisible();
});

test('a failed analysis is retried; deleted, its link is dead', async ({ page, backend }) => {
  const link = `/v1/platform/share/page/motion/${ANALYSIS.failed}`;
  // Without a number of times the route keeps failing until routes-recover is pulled.
  await backend.pull('route-fails', { path: `/v1/platform/motion/${ANALYSIS.failed}`, message: '繁忙' });
  await page.goto(`/motion/${ANALYSIS.failed}`);
  await expect(button(page, '繁忙 · 点击重试')).toBeVisible();
  await backend.pull('routes-recover');
  await button(page, '重新分析').click();
  await answerAlert(page, '已重新提交');
  await backend.pull('clock-moves', { minutes: 1 });
  await expect(text(page, '总体评价')).toBeVisible({ timeout: 20_000 });

  const { poster_url } = await backend.callAs(
    PEOPLE.regular,
    `POST /v1/platform/motion/${ANALYSIS.failed}/poster`,
  );
  // The poster is drawn on a page of its own, so the code is scanned as a picture and the analysis
  // stays open in the first page.
  const viewer = await page.context().newPage();
  await viewer.setContent(`<img src="${poster_url}" width="750">`);
  expect(await scanQrCode(viewer.locator('img'))).toBe(backend.url + link);
  await viewer.close();
  // The 200 here gives the later 404 its meaning: it is the deletion that ends the link.
  expect((await page.request.get(link)).status()).toBe(200);

  await button(page, '删除这条分析').click();
  await answerAlert(page, '删除这条分析？', '删除');
  await expect(text(page, /已分析 7 次/)).toBeVisible();
  expect((await page.request.get(link)).status()).toBe(404);
});

test('persons who are added or deleted meanwhile show on the capture screen', async ({ page, backend }) => {
  // The screen opens for the very person who is deleted next, so the choice has to pass to someone
  // else.
  await page.goto(`/motion/new?profile_id=${MOTION_PERSON.child}`);
  await button(page, '管理档案').click();
  await button(page, '删除乐乐').click();
  await answerAlert(page, 'TA 的分析记录也会一起隐藏', '删除');
  await expect(button(page, '编辑乐乐')).toBeHidden();

  await button(page, '新建档案').click();
  await button(page, '保存').click();
  await answerAlert(page, '请填写名字');
  // The spaces around the name must be gone when it is shown between the brackets at the end.
  await page.getByLabel('名字').fill(' 小明 ');
  await button(page, '保存').click();
  await expect(button(page, '编辑小明')).toBeVisible();
  // Only GET fails, so the change is saved but reading the list again is not possible. The alert
  // must not cost the persons already listed.
  await backend.pull('route-fails', { path: '/v1/platform/motion/profiles', method: 'GET', times: 1 });
  await button(page, '编辑小明').click();
  await button(page, '保存').click();
  await expect(page.getByRole('alert')).toBeVisible();
  await expect(button(page, '编辑老林')).toBeVisible();

  await button(page, '返回').click();
  await expect(person(page, '小明')).toBeChecked();
  await expect(text(page, /^这次的成绩记到「小明」名下/)).toBeVisible();
});
