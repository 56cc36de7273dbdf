/*
 * Takes a newcomer from a refused empty profile to a public card, and then back to a private one.
 * The steps build on each other: only the saved profile lets the card be shared, and the poster's
 * address is kept so that the same page can be asked for again once the switch is off.
 */
import { button, expect, PEOPLE, test, text } from '../testing/test.ts';

const PUBLIC = { name: '公开档案，允许链接访问' };

test('a first profile becomes a card, whose poster opens only while it is public', async ({
  page,
  signIn,
}) => {
  await signIn(PEOPLE.newcomer);
  await page.goto('/athlete');
  await button(page, '保存档案').click();
  await expect(page.getByRole('alert')).toHaveText('请填写生日');
  await expect(page.getByRole('alert')).toBeInViewport();

  await button(page, '选择生日').click();
  await page.getByRole('radio', { name: '1998年' }).click();
  await button(page, '确定').click();
  await page.getByRole('checkbox', { name: '海淀' }).click();
  await page.getByLabel('报名实名').fill('许真名');
  await button(page, '保存档案').click();
  await expect(text(page, '女 · 北京 · 海淀')).toBeVisible();
  await expect(button(page, '分享档案链接')).toBeDisabled();

  // An edit that was cancelled must not be saved together with the switch.
  await button(page, '编辑个人资料').click();
  await page.getByLabel('对外展示昵称').fill('不要这个');
  await button(page, '取消编辑').click();
  await page.getByRole('switch', PUBLIC).click();

  // The wait starts before the click, or a tab that opens quickly would be missed.
  const opening = page.context().waitForEvent('page');
  await button(page, '查看 / 保存高清名片').click();
  const poster = await opening;
  await poster.waitForURL(/poster$/);
  const markup = await (await page.request.get(poster.url())).text();
  expect(markup).toContain(PEOPLE.newcomer.name);
  // Checked on the raw markup, so text that is present but not displayed counts too.
  expect(markup).not.toMatch(/许真名|1998-|不要这个/);

  await page.getByRole('switch', PUBLIC).click();
  await expect(button(page, '查看 / 保存高清名片')).toBeDisabled();
  expect((await page.request.get(poster.url())).status()).toBe(404);
});
