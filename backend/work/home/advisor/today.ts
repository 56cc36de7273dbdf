// An advisor's day: what came in, what waits for them, and how the month stands.

import { dateTimeText, DAY, dayOf, hhmm, minutesOf, now, thisMonth, today } from '../../../core/clock.ts';
import { orders } from '../../../core/ledger.ts';
import { refuse } from '../../../core/refusal.ts';
import { totalOf } from '../../../core/sums.ts';
import { requireStaff, type Acting } from '../../../http/rights.ts';
import type { Call } from '../../../http/subject.ts';
import type { HeldCard } from '../../../platform/cards/records.ts';
import {
  balanceOf,
  CARD_STATUS,
  expiryOf,
  heldOn,
  isInUse,
  statusOf,
  totalOf as worthOf,
  unitOf,
} from '../../../platform/cards/standing.ts';
import { contractsOfBusiness, voidReasonOf } from '../../../platform/esign/contracts.ts';
import { dayOfSession } from '../../../platform/signup/records.ts';
import { lifecycleOf, type Trial } from '../../../platform/trial/trials.ts';
import { holderOf, listCards } from '../../cards/finding.ts';
import { buyerOf } from '../../finance/orderWire.ts';
import { dueLeadsOf } from '../../leads/finding.ts';
import { LEAD_TYPE, leadsOf, type Lead } from '../../leads/records.ts';
import { storeName } from '../../reports/cards.ts';
import { isCardSale, netSalesByAdvisor } from '../../reports/sales.ts';
import { spanOfMonth } from '../../targets/progress.ts';
import { salesTargetOf } from '../../targets/salesTargets.ts';
import { trialsReachedBy } from '../../trials/finding.ts';
import { dealsOf, isRefund, sellingScopeOf, type Deal } from './results.ts';
import { detailOf, section, type Row } from './sections.ts';
import { vacancySections } from './vacancies.ts';

/**
 * Both limits feed `runsOut`, and reaching either one is enough.
 */
const RENEWAL_DAYS = 30;
const RENEWAL_SHARE_LEFT = 0.2;

/**
 * Keeps eleven characters from the sixth on, so a text that opens with a four-digit year and a
 * dash loses both.
 */
const shortTime = (moment: number) => dateTimeText(moment).slice(5, 16);

/**
 * A lead without a name is titled by its phone number, so the row never relies on the name being
 * filled in.
 */
const leadRow = ({ id, name, phone, storeId }: Lead, note: string): Row => ({
  id,
  title: name || phone,
  detail: detailOf(phone, note),
  stadiumId: storeId,
});

const trialRow = ({ id, name, seat: { session } }: Trial): Row => ({
  id,
  title: name,
  detail: detailOf(shortTime(session.startsAt), session.name),
  stadiumId: session.storeId,
});

/**
 * Empty notes are dropped by `detailOf`, so a caller may pass '' for a note that does not apply.
 */
const cardRow = (card: HeldCard, ...notes: string[]): Row => ({
  id: card.id,
  title: holderOf(card).name,
  detail: detailOf(card.terms.name, ...notes),
  stadiumId: card.storeId,
});

/**
 * Returning [] from the `flatMap` drops a contract, while returning a row keeps it, so filtering
 * and mapping share one lookup of the order.
 */
function contractRows({ staff, storeIds }: Acting): Row[] {
  return contractsOfBusiness(staff.businessId).flatMap((contract) => {
    const { id, signer, signedAt, template, createdAt } = contract;
    // The kind of signer is tested before `signer.orderId` is read below. Signed and void
    // contracts no longer wait for anybody.
    if (signer.kind !== 'member' || signedAt || voidReasonOf(contract)) return [];
    const order = orders.need(signer.orderId);
    // The order must belong to a store within reach, and the person must be credited with it or
    // have created it. Either of the two is enough.
    if (!storeIds.includes(order.storeId) || ![order.credit.advisorId, order.createdBy].includes(staff.id)) {
      return [];
    }
    return {
      id,
      title: buyerOf(order).memberName,
      detail: detailOf(template.name, shortTime(createdAt)),
      stadiumId: order.storeId,
    };
  });
}

/**
 * The order of the tests decides the kind. A refunded card also passes `isCardSale`, so refunds
 * are taken out first, and a top-up is named before new and renewal are told apart.
 */
function saleKindOf(deal: Deal): string {
  if (isRefund(deal)) return 'refund';
  if (!isCardSale(deal)) return 'other_business';
  if (deal.order.kind === 'topup') return 'other_card';
  return deal.order.credit.isNew ? 'new' : 'renewal';
}

/**
 * The id is that of a payment or of a refund, depending on the deal, so it identifies a row only
 * together with `saleKind`. Refunds keep their negative amount, which lets the rows add up to the
 * tile's value.
 */
const dealRow = (deal: Deal): Row => ({
  id: deal.id,
  title: buyerOf(deal.order).memberName || '散客',
  detail: detailOf(hhmm(minutesOf(deal.at)), deal.order.title, isRefund(deal) && '退款'),
  stadiumId: deal.order.credit.storeId,
  amount: deal.amount,
  saleKind: saleKindOf(deal),
});

/**
 * A card without an expiry date can only run out by its balance. The share is inclusive: of a card
 * worth 10, a remainder of 2 counts as running out and 3 does not.
 */
const runsOut = (card: HeldCard) =>
  (expiryOf(card) ?? Infinity) < now() + RENEWAL_DAYS * DAY ||
  heldOn(card) <= worthOf(card) * RENEWAL_SHARE_LEFT;

