// Who came, who tried a lesson and who became a member. An advisor sees their own.

import { channels } from '../../core/channels.ts';
import { dayOf } from '../../core/clock.ts';
import { staffName } from '../../core/staff.ts';
import { sumOf, toHundredths } from '../../core/sums.ts';
import { requireRight, requireStaff, type Acting } from '../../http/rights.ts';
import { scopeOf, type Scope } from '../../http/scope.ts';
import type { Call } from '../../http/subject.ts';
import { reviewsAt } from '../../platform/course/reviews.ts';
import { isStanding, lifecycleOf, stateOf, trialsAtStore, type Trial } from '../../platform/trial/trials.ts';
import { buyerOf } from '../finance/orderWire.ts';
import { FOLLOW_STATUS, isConverted, LEAD_TYPE, leadsOf, type Lead } from '../leads/records.ts';
import { trialsOf } from '../leads/trials.ts';
import { buyersIn } from '../operations/funnel.ts';
import { isAsked, peopleAsked } from './access.ts';
import { credited, receipts, type Figure } from './figures.ts';
import { percentOf, rowsBy } from './grouping.ts';

/**
 * A stage is known by its index here: `stageOf` returns that index and the funnel compares it with
 * each step. Reordering, adding or dropping a name means changing the numbers in `stageOf` as
 * well.
 */
const STAGES = ['新增客资', '预约体验', '完成体验', '成交会员'];
/**
 * The limit is inclusive: 2 stars count as bad, 3 do not.
 */
const MOST_STARS_OF_BAD_REVIEW = 2;

/** Academic staff sell too. The request for their own review is known by its days, `start` and `end`. */
const reviewsOwn = ({ portal, workspace }: Acting, call: Call) =>
  portal === 'sales' || (workspace === 'academic' && call.has('start'));

/**
 * Callers whom `reviewsOwn` accepts enter with the customer right alone; the others are asked for
 * the report right. `customerDashboard` puts the same question again to hold the first group to
 * their own id. The two answers must agree, or someone let in by the customer right would see
 * figures for all advisors.
 */
function requireAnalyst(call: Call): Acting {
  const acting = requireStaff(call);
  if (reviewsOwn(acting, call)) return requireRight(call, '/customers /sales-console', 'crm:customer:view');
  return requireRight(
    call,
    'report_business.view /report-business',
    'report:business:view',
    'crm:customer:view',
  );
}

const isCompleted = (trial: Trial) => stateOf(trial) === 'completed';

/** The furthest of `STAGES` that a lead has reached. */
function stageOf(lead: Lead): number {
  // The tests run from the furthest stage back, so the first match wins. A converted lead without
  // a single trial still gives 3, and a lead marked as tried gives 2 even with no trial on record.
  if (isConverted(lead)) return 3;
  const trials = trialsOf(lead);
  if (lead.followStatus === FOLLOW_STATUS.tried || trials.some(isCompleted)) return 2;
  return lead.followStatus === FOLLOW_STATUS.booked || trials.length > 0 ? 1 : 0;
}

/**
 * The two rates have different bases. With 10 trials, 6 of them completed, and 3 sales of which 2
 * followed a completed trial, `conversionRate` is 30 and `completedConversionRate` is 2 of 6,
 * about 33.3. A sale without a completed trial counts in the first rate only.
 */
function trialFigures(trials: Trial[]) {
  const completed = trials.filter(isCompleted);
  const converted = trials.filter(({ sale }) => sale);
  // An empty base gives null, where `percentOf` alone would give 0, so "nothing to measure" stays
  // distinct from "none converted".
  const rateOf = (part: Trial[], whole: Trial[]) =>
    whole.length > 0 ? percentOf(part.length, whole.length) : null;
  return {
    total: trials.length,
    booked: trials.filter((trial) => lifecycleOf(trial) === 'booked').length,
    arrived: trials.filter(({ seat }) => seat.rollCall?.answer === 'present').length,
    completed: completed.length,
    converted: converted.length,
    conversionRate: rateOf(converted, trials),
    completedConversionRate: rateOf(converted.filter(isCompleted), completed),
  };
}

const phoneOfBuyer = ({ order }: Figure) => buyerOf(order).memberPhone;

/** New leads and new members, counted under the keys that either has. */
function arrivalsBy<Key>(leadKeys: Key[], memberKeys: Key[]) {
  const count = (keys: Key[], key: Key) => keys.filter((other) => other === key).length;
  // Keys are matched with `===`, so they must be plain strings or numbers. Lead keys a, a, b and
  // member keys b, c give a 2/0, b 1/1 and c 0/1. The order is that of first meeting, which is why
  // both callers sort afterwards.
  return [...new Set([...leadKeys, ...memberKeys])].map((key) => ({
    key,
    leads: count(leadKeys, key),
    members: count(memberKeys, key),
  }));
}

/**
 * A review counts by the time it was written, not by the time of its lesson. It is handed in full
 * to each coach of the session, so the review counts of all coaches can add up to more than the
 * reviews written.
 */
