import { test } from '../testing/gallery.ts';
import { answerAlert, button, expect, text } from '../testing/test.ts';

test("a place for a post is a district, a search result or none, and is never the member's own", async ({
  page,
}) => {
  const open = () => button(page, 'PostLocationSheet').click();
  await page.goto('/ui/layers');

  await open();
  await text(page, '上海').click();
  await text(page, '徐汇区').click();
  await answerAlert(page, /"name":"徐汇区".*"cityCode":"310000"/);

  await open();
  await page.getByPlaceholder('搜索地点（北京）').fill('国家网球');
  await text(page, '国家网球中心').click();
  await answerAlert(page, /"name":"国家网球中心".*"lat":\d/);

  await open();
  await button(page, '不显示位置').click();
  await answerAlert(page, 'null');
  expect(await page.evaluate(() => localStorage.getItem('location_state_v2'))).toBeNull();
});
