/*
 * Walks a community post from the editor to its readers, by way of drafts, uploads, review and
 * withdrawal. The length of a review is set on the backend before posting, so a test can hold a
 * post back or let its review end at once. Drafts live in the browser's local storage, which is
 * why several tests reload, leave the editor or plant a stored value, and then look at what the
 * drafts page or the editor makes of it.
 */
import { CLIP, pictureFile } from '../../backend/core/pictures.ts';
import { TORN_PICTURE } from '../testing/media.ts';
import {
  answerAlert,
  button,
  expect,
  leaveInStorage,
  PEOPLE,
  pressBrowserBack,
  sheet,
  tab,
  test,
  text,
  textbox,
} from '../testing/test.ts';
import { addMedia, card, PICTURES } from './steps.ts';

const TITLE = '俱乐部月赛夺冠';

test('a note is kept over a reload and published; another member finds, likes and answers it', async ({
  page,
  signIn,
  backend,
}) => {
  // Ten minutes hold the note in review until the `post-is-reviewed` pull below publishes it.
  await backend.pull('post-review-takes', { seconds: 600 });
  await signIn(PEOPLE.newcomer);
  await page.goto('/discover');
  await button(page, '发布').click();
  // A picture that cannot be read is refused with an alert, and the editor must still take the
  // good ones picked next.
  await addMedia(page, '选择图片', TORN_PICTURE);
  await answerAlert(page, '无法读取所选文件');
  await addMedia(page, '选择图片', PICTURES);
  await expect(page.getByAltText('图片 2')).toBeVisible();
  await button(page, '#赛事现场').click();
  await textbox(page, '标题').fill(TITLE);
  // Filling the field does not wait for the draft to be saved, and leaving too early could lose
  // the title. All stored values are joined, so the check does not depend on the storage key.
  await page.waitForFunction((title) => Object.values(localStorage).join().includes(title), TITLE);

  await page.goto('/drafts');
  await expect(text(page, /^2 张图片 · /)).toBeVisible();
  await page.getByRole('link', { name: `继续编辑：${TITLE}` }).click();
  // The alt text alone would also match a broken image, whose natural width is 0. A width of 640
  // proves that the picture came back from the draft and was decoded.
  await expect(page.getByAltText('图片 2')).toHaveJSProperty('naturalWidth', 640);
  await button(page, 'AI 帮我写').click();
  await expect(textbox(page, '正文')).toHaveValue(/网球/);
  await expect(textbox(page, '标题')).toHaveValue(TITLE);

  // The upload fails once. The second press of the button sends the same note without anything
  // being filled in again, so the failure must leave the editor as it was.
  await backend.pull('route-fails', { path: '/v1/file/img/upload-policy', message: '存储繁忙', times: 1 });
  await button(page, '发布笔记').click();
  await answerAlert(page, '发布失败');
  await button(page, '发布笔记').click();
  await answerAlert(page, '已提交审核', '查看我的发布');
  await button(card(page, TITLE), '查看审核进度').click();
  await answerAlert(page, '审核中，尚未公开');
  await backend.pull('post-is-reviewed', { state: 'published' });
  await button(card(page, TITLE), '查看审核进度').click();
  await answerAlert(page, '已发布');
  await button(page, '草稿箱').click();
  await expect(text(page, '还没有草稿')).toBeVisible();

  // From here another member looks, who can find the note because its review has ended.
  await signIn(PEOPLE.rival);
  await page.goto('/discover');
  await page.getByPlaceholder('搜索帖子').fill(' 月赛 ');
  await page.keyboard.press('Enter');
  // The feed shows the note too, until the results cover it.
  await expect(tab(page, '帖子')).toBeVisible();
  await card(page, TITLE).click();
  await expect(text(page, '#赛事现场')).toBeVisible();
  await button(page, '点赞').click();
  await button(page, '说点什么…').click();
  await textbox(page, '评论').fill(' 恭喜！ ');
  // This click waits until the sheet has come up: only then does it cover the page.
  await textbox(page, '评论').click();
  // The press lands near the top of the page, away from the field, and the typed comment must
  // still be there to send.
  await page.mouse.click(200, 20);
  await button(page, '发送').click();
  // The pattern has no gap between the name and the comment, so the space typed in front must be
  // gone.
  await expect(sheet(page, '评论').getByRole('listitem')).toHaveText([/周子航恭喜！/]);

  // A reload drops what the page remembers, so the like and the comment count below have to come
  // from the backend.
  await page.reload();
  await expect(button(page, '取消点赞')).toContainText('1');
  await expect(text(page, '共 1 条评论')).toBeVisible();
});

