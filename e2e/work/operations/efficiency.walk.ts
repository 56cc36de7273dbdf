/*
 * Checks when the efficiency figures are requested again, by waiting for the request with the
 * expected start date. The owner first grants the academic the reporting rights on a second phone.
 */
import { DAY, MINUTE, today } from '../../../backend/core/clock.ts';
import { answerAlert, button, PEOPLE, tab, test } from '../../testing/test.ts';
import { phoneOf } from '../finance/steps.ts';

test("a home's efficiency is read again on the way back, and for the new day after midnight", async ({
  page,
  browser,
  backend,
  signIn,
}) => {
  const owner = await phoneOf(browser, backend, PEOPLE.owner);
  await owner.goto('/work/hq/staff');
  await button(owner.getByRole('group', { name: PEOPLE.academic.name, exact: true }), '匹配权限').click();
  await button(owner, '教务（订场与经营报表）').click();
  await button(owner, '保存配置').click();
  await answerAlert(owner, '已保存');

  const readOf = (day: string) => page.waitForRequest(new RegExp(`operation-efficiency.*dateStart=${day}`));
  await signIn(PEOPLE.academic);
  await page.clock.install();
  await page.goto('/work');
  await tab(page, '我的').click();
  await button(page, /^场地 ?使用率/).click();
  await page.waitForURL(/spaces/);
  // The wait starts together with the step that causes the request; started later, it could miss
  // it.
  await Promise.all([readOf(today()), page.goBack()]);
  // Backend and page keep separate clocks, so each is moved by a day.
  await backend.pull('clock-moves', { minutes: DAY / MINUTE });
  await Promise.all([readOf(today(1)), page.clock.fastForward(DAY)]);
});
