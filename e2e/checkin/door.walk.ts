import type { Page } from '@playwright/test';
import jsqr from 'jsqr';

import { button, expect, PEOPLE, test, text } from '../support/test.ts';

/** Reads the code off the screen, as the device at the door does. */
async function scan(page: Page): Promise<string> {
  const photo = await page.getByRole('img', { name: '二维码' }).screenshot({ animations: 'disabled' });
  const { pixels, width, height } = await page.evaluate(async (base64) => {
    const image = await createImageBitmap(await (await fetch(`data:image/png;base64,${base64}`)).blob());
    const canvas = new OffscreenCanvas(image.width, image.height).getContext('2d')!;
    canvas.drawImage(image, 0, 0);
    const { data } = canvas.getImageData(0, 0, image.width, image.height);
    return { pixels: [...data], width: image.width, height: image.height };
  }, photo.toString('base64'));
  return jsqr.default(Uint8ClampedArray.from(pixels), width, height)?.data ?? 'unreadable';
}

test('a code runs out, and the door accepts the one that replaces it', async ({ page, signIn, backend }) => {
  await signIn(PEOPLE.regular);
  await page.goto('/checkin/member');
  await button(page, /朝阳公园店/).click();
  await expect(text(page, '请将二维码对准场馆签到设备')).toBeVisible();
  const first = await scan(page);

  await backend.pull('clock-moves', { minutes: 2 });
  await expect(backend.pull('door-scans', { qrcode: first })).rejects.toThrow('已过期');
  await expect(text(page, '二维码已过期')).toBeVisible({ timeout: 30_000 });

  await button(page, '刷新二维码').click();
  await expect(text(page, '请将二维码对准场馆签到设备')).toBeVisible();
  await backend.pull('door-scans', { qrcode: await scan(page) });
  await expect(text(page, '签到成功')).toBeVisible();
  await button(page, '完成').click();
  await expect(page.getByRole('dialog')).toBeHidden();
});