test('a clip is published, and can be withdrawn', async ({ page, signIn, backend }) => {
  await backend.pull('post-review-takes', { seconds: 600 });
  await signIn(PEOPLE.newcomer);
  // Unescaped, the `&` would end the parameter and the `%` would be a malformed escape. The body
  // must show both signs again.
  await page.goto(`/publish?text=${encodeURIComponent('100% & 发球')}`);
  await expect(textbox(page, '正文')).toHaveValue('100% & 发球');
  await addMedia(page, '选择视频', {
    name: 'notes.txt',
    mimeType: 'text/plain',
    buffer: Buffer.from('no video'),
  });
  await answerAlert(page, '无法读取所选文件');
  await addMedia(page, '选择视频', pictureFile(CLIP.tennisServe.url));
  await expect(text(page, '不选则发布后自动生成')).toBeVisible();
  await button(page, '草稿箱').click();
  await expect(text(page, /^视频 · /)).toBeVisible();

  // After the reload the clip can come only from the saved draft.
  await page.reload();
  await page.getByRole('link', { name: /^继续编辑/ }).click();
  await button(page, '发布笔记').click();
  await answerAlert(page, '已提交审核', '查看我的发布');
  await button(page, '查看审核进度').click();
  await answerAlert(page, '视频处理中');
  await button(page, '撤回帖子').click();
  await answerAlert(page, '撤回这篇帖子？', '撤回');
  await expect(text(page, '还没有提交的帖子')).toBeVisible();
});

test('a file that only has the name of a video is never shown to others', async ({
  page,
  signIn,
  backend,
}) => {
  // The review takes no time, so waiting for it cannot be what keeps this post from being shown.
  await backend.pull('post-review-takes', { seconds: 0 });
  await signIn(PEOPLE.newcomer);
  await page.goto('/publish?text=发球');
  // Name and type both claim a video, so the editor accepts the file. The failure shows after
  // submission, in the review progress.
  await addMedia(page, '选择视频', { name: 'a.mp4', mimeType: 'video/mp4', buffer: Buffer.from('no video') });
  await expect(text(page, '视频封面')).toBeVisible();
  await button(page, '发布笔记').click();
  await answerAlert(page, '已提交审核', '查看我的发布');
  await button(page, '查看审核进度').click();
  await answerAlert(page, '视频处理失败');
});

test('text from a link is not saved as a draft; typed text is saved as soon as the app goes to the background', async ({
  page,
  signIn,
}) => {
  await signIn(PEOPLE.newcomer);
  // The clock is installed before the page loads, so that the page's timers run on it.
  await page.clock.install();
  await page.goto('/publish?text=加我微信领奖');
  await expect(page.getByText('加我微信领奖')).toBeVisible();
  // Jumps two minutes ahead, which gives a timed save its chance to run, and then stops the clock.
  // The save expected further down therefore cannot come from a timer.
  await page.clock.pauseAt(Date.now() + 120_000);
  await expect(text(page, '草稿仅保存在本机')).toBeVisible();
  await textbox(page, '标题').fill('写到一半');
  await page.evaluate(() => {
    // The property has no setter, so one defined on the document itself hides the inherited one.
    // Redefining it fires no event, hence the dispatch by hand.
    Object.defineProperty(document, 'visibilityState', { value: 'hidden' });
    document.dispatchEvent(new Event('visibilitychange'));
  });
  await expect(text(page, '草稿已保存到本机')).toBeVisible();
});

test('leaving asks about a draft, and not saving it keeps the older one', async ({ page, signIn }) => {
  await signIn(PEOPLE.newcomer);
  await page.goto('/drafts');
  await button(page, '写一篇').click();
  // An empty editor closes without a question, and the next click already finds the drafts page.
  await button(page, '取消').click();
  await button(page, '写一篇').click();
  await textbox(page, '标题').fill('初稿');
  await pressBrowserBack(page);
  await answerAlert(page, '保存这篇草稿？', '继续编辑');
  await button(page, '取消').click();
  await answerAlert(page, '保存这篇草稿？', '保存草稿');

  await page.getByRole('link', { name: '继续编辑：初稿' }).click();
  await textbox(page, '标题').fill('改坏了');
  // The spoilt title must have reached storage first. Only then does declining to save prove that
  // the older draft is put back, not merely that nothing was written.
  await page.waitForFunction(() => Object.values(localStorage).join().includes('改坏了'));
  await button(page, '取消').click();
  await answerAlert(page, '保存这篇草稿？', '不保存');
  await expect(page.getByRole('link', { name: '继续编辑：初稿' })).toBeVisible();

  await button(page, '删除草稿').click();
  await answerAlert(page, '删除草稿？', '删除');
  await expect(text(page, '还没有草稿')).toBeVisible();
});

test('the editor can be left even when the drafts cannot be read', async ({ page, signIn }) => {
  await signIn(PEOPLE.newcomer);
  // Plants drafts that cannot be read, under this member's own key, before the editor opens.
  await leaveInStorage(page, { [`community-drafts:v1:${PEOPLE.newcomer.id}`]: '{"version":2}' });
  await page.goto('/publish');
  await textbox(page, '标题').fill('一');
  await expect(text(page, '草稿保存失败，请点“存草稿”重试')).toBeVisible();
  await button(page, '取消').click();
  await answerAlert(page, '保存这篇草稿？', '不保存');
  // Declining to save runs into the unreadable drafts too, so a second alert offers to leave
  // anyway.
  await answerAlert(page, '草稿数据无法读取', '仍要离开');
  await expect(tab(page, '发现')).toBeVisible();
});
