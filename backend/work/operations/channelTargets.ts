// What an account on a channel is to bring a store in a month.

import { isDay } from '../../core/clock.ts';
import { refuse } from '../../core/refusal.ts';
import { totalOf } from '../../core/sums.ts';
import type { Input } from '../../http/Input.ts';
import { requireStore, type Post } from '../../http/rights.ts';
import { storeName } from '../reports/cards.ts';
import { spanOfMonth } from '../targets/progress.ts';
import { isOnChannel, isOnDay, type Question } from './access.ts';
import { accountIn, accountKey, accountToWire, figureIn, MOST_COUNT, textIn } from './fields.ts';
import { buyersIn, cardsSold, leadsEntered, trialsBy } from './funnel.ts';
import {
  channelTargets,
  channelTargetsAt,
  firstVersion,
  revise,
  revisionOf,
  type Author,
  type ChannelTarget,
  type TargetFigures,
} from './records.ts';

/**
 * The units a new-customer target may be set in. They must match the keys of newCustomer in
 * progressOf, which picks its figure by unit.
 */
const UNITS = ['people', 'orders', 'yuan'] as const;

/** The latest month first. */
export const findTargets = (asked: Question) =>
  asked.storeIds
    .flatMap(channelTargetsAt)
    .filter(({ date, channelId }) => isOnDay(asked, date) && isOnChannel(asked, channelId))
    .sort((a, b) => b.date.localeCompare(a.date) || a.storeId - b.storeId || a.channelId - b.channelId);

/** Records know their channel but not its account, so the accounts of one channel share their progress. */
export function progressOf(asked: Question, unit: TargetFigures['newCustomerUnit']) {
  // Sales to returning customers are dropped here, so all three units speak of new customers.
  // Amounts are in hundredths of a yuan and rounded down: 12999 becomes 129.
  const sales = cardsSold(asked).filter(({ order }) => order.credit.isNew);
  return {
    incoming: leadsEntered(asked).length,
    invitations: trialsBy('booking', asked).length,
    newCustomer: { people: buyersIn(sales), orders: sales.length, yuan: Math.floor(totalOf(sales) / 100) }[
      unit
    ],
  };
}

export function targetToWire(target: ChannelTarget) {
  const { businessId, storeId, channelId, date, data } = target;
  // The month is cut from the date, so 2025-03-01 asks about 2025-03. The one channel is always
  // named, even when it is 0, because an empty list would mean all channels.
  const asked = { ...spanOfMonth([storeId], date.slice(0, 7)), businessId, channelIds: [channelId] };
  return {
    ...accountToWire(target),
    date,
    stadiumId: storeId,
    stadiumName: storeName(storeId),
    data,
    progress: progressOf(asked, data.newCustomerUnit),
  };
}

/**
 * Checks one row from a request and gives it back in the shape to be stored. Each refusal ends the
 * work, so a returned target is complete; of its two texts the definition is required and the note
 * may be empty.
 */
function targetIn(post: Post, input: Input) {
  const storeId = requireStore(post, input.int('stadiumId')).id;
  const date = input.text('date');
  const sent = input.record('data');
  if (input.text('kind') !== 'target') refuse('不支持该记录类型');
  if (!isDay(date) || !date.endsWith('-01')) refuse('月度目标日期须为 YYYY-MM-01');
  const data: TargetFigures = {
    incomingTarget: figureIn(sent, 'incomingTarget', MOST_COUNT),
    invitationTarget: figureIn(sent, 'invitationTarget', MOST_COUNT),
    newCustomerTarget: figureIn(sent, 'newCustomerTarget', MOST_COUNT),
    newCustomerUnit: UNITS.find((unit) => unit === sent.text('newCustomerUnit')) ?? refuse('目标单位不正确'),
    definition: textIn(sent, 'definition', '目标定义', 1000) || refuse('请填写目标定义'),
    note: textIn(sent, 'note', '备注', 2000),
  };
  return { ...accountIn(post, input), storeId, date, data };
}

type Wanted = ReturnType<typeof targetIn>;

/**
 * What makes a target unique: one store, one month, one account. Figures play no part in it.
 */
const placeOf = (target: Wanted) => `${target.storeId} ${target.date} ${accountKey(target)}`;

const savedAs = (wanted: Wanted) =>
  channelTargetsAt(wanted.storeId).find((target) => placeOf(target) === placeOf(wanted));

/** All of them or none. */
export function addTargets(post: Post, rows: Input[], author: Author): void {
  // Every row is checked before the first is added, so a bad last row leaves nothing saved.
  const added = rows.map((row) => targetIn(post, row));
  // Two kinds of clash are refused: with a saved target, and between rows of this request. Two
  // rows for the same place make a set of 1, which is less than 2.
  if (added.some(savedAs) || new Set(added.map(placeOf)).size < added.length) {
    refuse('该门店、渠道和账号在这个月已有目标，请点开原目标修改', 409);
  }
  for (const wanted of added) channelTargets.add({ ...wanted, ...firstVersion(wanted.data, author) });
}

/**
 * The target is found by its store, month and account, so these cannot be changed here; other
 * values would look for a different target and may end in a 404.
 */
export function changeTarget(post: Post, input: Input, revision: number, author: Author): void {
  const wanted = targetIn(post, input);
  const target = savedAs(wanted) ?? refuse('月度目标不存在', 404);
  // The caller sends the revision they had open. If somebody has saved since, the numbers differ
  // and the later writer is refused instead of overwriting that work.
  if (revision !== revisionOf(target)) refuse('这条目标已被修改，请关闭后刷新再改', 409);
  revise(target, wanted.data, author);
}
