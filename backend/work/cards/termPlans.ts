// The operations that change a card's terms: its end, its limits, and whose card it is.

import { channels } from '../../core/channels.ts';
import { DAY, dayOf, isoText, now } from '../../core/clock.ts';
import { orders, type Credit } from '../../core/ledger.ts';
import { refuse } from '../../core/refusal.ts';
import { isActive, staffMembers, type Workspace } from '../../core/staff.ts';
import { stores } from '../../core/stores.ts';
import { checkHolds } from '../../platform/cards/moving.ts';
import { heldCards, ITEM_TYPE, PAID_TYPE, type HeldCard } from '../../platform/cards/records.ts';
import {
  creditOf,
  daysBetween,
  expiryOf,
  isTimeCard,
  saleOf,
  valueOf,
} from '../../platform/cards/standing.ts';
import { extendCard, setLastDay } from '../../platform/cards/validity.ts';
import { businessOf } from './finding.ts';
import { dayIn, wholeIn, worthIn, worthText, type Planner } from './plan.ts';
import { operationsOfCard } from './records.ts';

const FREE_DAYS = 90;
const MOST_DAYS = 3650;

function expiryText(card: HeldCard) {
  const expiry = expiryOf(card);
  return expiry && isoText(expiry);
}

/**
 * Moves the end of a card to a given day. `filed` is the earlier request when the plan is made
 * again for it, and its payload then shows whether the card has changed in between.
 */
export const planExtension: Planner = (card, args, filed) => {
  const lastDay = dayIn(args, 'expiredAt');
  const expiry = expiryOf(card);
  // The card has gained or paid for days since the request, which the requested date would take away again.
  const wasExpiry = filed?.payload.originalExpiredAt;
  // Days are compared, not moments, so another hour on the same day doesn't refuse the request. A
  // request filed when the card had no expiry has no text here and skips the check.
  if (expiry && typeof wasExpiry === 'string' && dayOf(Date.parse(wasExpiry)) !== dayOf(expiry)) {
    refuse('申请之后有效期有变化，请拒绝后重新申请');
  }
  // The opening day is the lower bound for the new end, so a card that has not been opened can't
  // be judged. Ending on the opening day itself is allowed.
  if (!card.openedAt) refuse('该卡尚未开卡，有效期从开卡时算起；按天数延期请用付费延期');
  if (daysBetween(card.openedAt, lastDay) < 0) refuse('过期时间不能早于开卡日期');
  if (expiry && dayOf(expiry) === dayOf(lastDay)) refuse('过期时间没有改动');
  // The last day counts in full: from its midnight, a day less one second gives 23:59:59.
  return {
    payload: { originalExpiredAt: expiryText(card), expiredAt: isoText(lastDay + DAY - 1000) },
    summary: `有效期改至 ${dayOf(lastDay)}`,
    carryOut: (_, by) => setLastDay(card, lastDay, by),
  };
};

/**
 * What is left of the free days on this card. Approved requests alone use them up, so pending and
 * refused ones take nothing: one approved request for 30 days leaves 60 of 90.
 */
const freeDaysLeft = (card: HeldCard) =>
  operationsOfCard(card.id)
    .filter(({ state, payload }) => state === 'approved' && payload.paidType === PAID_TYPE.free)
    .reduce((left, { payload }) => left - Number(payload.extensionDays), FREE_DAYS);

/**
 * Adds days to a card, either free within the allowance or paid with worth from the card itself.
 * Paid days don't touch the free allowance, but both sorts are held to 1 to 3650 days a request.
 */
