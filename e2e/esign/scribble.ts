import type { Page } from '@playwright/test';

export async function scribble(page: Page): Promise<void> {
  const pad = page.getByRole('img', { name: '签名区' });
  await pad.hover({ position: { x: 60, y: 140 } });
  await page.mouse.down();
  await pad.hover({ position: { x: 140, y: 50 } });
  await pad.hover({ position: { x: 240, y: 130 } });
  await page.mouse.up();
}
