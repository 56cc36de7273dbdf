/*
 * Walks a guest from the tournament page through the level survey, a sign-in on the way and one
 * failed submission, to her own row on the ranking. The answers are given once, before the
 * sign-in, and both later submissions rely on them being kept.
 */
import type { Page } from '@playwright/test';

import { loginByCode } from '../session/steps.ts';
import { answerAlert, button, expect, PEOPLE, test, text } from '../testing/test.ts';

/**
 * Gives the letter at each position to the question at the same position: in ABCABC the fourth
 * letter, A, answers the fourth group. The full-width bracket after the letter keeps it from
 * matching a letter elsewhere in an option's text.
 */
async function answerAll(page: Page, letters: string) {
  for (const [index, letter] of [...letters].entries()) {
    await page
      .getByRole('radiogroup')
      .nth(index)
      .getByRole('radio', { name: `${letter}（` })
      .click();
  }
}

test('a guest assesses her level, signs in on the way, and finds herself on the board', async ({
  page,
  backend,
}) => {
  await page.goto('/tournament');
  await button(page, '排行榜').click();
  await page.getByRole('link', { name: /未定级 级.*去自测定级/ }).click();

  await answerAll(page, 'ABCABC');
  await expect(text(page, '已答 6/6 · 当前 6 分')).toBeVisible();
  // Answering all six questions is not enough; the box must be ticked too.
  await expect(button(page, '提交自评')).toBeDisabled();
  await page.getByRole('checkbox').click();
  await button(page, '提交自评').click();
  await loginByCode(page, PEOPLE.newcomer.phone);

  // Set up after the sign-in and for one request, so the next press fails and the one after it
  // succeeds with the same answers.
  await backend.pull('route-fails', {
    path: '/v1/platform/tournament/level/survey',
    times: 1,
    message: '系统繁忙',
  });
  await button(page, '提交自评').click();
  await answerAlert(page, /提交失败.*系统繁忙/);
  await button(page, '提交自评').click();
  await answerAlert(page, '系统推荐参赛级别：3.0 级', '知道了');

  await expect(page.getByRole('link', { name: /3\.0 级.*重新自测.*已自测申报/ })).toBeVisible();
  const mine = page.getByRole('listitem').filter({ hasText: `${PEOPLE.newcomer.name} · 我` });
  await expect(mine).toContainText('3.0 · 积分 0 · 0 场 · 胜率 0%');
  await button(page, '涨球榜').click();
  await expect(text(page, '本月级别涨幅')).toBeVisible();
  // The locator is looked up anew at each use, so here it searches the other board, where a member
  // without a rise has no row. The heading is awaited first, or the count could be taken too
  // early.
  await expect(mine).toHaveCount(0);
});
