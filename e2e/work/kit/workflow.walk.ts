/*
 * Follows one staff page from refusal to use: a coach without the right sees only the reason,
 * while others load, save and switch store. Errors and results appear in the page itself, and a
 * switch of store clears both.
 */
import { test } from '../../testing/gallery.ts';
import { button, expect, PEOPLE, text } from '../../testing/test.ts';

test('a page that the rights refuse says so and shows nothing of itself', async ({ page }) => {
  await page.goto(`/work/workflow?as=${PEOPLE.coach.id}`);
  await expect(text(page, '当前账号暂无此项权限')).toBeVisible();
  await expect(button(page, '保存')).toBeHidden();
});

test('a change is reported in its form, and nothing of it outlives the store', async ({ page, backend }) => {
  // Fails once, so the reload button succeeds. Until then the page must not claim that there are
  // no records, since it does not know.
  await backend.pull('route-fails', { path: '/api/gallery/notes', message: '服务器开小差了', times: 1 });
  await page.goto('/work/workflow');
  await expect(page.getByRole('alert')).toHaveText('服务器开小差了');
  await expect(text(page, '暂无记录')).toBeHidden();
  await button(page, '重新加载').click();
  await expect(text(page, '暂无记录')).toBeVisible();

  const note = page.getByRole('textbox', { name: '备注' });
  await button(page, '保存').click();
  await expect(page.getByRole('alert')).toHaveText('请填写备注');
  await note.fill('3 号场周五检修');
  await button(page, '保存').click();
  await expect(text(page, '已保存')).toBeVisible();
  await expect(text(page, '3 号场周五检修')).toBeVisible();
  await expect(page.getByRole('alert')).toBeHidden();

  // Leaves text unsaved while the message of the last save is still up, so one switch of store
  // tests both.
  await note.fill('写了一半');
  await text(page, /望京店/).click();
  await expect(note).toHaveValue('');
  await expect(text(page, '已保存')).toBeHidden();
});
