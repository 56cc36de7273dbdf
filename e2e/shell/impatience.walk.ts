/*
 * Plays a hurried user: double presses, presses on a screen that has only just come up, and a new
 * screen opened before the browser has finished stepping back. Two helpers do the timing.
 * `takesPressAtOnce` asks from inside the page whether a new button can be hit, and `pressTwice`
 * really presses the same spot twice with the clock stopped. Both depend on being set up before
 * the screen in question appears.
 */
import type { Locator, Page } from '@playwright/test';

import { MEMBER } from '../../backend/work/members/cast.ts';
import { answerAlert, button, expect, PEOPLE, radio, sheet, test, text, textbox } from '../testing/test.ts';

test('a screen opened while a busy browser still steps back stays open', async ({ page, signIn }) => {
  await signIn(PEOPLE.advisor);
  // Makes each `history.go` take effect 1.5 seconds late, which leaves time to open the form again
  // first. The native function has to stay bound to `history`, or calling it would throw.
  await page.addInitScript(() => {
    const go = history.go.bind(history);
    history.go = (delta) => void setTimeout(() => go(delta), 1500);
  });
  await page.goto('/work/sales/customers');
  const name = page.getByRole('textbox', { name: '姓名', exact: true });

  await button(page, '新增客资').click();
  await expect(name).toBeVisible();
  // Not awaited here: the listener must be in place before the back button is pressed, and the
  // promise settles only when the late step arrives.
  const step = page.evaluate(() => new Promise<void>((done) => addEventListener('popstate', () => done())));
  await button(page, '返回').click();
  await button(page, '新增客资').click();
  await name.fill('钱多多');
  // Before this point the checks below would prove nothing, since the step that might close the
  // form is still to come.
  await step;
  await expect(name).toHaveValue('钱多多');
  await expect(page).toHaveURL(/customer-new/);
});

test('double presses open a form once, file a request once, and leave one screen', async ({
  page,
  signIn,
}) => {
  // Holds the button down for 80 ms, so the two presses do not fall into the same instant.
  const twice = { delay: 80 };
  await signIn(PEOPLE.advisor);
  await page.goto('/work/approvals');
  await button(page, '发起审批').dblclick(twice);
  await button(page, '其他').click();
  await textbox(page, '标题').fill('换一把门禁卡');
  await button(page, '提交申请').dblclick(twice);
  await expect(text(page, '换一把门禁卡')).toHaveCount(1);
  await expect(page.getByRole('alertdialog')).toHaveCount(0);

  await page.goto('/work/finance/documents');
  await button(page, '新建').dblclick(twice);
  await button(sheet(page, '选择单据类型'), '用印申请').dblclick(twice);
  await expect(page).toHaveURL(/document-new/);
  await button(page, '返回').dblclick(twice);
  await expect(page).toHaveURL('/work/finance/documents');
  await expect(button(page, '新建')).toBeVisible();
});

/** Waits for a button that cannot be pressed yet, and answers whether it takes a press as soon as it is ready. */
const takesPressAtOnce = (page: Page, title: string) =>
  page.evaluate(
    (wanted) =>
      new Promise((done) => {
        // The answer is worked out in the observer's callback, right after the change to the page.
        // A round trip to the test would give the button time to become pressable.
        const observer = new MutationObserver(() => {
          const buttons = [...document.querySelectorAll('[role=button]:not([aria-disabled=true])')];
          const found = buttons.find(({ textContent }) => textContent === wanted);
          if (!found) return;
          observer.disconnect();
          const { x, y, width, height } = found.getBoundingClientRect();
          // Tests the centre of the button: at x 100 with a width of 80, that is x 140. If
          // something else lies on top there, `elementFromPoint` returns that instead and the
          // answer is false.
          done(found.contains(document.elementFromPoint(x + width / 2, y + height / 2)));
        });
        // Attributes are watched as well, because a button can become ready merely by losing
        // `aria-disabled`.
        observer.observe(document.body, { attributes: true, childList: true, subtree: true });
      }),
    title,
  );

test('a question that has just come up takes no press', async ({ page, signIn }) => {
  await signIn(PEOPLE.regular);
  await page.goto('/settings');
  // Started before the press and awaited after it, or the button could come up unobserved.
  const pressed = takesPressAtOnce(page, '取消');
  await button(page, '退出登录').click();
  expect(await pressed).toBe(false);
  await answerAlert(page, '退出登录', '取消');
  await expect(page.getByRole('alertdialog')).toHaveCount(0);
});