export const planPaidExtension: Planner = (card, args) => {
  const extensionDays = wholeIn(args, 'extensionDays', '请填写延期天数');
  if (extensionDays === 0 || extensionDays > MOST_DAYS) refuse(`延期天数应在 1 到 ${MOST_DAYS} 之间`);
  // Without `validDays`, a card that isn't a time card has no end to move.
  if (!card.terms.validDays && !isTimeCard(card)) refuse('该卡长期有效，无需延期');
  // Any other `paidType` counts as free and so falls under the free allowance.
  const isPaid = args.int('paidType') === PAID_TYPE.fromValue;
  const paidWorth = isPaid ? worthIn(args, 'paidWorth', card.terms.itemType) : 0;
  if (isPaid) checkHolds(card, paidWorth);
  else if (extensionDays > freeDaysLeft(card)) refuse(`免费延期额度只剩 ${freeDaysLeft(card)} 天`);

  // For a card that ended 5 days ago, 30 days asked become 35, which puts the new end 30 days from
  // today. For a card still running `daysBetween` is negative, so 0 is added and the 30 days count
  // from its present end.
  const expiry = expiryOf(card);
  // The days of a card that has run out count from today.
  const days = extensionDays + (expiry ? Math.max(0, daysBetween(expiry, now())) : 0);
  const paidType = isPaid ? PAID_TYPE.fromValue : PAID_TYPE.free;
  const paidAmount = valueOf(card, paidWorth);
  // The worth of a value card is already money, so it goes in as the amount alone. Other cards
  // tell both the units taken and their value.
  const fee = card.terms.itemType === ITEM_TYPE.value ? { paidAmount: paidWorth } : { paidAmount, paidWorth };
  // A time card pays with its own days, so they come off the new end: 30 days gained for 10 paid
  // move it by 20. A card with no expiry yet shows none here either.
  return {
    payload: {
      originalExpiredAt: expiryText(card),
      expiredAt: expiry && isoText(expiry + (days - (isTimeCard(card) ? paidWorth : 0)) * DAY),
      extensionDays,
      paidType,
      ...(isPaid ? { paidWorth, paidAmount } : { periodRuleName: `每张卡可免费延期 ${FREE_DAYS} 天` }),
    },
    summary: `延期 ${extensionDays} 天${isPaid ? `，扣减 ${worthText(card, paidWorth)}` : ''}`,
    carryOut: (_, by) => extendCard(card, days, { paidType, ...fee }, by),
  };
};

/**
 * Accepts a store of the card's own business only, which keeps a request from naming a store of
 * another one.
 */
const storeOf = (card: HeldCard, id: number) =>
  stores.need(id, (store) => store.businessId === businessOf(card));

export const planLimit: Planner = (card, args) => {
  const { dailyLimit, weeklyLimit, monthlyLimit, storeIds } = card.terms;
  // No store limit is null on the card but an empty list in the request and the payload.
  // `carryOut` turns the empty list back into null.
  const original = { daily: dailyLimit, weekly: weeklyLimit, monthly: monthlyLimit, stadium: storeIds ?? [] };
  const asked = args.record('new');
  // A limit that isn't sent keeps its present figure. 0 means no limit, which is how `times` words
  // it.
  const limit = (name: 'daily' | 'weekly' | 'monthly') =>
    asked.has(name) ? wholeIn(asked, name, '次数限制须为整数') : original[name];
  const stadium = asked.has('stadium') ? [...new Set(asked.ints('stadium'))] : original.stadium;
  const next = { daily: limit('daily'), weekly: limit('weekly'), monthly: limit('monthly'), stadium };
  // Naming the stores also checks them, since each id goes through `storeOf` while the plan is
  // being made.
  const names = (ids: number[]) => ids.map((id) => storeOf(card, id).name);
  const times = (span: string, most: number) => `${span}${most > 0 ? ` ${most} 次` : '不限'}`;
  return {
    payload: {
      original,
      new: next,
      originalStadiumNames: names(original.stadium),
      newStadiumNames: names(stadium),
    },
    summary: [
      times('每日', next.daily),
      times('每周', next.weekly),
      times('每月', next.monthly),
      `${names(stadium).join('、') || '全部门店'}可用`,
    ].join('，'),
    carryOut() {
      const limits = { dailyLimit: next.daily, weeklyLimit: next.weekly, monthlyLimit: next.monthly };
      // `terms` is replaced as a whole, so the present terms are spread first to keep those that
      // this operation doesn't touch.
      const terms = { ...card.terms, ...limits, storeIds: stadium.length > 0 ? stadium : null };
      heldCards.update(card, { terms });
    },
  };
};

/**
 * Shows two sets side by side: the store and staff on the card itself, and the `stats` ones from
 * the credit for its sale. `isNew` is 1 for yes, 2 for no, and null when there is no credit.
 */
