/*
 * Checks that notices lead to their subjects and that reading them is remembered. Notices are
 * caused by another member's request or by backend events before the recipient signs in, so they
 * are waiting when the page first loads.
 */
import { LESSON, LESSON_ORDER } from '../../backend/platform/course/cast.ts';
import { button, expect, PEOPLE, test, text } from '../testing/test.ts';

test('a notice opens its subject, and reading lowers the count of its entry', async ({
  page,
  backend,
  signIn,
}) => {
  await backend.callAs(PEOPLE.rival, `POST /v1/platform/community/members/${PEOPLE.newcomer.id}/follow`);
  await signIn(PEOPLE.newcomer);
  await page.goto('/message');
  await button(page, /^新增关注，\d+ 条未读/).click();
  await text(page, `${PEOPLE.rival.name} 关注了你`).click();
  await expect(page).toHaveURL(`/member/${PEOPLE.rival.id}`);
  await page.goBack();
  await button(page, '返回').click();
  await expect(button(page, '新增关注')).toBeVisible();
});

test('"全部已读" holds over a reload', async ({ page, signIn }) => {
  await signIn(PEOPLE.regular);
  await page.goto('/notifications?category=system');
  // The wait is set up before the click, or a quick reply could be missed. It is awaited before
  // the reload, which could otherwise cut the request off.
  const marked = page.waitForResponse('**/system_announcement/read');
  await button(page, '全部已读').click();
  await marked;
  await page.reload();
  // A count of zero would also pass on a page still loading, so a notice has to be visible first.
  await expect(text(page, '置顶')).toBeVisible();
  await expect(page.getByRole('img', { name: '未读' })).toHaveCount(0);
});

test('the notices of a waitlist, a coach and a trial lead to their screens', async ({
  page,
  backend,
  signIn,
}) => {
  const orderId = LESSON_ORDER.attended;
  await backend.pull('lesson-place-frees', { lessonId: LESSON.awaited });
  await backend.pull('coach-writes-feedback', { orderId, content: '抛球再高半个拍面。' });
  await backend.pull('trial-is-arranged', { memberId: PEOPLE.regular.id });
  await signIn(PEOPLE.regular);
  await page.goto('/notifications?category=system');
  for (const [title, screen] of [
    ['候补成功', /\/orders\/\d+/],
    [/^收到新的.*反馈$/, /\/training\/feedback/],
    ['体验课已安排', /\/trial\/status/],
  ] as const) {
    // Several notices can bear the same title, and one of them is enough.
    await text(page, title).first().click();
    await expect(page).toHaveURL(screen);
    await button(page, '返回').click();
  }
});
