import { expect, type Locator, type Page } from '@playwright/test';

import { BROWSER_ARGS, findBrowser } from './browser.ts';

/** For `test.use` in a file whose walks speak: the headless shell of the others has no microphone. */
export const WHOLE_BROWSER = { launchOptions: { executablePath: findBrowser(), args: BROWSER_ARGS } };

export const TORN_PICTURE = { name: 'torn.jpg', mimeType: 'image/jpeg', buffer: Buffer.from('torn') };

/** Presses what opens the photo library, and chooses these files. `pictureFile` finds the seeded ones. */
export async function pickFiles(
  opener: Locator,
  files: Parameters<Locator['setInputFiles']>[0],
): Promise<void> {
  const chooser = opener.page().waitForEvent('filechooser');
  await opener.click();
  await (await chooser).setFiles(files);
}

export const allowMicrophone = (page: Page) => page.context().grantPermissions(['microphone']);

/** Holds a talk button for two seconds of the fake microphone's beeps, and lets go in one of the three zones. */
export async function talk(talkButton: Locator, zone: 'send' | '取消' | '转文字' = 'send'): Promise<void> {
  const page = talkButton.page();
  const overlay = page.getByRole('dialog', { name: '正在录音' });
  await talkButton.hover();
  await page.mouse.down();
  await expect(overlay.getByRole('timer')).toHaveText(/0:0[2-9]/);
  if (zone !== 'send') await overlay.getByText(zone, { exact: true }).hover({ force: true });
  await page.mouse.up();
  await expect(overlay).toBeHidden();
}
