import type { Page } from '@playwright/test';
import { readFileSync } from 'node:fs';

import { test } from '../../testing/gallery.ts';
import { answerAlert, button, expect, text } from '../../testing/test.ts';

const PNG = readFileSync(new URL('../../../backend/pictures/app-logo.png', import.meta.url));
const GIF = Buffer.from('R0lGODlhAQABAAAAACwAAAAAAQABAAACAkwBADs=', 'base64');

async function attach(page: Page, type: string, buffer: Buffer) {
  const chooser = page.waitForEvent('filechooser');
  await button(page, '添加图片附件').click();
  await (await chooser).setFiles({ name: `凭证.${type}`, mimeType: `image/${type}`, buffer });
}

test('pictures of the wrong type or size are refused, and the form stays usable', async ({ page }) => {
  await page.goto('/work/form');
  const refused = [
    ['gif', GIF, '请选择 JPEG、PNG 或 WebP 图片'],
    ['png', Buffer.concat([PNG], 1024 * 1024 + 1), '单张图片不能超过 1MB'],
    ['png', GIF, '仅支持 JPEG、PNG 或 WebP 图片'],
  ] as const;
  for (const [type, bytes, reason] of refused) {
    await attach(page, type, bytes);
    await answerAlert(page, `图片上传失败${reason}`);
  }
  await button(page, '提交').click();
  await answerAlert(page, '0 张图片');
});

test('pictures are uploaded at once, up to the limit, and removed one by one', async ({ page }) => {
  await page.goto('/work/form');
  const { promise: held, resolve: release } = Promise.withResolvers<void>();
  await page.route('**/api/uploads/images', (route) => held.then(() => route.continue()), { times: 1 });

  await attach(page, 'png', PNG);
  await expect(text(page, '上传中')).toBeVisible();
  await expect(button(page, '提交')).toBeDisabled();
  release();
  const stored = page.getByRole('img', { name: '附件 1' });
  await expect(stored).toHaveAttribute('src', /\/files\//);
  await expect(stored).not.toHaveJSProperty('naturalWidth', 0);

  await attach(page, 'png', PNG);
  await expect(button(page, '添加图片附件')).toBeHidden();
  await button(page, '移除附件 1').click();
  await expect(button(page, '添加图片附件')).toBeVisible();
  await button(page, '提交').click();
  await answerAlert(page, '1 张图片');
});