/** Leaves out members who have renewed already: they hold another card of the kind with enough on it. */
function renewalRows(cards: HeldCard[]): Row[] {
  // Grouped by member and category together, so a full card of one category does not hide that
  // another category is running out.
  const byHolder = Map.groupBy(
    cards.filter(isInUse),
    ({ memberId, terms }) => `${memberId} ${terms.category}`,
  );
  // One healthy card silences the whole group, and otherwise its first card stands for all. The
  // earliest expiry comes first and cards without one come last. `Number.MAX_VALUE` is used
  // because two infinities would subtract to NaN and upset the sort.
  return [...byHolder.values()]
    .flatMap((held) => (held.every(runsOut) ? held.slice(0, 1) : []))
    .sort((a, b) => (expiryOf(a) ?? Number.MAX_VALUE) - (expiryOf(b) ?? Number.MAX_VALUE))
    .map((card) => {
      // A balance in 元 is held in hundredths, so 12550 is shown as 125.5. Other units are shown as
      // they are.
      const unit = unitOf(card);
      const balance = balanceOf(card);
      const expiry = expiryOf(card);
      return cardRow(
        card,
        `剩余 ${unit === '元' ? balance / 100 : balance} ${unit}`,
        expiry ? `${dayOf(expiry)} 到期` : '',
      );
    });
}

/**
 * Builds the tiles in the order in which they are returned. Trials, cards and deals are read once,
 * because several tiles or a tile and its value draw on the same list.
 */
function workSections(acting: Acting, call: Call) {
  const { staff } = acting;
  const trials = trialsReachedBy(acting).sort((a, b) => b.seat.session.startsAt - a.seat.session.startsAt);
  const cards = listCards(acting, call);
  // Overrides both ends of the range in the call, so the tile is about today whatever was asked
  // for. It covers every store of the business: payments of 30000 and 5000 and a refund of 8000
  // give three rows and a value of 27000.
  const deals = dealsOf(staff.id, { ...sellingScopeOf(call), from: today(), to: today() });
  // Counts by the day of entry and the present advisor, so a lead handed to somebody else today
  // leaves this list.
  const entered = leadsOf(staff.businessId).filter(
    ({ advisorId, leadType, createdAt }) =>
      advisorId === staff.id && leadType === LEAD_TYPE.new && dayOf(createdAt) === today(),
  );
  // Sales passes a value of its own, a sum of money. The other tiles here leave it out and so show
  // the number of their rows.
  return [
    section(
      { key: 'leads', label: '新增客资', unit: '人', description: '今天录入、由你跟进的纳新客资。' },
      entered.map((lead) => leadRow(lead, lead.source)),
    ),
    section(
      { key: 'arrivals', label: '到店体验人数', unit: '人', description: '今天已点到的体验学员。' },
      trials
        .filter(({ seat }) => seat.rollCall?.answer === 'present' && dayOfSession(seat.session) === today())
        .map(trialRow),
    ),
    section(
      {
        key: 'feedback',
        label: '体验反馈待跟进',
        unit: '人',
        description: '已完成体验、还没有成单结果的学员。',
      },
      trials.filter((trial) => lifecycleOf(trial) === 'completed').map(trialRow),
    ),
    section(
      { key: 'followups', label: '今日待跟进', unit: '人', description: '约在今天跟进，或已经逾期的客资。' },
      dueLeadsOf(staff).map((lead) => leadRow(lead, `约定 ${shortTime(lead.nextFollowAt ?? 0)}`)),
    ),
    section(
      {
        key: 'contracts',
        label: '合同待签署',
        unit: '份',
        description: '你的订单里，客户还没有签署的合同。',
      },
      contractRows(acting),
    ),
    section(
      {
        key: 'refunds',
        label: '待退费处理',
        unit: '笔',
        description: '你的会员里，正在退款的会员卡。',
      },
      cards.filter((card) => statusOf(card) === CARD_STATUS.refunding).map((card) => cardRow(card, '退款中')),
    ),
    section(
      { key: 'sales', label: '今日净销售业绩', unit: '元', description: '今天的实收减去今天完成的退款。' },
      deals.map(dealRow),
      totalOf(deals),
    ),
    section(
      {
        key: 'renewal',
        label: '客户续费提醒',
        unit: '张',
        description: `${RENEWAL_DAYS} 天内到期，或余量不足两成的会员卡。`,
      },
      renewalRows(cards),
    ),
  ];
}

/**
 * Gives one entry for each store where the person has a target this month. A store without one
 * disappears through the empty array, even if something was sold there.
 */
function monthlyTargetsOf({ staff, storeIds }: Acting) {
  // Read once, so that the target and the sales set against it belong to the same month.
  const month = thisMonth();
  return storeIds
    .flatMap((storeId) => salesTargetOf(storeId, staff.id, month) ?? [])
    .map(({ id, storeId, amount }) => ({
      id,
      stadiumName: storeName(storeId),
      targetAmount: amount,
      completedAmount: netSalesByAdvisor(spanOfMonth([storeId], month)).get(staff.id) ?? 0,
    }));
}

/**
 * Only the sales portal gets this page, and the check comes before any customer data is gathered.
 * The vacancies follow the work tiles in a single list.
 */
export function salesToday(call: Call) {
  const acting = requireStaff(call);
  if (acting.portal !== 'sales') refuse('没有操作权限', 403);
  return {
    date: today(),
    sections: [...workSections(acting, call), ...vacancySections(acting)],
    monthlyTargets: monthlyTargetsOf(acting),
  };
}
