// The daily work report: its texts, and a block of figures for each platform account.

import { isDeepStrictEqual } from 'node:util';

import { isDay, today } from '../../core/clock.ts';
import { refuse } from '../../core/refusal.ts';
import { staffName } from '../../core/staff.ts';
import type { Input } from '../../http/Input.ts';
import { requireStore, type Post } from '../../http/rights.ts';
import { storeName } from '../reports/cards.ts';
import { isOnChannel, isOnDay, leadsOperations, type Question } from './access.ts';
import { accountIn, accountKey, accountToWire, figureIn, MOST_CENTS, MOST_COUNT, textIn } from './fields.ts';
import {
  blocks,
  blocksOf,
  DAILY_AMOUNTS,
  DAILY_COUNTS,
  dailyReports,
  firstVersion,
  reportsOf,
  revise,
  revisionOf,
  type Author,
  type DailyFigures,
  type DailyReport,
} from './records.ts';

const MOST_BLOCKS = 20;
const MOST_LINKS = 20;

/** The latest first. One about the whole business is found whichever stores are asked for. */
export const findReports = (asked: Question) =>
  reportsOf(asked.businessId)
    .filter(
      ({ id, date, storeId }) =>
        isOnDay(asked, date) &&
        (storeId === null || asked.storeIds.includes(storeId)) &&
        blocksOf(id).some(({ channelId }) => isOnChannel(asked, channelId)),
    )
    .sort((a, b) => b.date.localeCompare(a.date) || b.id - a.id);

/**
 * A null store stays null in `stadiumName` as well, since there is no name to look up.
 */
export const reportToWire = ({
  id,
  groupKey,
  date,
  storeId,
  createdBy,
  note,
  issues,
  evidence,
}: DailyReport) => ({
  key: String(id),
  groupKey,
  date,
  stadiumId: storeId,
  stadiumName: storeId && storeName(storeId),
  createdBy,
  creatorName: staffName(createdBy),
  note,
  issues,
  evidence,
  platforms: blocksOf(id).map((block) => ({ ...accountToWire(block), ...block.data })),
});

function textsIn(input: Input) {
  const evidence = input.list('evidence').map(String);
  // No links at all is fine. One link that is too long or of another scheme refuses the whole
  // report.
  if (
    evidence.length > MOST_LINKS ||
    !evidence.every((link) => /^https?:/i.test(link) && link.length <= 1000)
  ) {
    refuse('内容链接须为 http/https 地址，最多 20 条');
  }
  return {
    note: textIn(input, 'note', '工作明细', 2000) || refuse('请填写工作明细进度'),
    issues: textIn(input, 'issues', '疑难待解决', 2000),
    evidence,
  };
}

/**
 * Reads the blocks without writing anything. A figure that was not sent becomes null, and one out
 * of range refuses the report.
 */
function blocksIn(post: Post, input: Input) {
  const sent = input.records('platforms').map((block) => ({
    savedId: block.int('id'),
    ...accountIn(post, block),
    data: Object.fromEntries([
      ...DAILY_COUNTS.map((key) => [key, figureIn(block, key, MOST_COUNT)]),
      ...DAILY_AMOUNTS.map((key) => [key, figureIn(block, key, MOST_CENTS)]),
    ]) as DailyFigures,
  }));
  if (sent.length === 0) refuse('请至少填一个平台');
  if (sent.length > MOST_BLOCKS) refuse('一份日报最多填 20 个平台');
  // Three blocks with two different keys leave a set of 2, which is less than 3, so a repeated
  // account is found without comparing pairs.
  if (new Set(sent.map(accountKey)).size < sent.length) refuse('同一渠道的同一个账号只能填一行');
  return sent;
}

/** The sender must have seen every saved block as it stands, and name each once: to keep it or to remove it. */
function checkFresh(input: Input, report: DailyReport | undefined): void {
  // Blocks without an id are new and have no part in the comparison.
  const seen = [
    ...input.records('platforms').filter((block) => block.has('id')),
    ...input.records('removed'),
  ].map((block) => `${block.int('id')} ${block.int('revision')}`);
  // Both sides become texts of id and revision. With `7 2` and `8 1` saved, keeping 7 at revision
  // 2 and removing 8 at revision 1 passes. Leaving 8 out, naming it twice or sending an older
  // revision does not. Id 0 stands for a report that is not saved yet.
  const saved = blocksOf(report?.id ?? 0).map((block) => `${block.id} ${revisionOf(block)}`);
  // Sorting both lists makes the order in which the blocks were sent irrelevant.
  if (!isDeepStrictEqual(seen.sort(), saved.sort())) refuse('这份日报已被修改，请关闭后刷新再改', 409);
}

function headingIn(post: Post, input: Input) {
  // Days are texts with the year first, so comparing them as texts tells whether one lies after
  // today.
  const date = input.text('date');
  if (!isDay(date) || date > today()) refuse('日报日期不正确');
  return {
    businessId: post.business.id,
    groupKey: input.text('groupKey') || refuse('缺少日报编号'),
    date,
    storeId: input.has('stadiumId') ? requireStore(post, input.int('stadiumId')).id : null,
    createdBy: post.staff.id,
  };
}

/** All of it or nothing. A saved report keeps its day and store, a saved block its channel and account. */
export function saveReport(post: Post, input: Input, author: Author): void {
  // Everything that can be refused is read and checked before the first write further down; that
  // order is what makes the save whole. A new check belongs above the writes.
  const sent = blocksIn(post, input);
  const texts = textsIn(input);
  const heading = headingIn(post, input);
  // The group key is looked for within the sender's business, so the same key elsewhere does not
  // match. Finding it turns the request into a change of that report.
  const earlier = reportsOf(post.business.id).find(({ groupKey }) => groupKey === heading.groupKey);
  // The sender needs access to the store the report was saved with, not just to the one named in
  // this request.
  if (earlier?.storeId) requireStore(post, earlier.storeId);
  if (earlier && earlier.createdBy !== post.staff.id && !leadsOperations(post)) {
    refuse('只能修改自己填写的日报', 403);
  }
  // Also ties the ids to this report: a block of another report is not among its saved ones and is
  // refused here. The removal below relies on that.
  checkFresh(input, earlier);
  if (sent.some((block) => block.savedId && accountKey(blocks.need(block.savedId)) !== accountKey(block))) {
    refuse('已保存的平台不能改渠道和账号');
  }

  // The texts have no revision of their own: a change of them is one of every block.
  const isReworded = !isDeepStrictEqual(earlier, { ...earlier, ...texts });
  // A saved report takes the texts alone, so the date, store and creator in `heading` are dropped.
  // `isReworded` is worked out before this, while `earlier` still holds the old texts.
  const report = earlier ? dailyReports.update(earlier, texts) : dailyReports.add({ ...heading, ...texts });
  for (const removed of input.records('removed')) blocks.remove(removed.int('id'));
  for (const { savedId, data, ...account } of sent) {
    // A block not found by its id is added with its first version. A saved one gets a new version
    // if the texts or its own figures changed; otherwise it keeps its revision.
    const saved = blocks.get(savedId);
    if (!saved) blocks.add({ ...account, reportId: report.id, ...firstVersion(data, author) });
    else if (isReworded || !isDeepStrictEqual(saved.data, data)) revise(saved, data, author);
  }
}
