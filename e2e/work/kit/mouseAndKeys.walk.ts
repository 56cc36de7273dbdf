/*
 * Tries the gallery's controls with a mouse and with the Space key, as a desktop user would. The
 * drags share one helper that moves the real pointer, so a drag that also counts as a click shows
 * up in the checks after it. The last test measures a form on a wide window.
 */
import type { Locator } from '@playwright/test';

import { test } from '../../testing/gallery.ts';
import { answerAlert, button, expect, group, sheet, tab, TABLET, text } from '../../testing/test.ts';

/**
 * Drags sideways from the centre of an element; a negative distance goes left. With x 300, width
 * 60 and distance -220 the pointer moves from 330 to 110. The box is measured after the hover,
 * which may scroll the element, and the five steps give the page a run of moves instead of one
 * jump.
 */
async function dragBy(from: Locator, distance: number) {
  const { mouse } = from.page();
  await from.hover();
  const box = (await from.boundingBox())!;
  await mouse.down();
  await mouse.move(box.x + box.width / 2 + distance, box.y + box.height / 2, { steps: 5 });
  await mouse.up();
}

test('a mouse drags a row of chips without pressing one, and moves a rail by its arrows', async ({
  page,
}) => {
  await page.goto('/ui/controls');
  const chips = group(page, 'Chip, ChipRow, Segmented');
  await expect(button(chips, '匹克球')).not.toBeInViewport();
  await dragBy(button(chips, '足球'), -220);
  await expect(button(chips, '匹克球')).toBeInViewport();
  // The drag began on 足球, so this chip staying pressed proves that letting go did not count as a
  // click. The real click below must still work.
  await expect(chips.getByRole('button', { pressed: true })).toHaveText('网球');
  await button(chips, '匹克球').click();
  await expect(chips.getByRole('button', { pressed: true })).toHaveText('匹克球');

  const rail = group(page, 'SideScroller');
  await text(rail, '网球').hover();
  await expect(text(rail, '乒乓球')).not.toBeInViewport();
  await button(rail, '向右滚动').click();
  await expect(text(rail, '乒乓球')).toBeInViewport();
  await text(rail, '足球').click();
  await answerAlert(page, '足球');
});

test('a mouse turns the pages of the picture viewer, which stays open', async ({ page }) => {
  await page.goto('/ui/layers');
  await button(page, /^ImagePreviewModal/).click();
  const viewer = sheet(page, '图片预览');
  // The number is the end of the file name. The last match is taken in case the same picture is in
  // the page more than once.
  const picture = (index: number) => viewer.locator(`img[src$="/${index}.webp"]`).last();
  await expect(picture(1)).toBeVisible();

  await dragBy(viewer, -80);
  // A ratio of 1 asks for the whole picture in view, so a page that stops halfway fails.
  await expect(picture(2)).toBeInViewport({ ratio: 1 });
  await button(viewer, '向右滚动').click();
  await expect(picture(3)).toBeInViewport({ ratio: 1 });
  await button(viewer, '向右滚动').click();
  await expect(text(viewer, '3/3')).toBeVisible();
});

test('Space presses a checkbox, a tab and a radio', async ({ page }) => {
  await page.goto('/ui/controls');
  const indoor = page.getByRole('checkbox', { name: '室内' });
  await indoor.press('Space');
  // This proves something only because the box starts ticked.
  await expect(indoor).not.toBeChecked();
  await tab(page, '已完成').press('Space');
  await expect(tab(page, '已完成')).toHaveAttribute('aria-selected', 'true');

  await page.goto('/ui/layers');
  const shanghai = page.getByRole('radio', { name: '上海' });
  await button(page, 'PickList').click();
  await shanghai.press('Space');
  await expect(shanghai).toBeHidden();
  // Choosing a city closes the list, so it is opened again to read which one is kept.
  await button(page, 'PickList').click();
  await expect(shanghai).toBeChecked();
});

test('on a wide window a staff form and its footer keep to a readable width', async ({ page }) => {
  await page.setViewportSize(TABLET);
  await page.goto('/work/form');
  for (const name of ['销售顾问', '提交']) {
    // The name is passed along so that a failure tells which button was too wide. A button without
    // a box gives undefined, which fails as well.
    expect((await button(page, name).boundingBox())?.width, name).toBeLessThanOrEqual(720);
  }
});
