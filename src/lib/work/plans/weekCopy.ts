// Copying a week's plans to the next: all of them in one request, or those that a filter shows one by one.
import type { Question } from '@/lib/dialog/alerts';
import { formatNumber } from '@/lib/format/number';
import { isRefusal, NotSentAgain } from '@/lib/http/refusal';
import { errorText } from '@/lib/load/errorText';
import * as scheduleCreateApi from '@/lib/work/facades/scheduleCreateApi';

import { nextWeekText, shiftDate, withoutYear } from './calendar';
import { minToHm } from './labels';
import type { TeachingPlan } from './types';

type Outcome = [title: string, message: string];

/**
 * The note on skipped plans is left out for a filtered copy, because `copyEach` has no skipping of
 * its own to report.
 */
export const copyQuestion = (count: number, monday: string, filtered: boolean): Question => ({
  title: '确定复制?',
  message:
    `当前${filtered ? '筛选出的' : '所有'} ${formatNumber(count)} 节教学计划将复制到 ${nextWeekText(monday)}。` +
    (filtered ? '' : '下一周已有同名同时段的计划会跳过。'),
});

const partlyCopied = (copied: number, failures: readonly string[]) =>
  `复制了 ${formatNumber(copied)} 节，${formatNumber(failures.length)} 节失败`;

/**
 * With failures, the counts come first and then one line for each failure. Without any, 0 copied
 * changes the title to say that there was nothing to copy, even if some were skipped.
 */
export async function copyWholeWeek(stadiumId: number, dateStart: string): Promise<Outcome> {
  const { copied, skipped, failures } = await scheduleCreateApi.copyWeek({ stadiumId, dateStart });
  const left = skipped ? `，跳过 ${formatNumber(skipped)} 节（下一周已有相同的计划）` : '';
  const counts = `已复制 ${formatNumber(copied)} 节${left}。`;
  if (failures.length > 0) return [partlyCopied(copied, failures), [counts, ...failures].join('\n')];
  return [copied ? '复制成功' : '没有需要复制的计划', counts];
}

/**
 * Copies one after the other and resolves even if every plan was refused.
 */
export async function copyEach(plans: readonly TeachingPlan[]): Promise<Outcome> {
  const failures: string[] = [];
  let copied = 0;
  for (const { id, name, date, startMin } of plans) {
    try {
      // The same weekday a week on: 2025-03-10 becomes 2025-03-17.
      await scheduleCreateApi.copySchedule(id, [shiftDate(date, 7)]);
      copied += 1;
    } catch (error) {
      // Tested apart from other refusals because it has a wording of its own. It counts as a
      // failure, and the loop goes on.
      const isLeftOut = error instanceof NotSentAgain;
      // Without an answer, this copy may have been made, so it is not counted as failed. The others are not tried.
      if (!isLeftOut && !isRefusal(error)) {
        // The text is changed on the error itself, so that the caller still receives the same
        // class of error. With nothing copied yet it stays as it was.
        if (copied > 0 && error instanceof Error) error.message = `已复制 ${copied} 节。${error.message}`;
        throw error;
      }
      const why = isLeftOut ? '没有再次提交' : errorText(error, '复制失败');
      failures.push(`${name}（${withoutYear(date)} ${minToHm(startMin)}）：${why}`);
    }
  }
  return failures.length > 0
    ? [partlyCopied(copied, failures), failures.join('\n')]
    : ['全部复制成功', `已复制 ${formatNumber(copied)} 节到下一周。`];
}