export function attributionOf(card: HeldCard) {
  const credit = creditOf(card);
  return {
    stadiumId: card.storeId,
    statsStadium: credit?.storeId ?? null,
    salesOrigin: credit?.channelId ?? null,
    advisorId: card.advisorId,
    statsAdvisor: credit?.advisorId ?? null,
    coachId: card.coachId,
    statsCoach: credit?.coachId ?? null,
    isNew: credit ? (credit.isNew ? 1 : 2) : null,
  };
}

type Attribution = ReturnType<typeof attributionOf>;

/**
 * A null id is looked up as 0, and an id that finds nothing simply has no label.
 */
const labelsOf = (ids: Attribution) => ({
  stadium: stores.get(ids.stadiumId)?.name,
  statsStadium: stores.get(ids.statsStadium ?? 0)?.name,
  salesOrigin: channels.get(ids.salesOrigin ?? 0)?.name,
  advisor: staffMembers.get(ids.advisorId ?? 0)?.name,
  statsAdvisor: staffMembers.get(ids.statsAdvisor ?? 0)?.name,
  coach: staffMembers.get(ids.coachId ?? 0)?.name,
  statsCoach: staffMembers.get(ids.statsCoach ?? 0)?.name,
});

/**
 * Returns a finder for one workspace. The person must be active and in the card's business, so
 * nobody who has left can be newly chosen.
 */
const staffIn = (workspace: Workspace) => (card: HeldCard, id: number) =>
  staffMembers.need(
    id,
    (staff) =>
      staff.businessId === businessOf(card) && isActive(staff) && staff.workspaces.includes(workspace),
  );

const channelOf = (card: HeldCard, id: number) =>
  channels.need(id, (channel) => channel.businessId === businessOf(card));

/**
 * Drives both the comparison and the summary of `planStatistics`, which names the changes in this
 * order. `isNew` is a code and not an id: 1 and 2 pick a word, and any other code, 0 included, is
 * refused.
 */
const ATTRIBUTES: [
  keyof Attribution,
  label: string,
  find: (card: HeldCard, id: number) => { name: string },
][] = [
  ['stadiumId', '门店', storeOf],
  ['statsStadium', '业绩门店', storeOf],
  ['salesOrigin', '销售渠道', channelOf],
  ['advisorId', '责任销售', staffIn('advisor')],
  ['statsAdvisor', '业绩销售', staffIn('advisor')],
  ['coachId', '责任教练', staffIn('coach')],
  ['statsCoach', '业绩教练', staffIn('coach')],
  ['isNew', '是否新客', (_, code) => ({ name: ['是', '否'][code - 1] ?? refuse('请选择是否新客') })],
];

export const planStatistics: Planner = (card, args) => {
  const asked = args.record('new');
  const original = attributionOf(card);
  // Fields that weren't sent or that keep their value are dropped. Their finders never run, so an
  // advisor who has since left doesn't block a change to another field.
  const changed = ATTRIBUTES.filter(([key]) => asked.has(key) && asked.int(key) !== original[key]);
  if (changed.length === 0) refuse('统计归属没有改动，无需提交');
  const next = { ...original, ...Object.fromEntries(changed.map(([key]) => [key, asked.int(key)])) };
  // Building the summary is also the check of the new values, as each `find` must accept its id.
  return {
    payload: { original, new: next, originalLabels: labelsOf(original), newLabels: labelsOf(next) },
    summary: changed.map(([key, label, find]) => `${label}改为${find(card, asked.int(key)).name}`).join('，'),
    carryOut() {
      // The credit is written anew in full. `shareChannel` can't be asked for and is carried over,
      // the store falls back to the card's own, and an unset `isNew` becomes false.
      const credit: Credit = {
        storeId: next.statsStadium ?? next.stadiumId,
        advisorId: next.statsAdvisor,
        coachId: next.statsCoach,
        channelId: next.salesOrigin,
        shareChannel: creditOf(card)?.shareChannel ?? null,
        isNew: next.isNew === 1,
      };
      const sale = saleOf(card);
      // The credit lives on the sale when there is one, and on the card otherwise.
      if (sale) orders.update(sale, { credit });
      const { stadiumId: storeId, advisorId, coachId } = next;
      heldCards.update(card, { storeId, advisorId, coachId, ...(!sale && { credit }) });
    },
  };
};
