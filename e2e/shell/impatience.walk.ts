import type { Locator, Page } from '@playwright/test';

import { answerAlert, button, expect, PEOPLE, sheet, test, text, textbox } from '../testing/test.ts';

test('a screen opened while a busy browser still steps back stays open', async ({ page, signIn }) => {
  await signIn(PEOPLE.advisor);
  await page.addInitScript(() => {
    const go = history.go.bind(history);
    history.go = (delta) => void setTimeout(() => go(delta), 1500);
  });
  await page.goto('/work/sales/customers');
  const name = page.getByRole('textbox', { name: '姓名', exact: true });

  await button(page, '新增客资').click();
  await expect(name).toBeVisible();
  const step = page.evaluate(() => new Promise<void>((done) => addEventListener('popstate', () => done())));
  await button(page, '返回').click();
  await button(page, '新增客资').click();
  await name.fill('钱多多');
  await step;
  await expect(name).toHaveValue('钱多多');
  await expect(page).toHaveURL(/customer-new/);
});

test('double presses open a form once, file a request once, and leave one screen', async ({
  page,
  signIn,
}) => {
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

test('a question that has just come up takes no press', async ({ page, signIn }) => {
  await signIn(PEOPLE.regular);
  await page.goto('/settings');
  const covered = page.evaluate(
    () =>
      new Promise((done) => {
        const observer = new MutationObserver(() => {
          const [first] = document.querySelectorAll('[role=alertdialog] [role=button]');
          if (!first) return;
          observer.disconnect();
          const { x, y, width, height } = first.getBoundingClientRect();
          done(!first.contains(document.elementFromPoint(x + width / 2, y + height / 2)));
        });
        observer.observe(document.body, { childList: true, subtree: true });
      }),
  );
  await button(page, '退出登录').click();
  expect(await covered).toBe(true);
  await answerAlert(page, '退出登录', '取消');
  await expect(page.getByRole('alertdialog')).toHaveCount(0);
});

/** Presses `opener` where the button `next` will appear, and presses there again as soon as it has. */
async function pressTwice(page: Page, opener: Locator, next: Locator) {
  async function back() {
    await button(page, '返回').click();
    await expect(next).toBeHidden();
  }
  await opener.click();
  const place = (await next.boundingBox())!;
  const [x, y] = [place.x + place.width - 30, place.y + 10];
  await back();
  // Waits until the screen that has come up again takes presses.
  await opener.click({ trial: true });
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
  const { x, y } = (await button(question, '再想想').boundingBox())!;
  await button(question, '再想想').click();
  await page.mouse.click(x + 20, y + 10);
  await button(page, '取消').first().click();
  await expect(question).toBeVisible();
  expect(made).toEqual([]);
});