function coachRanking({ storeIds, covers }: Scope) {
  const ratings = storeIds
    .flatMap(reviewsAt)
    .filter(({ seat, writtenAt }) => covers(seat.session.storeId, writtenAt))
    .flatMap(({ seat, scores }) =>
      seat.session.coachIds.map((coachId) => ({ coachId, stars: scores.collectivity })),
    );
  // A coach without reviews gets no row, so `own.length` is at least 1 and the division holds.
  // Stars of 5, 4 and 2 make a score of about 3.67 with one bad review; equal scores are ordered
  // by the number of reviews.
  return rowsBy(
    ratings,
    ({ coachId }) => coachId,
    (coachId, own) => ({
      coachId,
      name: staffName(coachId),
      score: toHundredths(sumOf(own, ({ stars }) => stars) / own.length),
      reviewCount: own.length,
      badCount: own.filter(({ stars }) => stars <= MOST_STARS_OF_BAD_REVIEW).length,
    }),
  ).sort((a, b) => b.score - a.score || b.reviewCount - a.reviewCount);
}

/**
 * Two pairs of sets feed the reply. `known` and `sold` reach back without a start and make the
 * member totals; `entered` and `joined` are their parts within the range and make the funnel,
 * channels, trend and advisor ranking.
 */
export function customerDashboard(call: Call) {
  const acting = requireAnalyst(call);
  const isOwn = reviewsOwn(acting, call);
  // For an own review the advisor named in the call is never read; the caller's id takes its
  // place.
  const advisorId = isOwn ? acting.staff.id : peopleAsked(acting, call).advisorId;
  const scope = scopeOf(call, { from: call.text('start') || undefined, to: call.text('end') || undefined });
  const { storeIds, covers, from, to } = scope;

  // The totals stand as at the end of the range.
  const known = leadsOf(acting.business.id).filter(
    (lead) =>
      covers(lead.storeId) && isAsked(advisorId, lead.advisorId) && (!to || dayOf(lead.createdAt) <= to),
  );
  // The start is left open on purpose, since members who joined before the range belong in the
  // totals. `credited` picks orders by the store that gets the credit, whichever store took the
  // money.
  const sold = credited(receipts, { storeIds, from: null, to }).filter(
    ({ order }) =>
      order.kind === 'card' && order.state === 'paid' && isAsked(advisorId, order.credit.advisorId),
  );
  const entered = known.filter(
    (lead) => lead.leadType === LEAD_TYPE.new && covers(lead.storeId, lead.createdAt),
  );
  // `sold` has already applied the end of the range, so only the start is left to check. Days
  // compare as text, and an open start becomes '', which no day precedes.
  const joined = sold.filter(({ order, day }) => order.credit.isNew && day >= (from ?? ''));
  const trials = storeIds
    .flatMap(trialsAtStore)
    .filter((trial) => isStanding(trial) && isAsked(advisorId, trial.advisorId))
    .filter(({ seat: { session } }) => covers(session.storeId, session.startsAt));
  // Each entered lead has one number here, so the first funnel step equals `total`. Stages 0, 2
  // and 3 give the counts 3, 2, 2 and 1, because a lead counts at each step up to its own.
  const stages = entered.map(stageOf);

  return {
    total: entered.length,
    memberStats: {
      customerTotal: new Set([...known.map(({ phone }) => phone), ...sold.map(phoneOfBuyer)]).size,
      memberTotal: buyersIn(sold),
      eduMemberCount: buyersIn(sold.filter(({ order }) => order.line === 'edu')),
      spaceMemberCount: buyersIn(sold.filter(({ order }) => order.line === 'space')),
    },
    trial: trialFigures(trials),
    funnel: STAGES.map((stage, step) => ({
      stage,
      count: stages.filter((reached) => reached >= step).length,
    })),
    channel: rowsBy(
      entered,
      ({ channelId }) => channelId,
      (channelId, some) => ({
        channelId,
        name: channels.get(channelId ?? 0)?.name ?? '未填写',
        count: some.length,
      }),
    ).sort((a, b) => b.count - a.count),
    trend: arrivalsBy(
      entered.map(({ createdAt }) => dayOf(createdAt)),
      joined.map(({ day }) => day),
    )
      .map(({ key, leads, members }) => ({ date: key, customers: leads, members }))
      .sort((a, b) => a.date.localeCompare(b.date)),
    advisorRanking: arrivalsBy(
      entered.flatMap((lead) => lead.advisorId ?? []),
      joined.flatMap(({ order }) => order.credit.advisorId ?? []),
    )
      .map(({ key, leads, members }) => ({
        advisorId: key,
        name: staffName(key),
        newCount: leads,
        memberCount: members,
      }))
      .sort((a, b) => b.memberCount - a.memberCount || b.newCount - a.newCount),
    coachRanking: isOwn ? [] : coachRanking(scope),
  };
}