test('an impatient second press on a slow line does not pay the order that has just loaded', async ({
  page,
  signIn,
}) => {
  await signIn(PEOPLE.regular);
  await page.route(/\/v1\//, async (route) => {
    await new Promise((answer) => setTimeout(answer, 250));
    await route.fallback();
  });
  // Longer than the payment screen itself counts as new.
  await page.route(/\/payment\/info/, async (route) => {
    // The route added last runs first, and `fallback` hands over to the one above, so this reply
    // is held back for 500 + 250 = 750 ms.
    await new Promise((answer) => setTimeout(answer, 500));
    await route.fallback();
  });
  await page.goto('/orders');
  const paysOrder = takesPressAtOnce(page, '确认支付');
  await button(page, '去支付').last().click();
  expect(await paysOrder).toBe(false);
  // A trial click waits until the button can be pressed but does not press it: the guard has to
  // end, and nothing is paid.
  await button(page, '确认支付').click({ trial: true });

  await page.goto('/ai/match');
  await text(page, '下班网球双打局').first().click();
  const paysPlay = takesPressAtOnce(page, '确认支付');
  await button(page, '报名加入').click();
  expect(await paysPlay).toBe(false);
});

test('a double press on a step of a card sale neither sells the card nor drops the sale', async ({
  page,
  signIn,
}) => {
  await signIn(PEOPLE.manager);
  await page.goto(`/work/store/recharge?memberId=${MEMBER.keen.id}`);
  await radio(page, /24 课时/).click();
  const sells = takesPressAtOnce(page, '确定充值');
  await button(page, '下一步').click();
  expect(await sells).toBe(false);
  // The double press may go back one step only; the sale stays open with its choice still ticked.
  await button(page, '返回').dblclick({ delay: 80 });
  await expect(button(page, '下一步')).toBeVisible();
  await expect(radio(page, /24 课时/)).toBeChecked();
  await expect(page).toHaveURL(/recharge/);
});

/** Presses `opener` where the button `next` will appear, and presses there again as soon as it has. */
async function pressTwice(page: Page, opener: Locator, next: Locator) {
  async function back() {
    await button(page, '返回').click();
    await expect(next).toBeHidden();
  }
  await opener.click();
  // The first visit only measures where `next` appears, since the opener has to be moved there
  // beforehand.
  const place = (await next.boundingBox())!;
  const [x, y] = [place.x + place.width - 30, place.y + 10];
  await back();
  // Waits until the screen that has come up again takes presses.
  await opener.click({ trial: true });
  // Scrolls the nearest ancestor with `overflow-y: auto` until the opener's top is level with
  // `next`. With the opener at 300 and `next` at 700 it scrolls by -400, which moves the opener
  // down to 700.
  await opener.evaluate((control, to) => {
    let area: Element | null = control;
    while (area && getComputedStyle(area).overflowY !== 'auto') area = area.parentElement;
    area?.scrollBy(0, control.getBoundingClientRect().top - to);
  }, place.y);

  // The clock is stopped, because on a busy machine the screen would no longer count as new.
  await page.clock.pauseAt(Date.now() + 1000);
  await page.mouse.click(x, y);
  await expect(next).toBeVisible();
  await page.mouse.click(x, y);
  await page.clock.resume();
  await back();
}

test('the second half of a double press neither pays, nor joins, nor opens what lay under an alert', async ({
  page,
  signIn,
}) => {
  // Collects each request that would book or pay, over the whole test, so that one check at the
  // end covers every double press.
  const made: string[] = [];
  page.on('request', (request) => {
    if (/\/(book|pay)$/.test(request.url())) made.push(request.url());
  });
  await signIn(PEOPLE.regular);
  await page.clock.install();
  await page.goto('/ai/match');
  await pressTwice(page, text(page, '下班网球双打局').first(), button(page, '报名加入'));
  await page.goto('/orders');
  await pressTwice(page, button(page, '去支付').last(), button(page, '确认支付'));

  const question = page.getByRole('alertdialog');
  await button(page, '取消').first().click();
  // Measured while the alert is up, because the second press must land on the same spot after it
  // has closed.
  const { x, y } = (await button(question, '再想想').boundingBox())!;
  await button(question, '再想想').click();
  await page.mouse.click(x + 20, y + 10);
  await button(page, '取消').first().click();
  await expect(question).toBeVisible();
  expect(made).toEqual([]);
});
