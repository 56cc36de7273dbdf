import { DAY, today } from '../../../backend/core/clock.ts';
import { button, PEOPLE, tab, test } from '../../support/test.ts';

test("a home's efficiency is read again on the way back, and for the new day after midnight", async ({
  page,
  signIn,
}) => {
  const readOf = (day: string) => page.waitForRequest(new RegExp(`operation-efficiency.*dateStart=${day}`));
  await signIn(PEOPLE.academic);
  await page.clock.install();
  await page.goto('/work');
  await tab(page, '我的').click();
  await button(page, /^场地 ?使用率/).click();
  await page.waitForURL(/spaces/);
  await Promise.all([readOf(today()), page.goBack()]);
  await Promise.all([readOf(today(1)), page.clock.fastForward(DAY)]);
});
