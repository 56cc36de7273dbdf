/*
 * Walks a member's check-in code from running out to a successful scan. The test reads the code's
 * text back from the drawn picture, while backend pulls move the clock and play the door device.
 */
import type { Page } from '@playwright/test';

import { scanQrCode } from '../testing/scanQrCode.ts';
import { button, expect, PEOPLE, test, text } from '../testing/test.ts';

const scan = (page: Page) => scanQrCode(page.getByRole('img', { name: '二维码' }));

test('a code runs out, and the door accepts the one that replaces it', async ({ page, signIn, backend }) => {
  await signIn(PEOPLE.regular);
  await page.goto('/checkin/member');
  await button(page, /朝阳公园店/).click();
  await expect(text(page, '请将二维码对准场馆签到设备')).toBeVisible();
  const first = await scan(page);

  // Two minutes outlive the code, so the door must refuse the old text as well as the page
  // reporting it.
  await backend.pull('clock-moves', { minutes: 2 });
  await expect(backend.pull('door-scans', { qrcode: first })).rejects.toThrow('已过期');
  await expect(text(page, '二维码已过期')).toBeVisible({ timeout: 30_000 });

  await button(page, '刷新二维码').click();
  await expect(text(page, '请将二维码对准场馆签到设备')).toBeVisible();
  // The picture is read again, since the text in `first` has already been refused.
  await backend.pull('door-scans', { qrcode: await scan(page) });
  await expect(text(page, '签到成功')).toBeVisible();
  await button(page, '完成').click();
  await expect(page.getByRole('dialog')).toBeHidden();
});
