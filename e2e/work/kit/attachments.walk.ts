/*
 * Walks the picture attachments of a complaint reply: three refused files, one upload held open,
 * then more uploads until the limit hides the add button. Removing one picture brings that button
 * back.
 */
import { readFileSync } from 'node:fs';

import { COMPLAINT } from '../../../backend/work/complaints/cast.ts';
import { pickFiles } from '../../testing/media.ts';
import { answerAlert, button, expect, PEOPLE, TABLET, test, text } from '../../testing/test.ts';

const PNG = readFileSync(new URL('../../../backend/pictures/app-logo.png', import.meta.url));
const GIF = Buffer.from('R0lGODlhAQABAAAAACwAAAAAAQABAAACAkwBADs=', 'base64');
const MOST = 5;

test('a form refuses pictures of the wrong type or size, and takes others one by one up to its limit', async ({
  page,
  signIn,
}) => {
  const attach = (type: string, buffer: Buffer) =>
    pickFiles(button(page, '添加图片附件'), { name: `凭证.${type}`, mimeType: `image/${type}`, buffer });
  await page.setViewportSize(TABLET);
  await signIn(PEOPLE.manager);
  await page.goto(`/work/store/complaint-reply?id=${COMPLAINT.followedUp}`);

  // Each row fails a different check. The second is padded with zeros to 5,242,881 bytes, one over
  // 5MB; the third is declared as PNG but holds GIF bytes, so its declared type cannot be what
  // refuses it.
  const refused = [
    ['gif', GIF, '请选择 JPEG、PNG 或 WebP 图片'],
    ['png', Buffer.concat([PNG], 5 * 1024 * 1024 + 1), '单张图片不能超过 5MB'],
    ['png', GIF, '仅支持 JPEG、PNG 或 WebP 图片'],
  ] as const;
  for (const [type, bytes, reason] of refused) {
    await attach(type, bytes);
    await answerAlert(page, `图片上传失败${reason}`);
  }

  // Holding the first upload keeps the pending state on screen long enough to check it. The route
  // applies once, so later uploads are not held.
  const { promise: held, resolve: release } = Promise.withResolvers<void>();
  await page.route('**/api/uploads/images', (route) => held.then(() => route.continue()), { times: 1 });
  await attach('png', PNG);
  await expect(text(page, '上传中')).toBeVisible();
  await expect(button(page, '确定')).toBeDisabled();
  release();
  // The first picture is already attached, so the passes for 1 to 4 add one each and the fifth
  // only checks. A natural width other than 0 means the browser has decoded the picture.
  for (let count = 1; count <= MOST; count += 1) {
    await expect(page.getByRole('img', { name: `附件 ${count}` })).not.toHaveJSProperty('naturalWidth', 0);
    if (count < MOST) await attach('png', PNG);
  }
  await expect(button(page, '添加图片附件')).toBeHidden();
  await button(page, '移除附件 1').click();
  await expect(button(page, '添加图片附件')).toBeVisible();
  // On a wide window a form and its footer keep to a readable width.
  expect((await button(page, '确定').boundingBox())?.width).toBeLessThanOrEqual(720);
});
