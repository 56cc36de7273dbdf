/*
 * Walks a person who works for two businesses, each with a token of its own. The first walk holds
 * back a token renewal while the business is switched, to see that a waiting change reaches the
 * business it was made in. The second collects the tokens that the page sends and asks the backend
 * about them directly, before and after logging out.
 */
import type { Page } from '@playwright/test';

import { loginByCode, logOut } from '../../session/steps.ts';
import { button, expect, PEOPLE, tab, test, text } from '../../testing/test.ts';
import { bell, switchTo } from './steps.ts';

const { twoBusinesses } = PEOPLE;

/**
 * The switch is offered on the personal tab, so that tab is opened first.
 */
async function switchBusiness(page: Page, name: string) {
  await tab(page, '我的').click();
  await switchTo(page, /^切换商户/, name);
}

test('a change that waits for a new token still goes to its own business after a switch', async ({
  page,
  backend,
  signIn,
}) => {
  await backend.pull('staff-is-notified', { phone: twoBusinesses.phone, title: '晚班交接' });
  await signIn(twoBusinesses);
  await page.goto('/work');
  await expect(bell(page)).toHaveAccessibleName(/3 条未读/);
  await bell(page).click();
  await expect(text(page, '晚班交接')).toBeVisible();

  // Renewal requests wait on this promise, which keeps the change unfinished until the walk
  // releases it.
  const renewal = Promise.withResolvers<void>();
  await page.route('**/api/auth/refresh', (route) => renewal.promise.then(() => route.continue()));
  await backend.pull('access-tokens-expire');
  // The same request is answered twice: 401 with the expired token, and 200 when it is sent again
  // after the renewal.
  const written = (status: number) =>
    page.waitForResponse((reply) => reply.url().endsWith('/read-all') && reply.status() === status);
  // The wait starts together with the press, so a quick reply is not missed.
  await Promise.all([written(401), button(page, '全部已读').click()]);

  await button(page, '返回').click();
  await switchBusiness(page, '飞羽运动');
  await expect(bell(page)).toHaveAccessibleName('工作通知');
  // The page already shows the second business when the first one's change goes through.
  await Promise.all([written(200), renewal.resolve()]);

  await page.reload();
  // The second business still has its 2 unread notices, so the change did not mark them as read.
  // Back in the first business, its 3 are gone.
  await expect(bell(page)).toHaveAccessibleName(/2 条未读/);
  await switchBusiness(page, '晨光体育');
  await bell(page).click();
  await expect(text(page, '没有未读通知')).toBeVisible();
});

test('logging out ends the account of every business, and the next member has no workbench', async ({
  page,
  signIn,
}) => {
  await signIn(twoBusinesses);
  await page.goto('/');
  await tab(page, '我的').click();
  await button(page, '工作台').click();

  // A set keeps each token once, however many requests carry it, so two businesses leave two
  // entries.
  const tokens = new Set<string>();
  page.on('request', (request) => {
    if (request.url().endsWith('/api/staff/me')) tokens.add(request.headers().authorization ?? '');
  });
  await expect(bell(page)).toBeVisible();
  await switchBusiness(page, '飞羽运动');
  // Asks with each collected token from outside the page's own code, so the answers show whether
  // the backend still accepts it.
  const statuses = () =>
    Promise.all(
      [...tokens].map(async (authorization) =>
        (await page.request.get('/api/staff/me', { headers: { authorization } })).status(),
      ),
    );
  await expect.poll(statuses).toEqual([200, 200]);

  await text(page, '账号与设置').click();
  await logOut(page);
  await expect.poll(statuses).toEqual([401, 401]);

  await page.goto('/work');
  await button(page, '去登录').click();
  await loginByCode(page, PEOPLE.regular.phone);
  await expect(text(page, '暂无工作身份')).toBeVisible();
  await button(page, '返回').click();
  await tab(page, '我的').click();
  await expect(text(page, PEOPLE.regular.name)).toBeVisible();
  await expect(button(page, '工作台')).toBeHidden();
});
