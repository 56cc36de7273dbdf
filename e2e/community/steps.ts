/*
 * Shared steps for the community walks: two ready pictures, a finder for post cards by their
 * accessible name, and the way to add media through the editor's menu, where the menu is opened
 * before a choice is made.
 */
import type { Page } from '@playwright/test';

import { NOTE_PICTURE, pictureFile } from '../../backend/core/pictures.ts';
import { button } from '../testing/test.ts';
import { pickFiles } from '../testing/media.ts';

export const PICTURES = [NOTE_PICTURE.trophy, NOTE_PICTURE.medals].map(({ url }) => pictureFile(url));

export const card = (page: Page, name: string | RegExp) => page.getByRole('article', { name });

export async function addMedia(
  page: Page,
  choice: '选择图片' | '选择视频',
  files: Parameters<typeof pickFiles>[1],
) {
  await button(page, '图片/视频').click();
  await pickFiles(button(page, choice), files);
}
