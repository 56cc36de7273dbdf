import { CLIP, pictureFile } from '../../backend/core/pictures.ts';
import { test } from '../testing/gallery.ts';
import { allowMicrophone, pickFiles, talk, WHOLE_BROWSER } from '../testing/media.ts';
import { answerAlert, button, expect, PEOPLE, text } from '../testing/test.ts';

test.use(WHOLE_BROWSER);

test('a clip is picked, measured and uploaded; it waits paused, seeks and plays', async ({
  page,
  signIn,
}) => {
  await signIn(PEOPLE.regular);
  await page.goto('/ui/media');
  await button(page, '播放').click();
  await expect(text(page, '播放到 1 秒')).toBeVisible();

  await pickFiles(button(page, '上传'), pictureFile(CLIP.tennisRally.url));
  await expect(text(page, /^tennis-rally\.mp4 · 80\d\d ms · 8 秒$/)).toBeVisible();
  const video = page.locator('video');
  await expect(video).toHaveAttribute('src', /\/files\//);
  await expect(text(page, 'ready · 有画面')).toBeVisible();
  await expect(video).toHaveJSProperty('paused', true);

  await button(page, '跳到 5 秒').click();
  await expect(video).toHaveJSProperty('currentTime', 5);
  await button(page, '播放').click();
  await expect(text(page, '播放到 8 秒')).toBeVisible();

  await pickFiles(button(page, '上传'), {
    name: 'note.mp4',
    mimeType: 'video/mp4',
    buffer: Buffer.from('no video'),
  });
  await expect(text(page, 'note.mp4 · null ms · 0 秒')).toBeVisible();
  await expect(text(page, 'error · 无画面')).toBeVisible();
  await button(page, '播放').click();
});

test('a recording is sent and heard, cancelled, or turned into text', async ({ page, backend }) => {
  await allowMicrophone(page);
  await page.goto('/ui/media');
  await talk(button(page, '按住 说话'));
  await expect(text(page, /^语音：\d 秒 wav$/)).toBeVisible();
  await button(page, '听语音').click();
  await expect(text(page, '播放完毕')).toBeVisible();

  await talk(button(page, '按住 说话'), '取消');
  await expect(text(page, '播放完毕')).toBeVisible();

  await backend.pull('member-says', { text: '周六打球吗' });
  await talk(button(page, '按住 说话'), '转文字');
  await expect(text(page, '文字：周六打球吗')).toBeVisible();

  await backend.pull('speech-fails', { message: '语音服务繁忙' });
  await talk(button(page, '按住 听写'));
  await answerAlert(page, '语音服务繁忙');
});

test('a refused microphone is explained', async ({ page }) => {
  await page.goto('/ui/media');
  await button(page, '按住 说话').click();
  await answerAlert(page, '需要麦克风权限才能发语音');
  await expect(page.getByRole('dialog', { name: '正在录音' })).toBeHidden();
});
