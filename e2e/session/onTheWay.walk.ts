/*
 * Walks people who are interrupted by a sign-in and must find their place again. A table drives
 * three walks in which a guest starts something, registers and carries on. The last walk ends a
 * member's session twice over a half-filled form: the same member gets the words back, another one
 * does not.
 */
import type { Page } from '@playwright/test';

import { MEMBER_PLAY } from '../../backend/platform/groupplay/cast.ts';
import { EVENT, TOURNAMENT } from '../../backend/platform/tournament/cast.ts';
import { answerAlert, button, expect, PEOPLE, STORE, test } from '../testing/test.ts';
import { field, loginByCode } from './steps.ts';

/**
 * Signing in with this number registers a new member, who is then asked about clubs before going
 * back.
 */
const NEW_PHONE = '13912345678';

const skip = (page: Page) => button(page, '跳过').click();

async function bindClub(page: Page) {
  await page.getByRole('radio', { name: /晨光体育/ }).click();
  await button(page, '绑定「晨光体育」').click();
}

// The steps run in the order begin, ask, sign-in, answerClubs, goOn. Pressing ask as a guest is
// what brings up the login, and goOn checks that the earlier input is still there.
for (const { what, from, begin, ask, answerClubs, goOn } of [
  {
    what: 'the form of a trial lesson',
    from: `/trial/apply?sid=${STORE.chaoyang}`,
    async begin(page: Page) {
      await field(page, '体验人姓名').fill('许小满');
      await field(page, '期望时间').fill('周末上午');
    },
    ask: '提交申请',
    answerClubs: skip,
    async goOn(page: Page) {
      await expect(field(page, '体验人姓名')).toHaveValue('许小满');
      await expect(field(page, '期望时间')).toHaveValue('周末上午');
    },
  },
  {
    what: 'a chosen court',
    from: `/venue/book?id=${STORE.chaoyang}&dateIndex=1`,
    async begin(page: Page) {
      await button(page, /^1号场 10:00 ¥/).click();
      await button(page, '下一步').click();
    },
    ask: '确认下单',
    answerClubs: bindClub,
    async goOn(page: Page) {
      // The court picked as a guest at 10:00 is still chosen, and the order reads 10:00-11:00
      // without a second pick.
      await expect(page.getByRole('dialog', { name: '确认订单' })).toContainText('10:00-11:00');
      await button(page, '确认下单').click();
      await expect(page).toHaveURL(/payment\?orderId=/);
    },
  },
  {
    what: "a friend's play",
    from: `/usergroup/${MEMBER_PLAY.withFee}`,
    // Nothing needs preparing here; joining is the first step.
    begin: async () => {},
    ask: /^报名加入/,
    answerClubs: skip,
    async goOn(page: Page) {
      await button(page, /^报名加入/).click();
      await expect(page).toHaveURL(/payment\?orderId=/);
    },
  },
]) {
  test(`whoever registers on the way is back at ${what}, as they left it`, async ({ page }) => {
    await page.goto(from);
    await begin(page);
    await button(page, ask).click();
    await loginByCode(page, NEW_PHONE);
    await answerClubs(page);
    // The whole address must match, query included, or the page would come back for another store
    // or day.
    await expect(page).toHaveURL(from);
    await goOn(page);
  });
}

test('a form outlives the session for the member who filled it in, and nobody else finds their words', async ({
  page,
  backend,
  signIn,
}) => {
  const idNumber = field(page, '证件号（选填）');
  // Ending the session at the backend goes unnoticed by the page. It takes the next save to be
  // refused and to lead to the login.
  async function loseSession() {
    await backend.pull('sessions-end', { phone: PEOPLE.regular.phone });
    await button(page, '保存').click();
    await answerAlert(page, '登录已过期，请重新登录', '去登录');
  }
  await signIn(PEOPLE.regular);
  await page.goto(`/tournament/${TOURNAMENT.open}/entry?event_id=${EVENT.rookies}`);
  await page.getByRole('radio', { name: /^手动填写/ }).click();
  await field(page, '姓名（实名）').fill('林小满');
  await idNumber.fill('110105201203150027');

  await loseSession();
  await loginByCode(page, PEOPLE.regular.phone);
  await expect(idNumber).toHaveValue('110105201203150027');

  await loseSession();
  await loginByCode(page, PEOPLE.newcomer.phone);
  await expect(idNumber).toHaveValue('');
  // The name may be filled with the new member's own, so it is only required to differ, while the
  // id number must be empty.
  await expect(field(page, '姓名（实名）')).not.toHaveValue('林小满');
});
