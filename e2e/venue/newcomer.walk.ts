/*
 * Takes a new member from the consent screen through sign-in, booking and payment to a refund, and
 * checks where going back leads along the way. The same story runs on two window sizes with two
 * ways of going back, which makes four tests. The order of steps matters, because the expected
 * addresses depend on the history built up so far.
 */
import type { Page } from '@playwright/test';

import { loginByCode } from '../session/steps.ts';
import {
  answerAlert,
  button,
  expect,
  PHONE,
  pressBrowserBack,
  STORE,
  TABLET,
  test,
  text,
} from '../testing/test.ts';

const UNKNOWN_PHONE = '13912345678';

/**
 * More than one back arrow can be in the page at once, so the last visible one is pressed.
 */
const pressArrow = (page: Page) => button(page, '返回').filter({ visible: true }).last().click();

const BACKS = {
  'the back arrow': pressArrow,
  "the browser's back": pressBrowserBack,
};

// The story starts with the consent button, which has to be there to press.
test.use({ consented: false });

// The loop passes the very objects PHONE and TABLET, so comparing with `===` below is enough to
// tell the sizes apart.
for (const viewport of [PHONE, TABLET]) {
  for (const [way, back] of Object.entries(BACKS)) {
    test(`a newcomer books, pays and is refunded, at ${viewport.width} with ${way}`, async ({ page }) => {
      const branch = page.getByRole('link', { name: /朝阳公园店.*条点评/ });
      const book = button(page, /^立即预订/);
      async function backTo(url: string) {
        await back(page);
        await expect(page).toHaveURL(url);
      }

      await page.setViewportSize(viewport);
      await page.goto('/');
      await button(page, '同意并继续').click();
      await button(page, '场馆').click();
      await branch.click();

      await book.click();
      await expect(page).toHaveURL('/login');
      // This step uses the browser's back in all four runs; the chosen way is first used on the
      // booking screen.
      await pressBrowserBack(page);
      await book.click();
      await loginByCode(page, UNKNOWN_PHONE);
      await button(page, '跳过').click();

      await book.click();
      await expect(text(page, '请选择时段')).toBeVisible();
      await back(page);
      await book.click();
      // Counting starts at zero, so this is the fourth date.
      await page.getByRole('tablist', { name: '日期' }).getByRole('tab').nth(3).click();
      await button(page, /^1号场 10:00 ¥/).click();
      await button(page, '下一步').click();
      await button(page, '确认下单').click();

      await button(page, '确认支付').click();
      await answerAlert(page, '微信支付', '确认支付');
      await answerAlert(page, '订单已支付完成。', '查看订单');
      await page.getByRole('listitem').click();
      await expect(text(page, /1号场 10:00-11:00/).last()).toBeVisible();

      // Going back skips the payment and the sign-in.
      if (viewport === PHONE) await backTo('/orders');
      // On the phone the way back is orders, venue, directory, home. In the wide window it is
      // directory, then home, and the venue's booking button is expected on the directory screen
      // itself.
      await backTo(viewport === PHONE ? `/venue/${STORE.chaoyang}` : '/venue-directory');
      await expect(book).toBeVisible();
      if (viewport === PHONE) await backTo('/venue-directory');
      await backTo('/');

      await page.getByRole('tab', { name: '我的' }).click();
      await button(page, '我的订场').click();
      await page.getByRole('listitem').filter({ hasText: '已订场' }).click();
      await button(page, '申请退款').click();
      await answerAlert(page, '钱会直接原路退回', '申请退款');
      await answerAlert(page, '退款申请已提交');
      await expect(text(page, '退款处理中，几分钟内原路退回')).toBeVisible();
      await backTo('/bookings?kind=space');
      await expect(page.getByRole('listitem')).toContainText('退款处理中');
      await backTo('/profile');
    });
  }
}
