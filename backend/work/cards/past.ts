// Cards in the seeded past: first sales, renewals, top-ups and the odd refund.

import { CHANNEL, STORE } from '../../core/cast.ts';
import { DAY, now, today } from '../../core/clock.ts';
import { orders, paymentOf, paymentTypeFor, reviewInFinance, type Channel } from '../../core/ledger.ts';
import { logOperation } from '../../core/log.ts';
import { memberFiles } from '../../core/memberFiles.ts';
import { isActive, staffMembers } from '../../core/staff.ts';
import { withoutStaffNotices } from '../../core/staffNotices.ts';
import type { Store } from '../../core/stores.ts';
import { advisorIdsOn, crewOf, tradeOf } from '../../history/clubs.ts';
import {
  customersOf,
  hasJoined,
  loseCustomer,
  meetStranger,
  takeOn,
  type Customer,
  type Habit,
} from '../../history/customers.ts';
import { duringDay, FULL_DAYS, later, Luck, type PastDay } from '../../history/day.ts';
import { collect, LARGE_SUMS } from '../../history/paying.ts';
import { orderCard, topUp } from '../../platform/cards/buying.ts';
import { CARD_TYPE } from '../../platform/cards/cast.ts';
import { lessPenalty, refundCard } from '../../platform/cards/moving.ts';
import {
  cardTypes,
  CATEGORY,
  ITEM_TYPE,
  type CardItem,
  type CardType,
  type HeldCard,
} from '../../platform/cards/records.ts';
import { balanceOf, isInUse, isTimeCard, valueLeftOf } from '../../platform/cards/standing.ts';
import { contractsOf, signContract } from '../../platform/esign/contracts.ts';
import { SAMPLE_SIGNATURE } from '../../platform/esign/document.ts';
import { maybeInvoice } from '../invoices/past.ts';
import { mostGiftOf } from './catalogue.ts';

interface Offer {
  type: CardType;
  item: CardItem;
}

const CATEGORY_OF: Record<Habit, number> = {
  lessons: CATEGORY.training,
  courts: CATEGORY.court,
  plays: CATEGORY.play,
};

/**
 * One offer for each item of each type: two types with three items each make six offers.
 */
const offersOf = (types: CardType[]): Offer[] =>
  types.flatMap((type) => type.items.map((item) => ({ type, item })));

/** In the early days only cards were sold, so those must run down by themselves or still be good when visits begin. */
const suitsDay = ({ type, item }: Offer, { ago }: PastDay) =>
  ago <= FULL_DAYS ||
  type.itemType === ITEM_TYPE.days ||
  item.validDays === 0 ||
  item.validDays > ago - FULL_DAYS / 2;

/**
 * Looks among the store's cards on sale that suit the day, first for the customer's habit, then
 * for anything on the shelf, and at last falls back to the gold card, so there is always something
 * to pick from. General cards count as fitting for lessons and courts but not for plays.
 */
function offerFor(store: Store, day: PastDay, habit: Habit, luck: Luck): Offer {
  const shelf = offersOf(cardTypes.where((type) => type.storeId === store.id && type.onSale)).filter(
    (offer) => suitsDay(offer, day),
  );
  const wanted = shelf.filter(
    ({ type }) =>
      type.category === CATEGORY_OF[habit] || (type.category === CATEGORY.general && habit !== 'plays'),
  );
  const some = [wanted, shelf].find(({ length }) => length > 0) ?? offersOf([cardTypes.need(CARD_TYPE.gold)]);
  // Of two cards that they look at, customers take the cheaper.
  const one = luck.pick(some);
  // Both picks may hit the same offer; at equal prices the first is kept.
  const other = luck.pick(some);
  return one.item.price <= other.item.price ? one : other;
}

/** The customers of an advisor who has left go to a colleague. */
function advisorOf(store: Store, day: PastDay, { file }: Customer, luck: Luck): number {
  // The choice is written to the file, so a customer who was handed over stays with the new
  // advisor. Luck is drawn only if their own advisor is not present.
  const present = advisorIdsOn(store, day);
  const advisorId = present.find((id) => id === file.advisorId) ?? luck.pick(present);
  memberFiles.update(file, { advisorId });
  return advisorId;
}

function sell(
  store: Store,
  day: PastDay,
  customer: Customer,
  { type, item }: Offer,
  channel: Channel,
  luck: Luck,
  coachId?: number,
) {
  const { memberId, channelId } = customer.file;
  const advisorId = advisorOf(store, day, customer, luck);
  // One draw decides both favours, so no sale has a discount and a gift together. Below 0.2 the
  // discount is 5000 cents for each full 100,000 of the price: 320,000 gives 15,000, and anything
  // under 100,000 gives nothing. Above 0.8 a gift is added, for counted cards only.
  const favour = luck.next();
  const { order, card } = orderCard(memberId, type, item, {
    storeId: store.id,
    discount: favour < 0.2 ? Math.floor(item.price / 100_000) * 5000 : 0,
    gift: favour > 0.8 && type.itemType === ITEM_TYPE.count ? mostGiftOf(item) : 0,
    opening: 'at-once',
    createdBy: advisorId,
    credit: { advisorId, channelId, coachId },
  });
  logOperation('card', card.id, '办卡', { staffId: advisorId, content: order.title });
  for (const contract of contractsOf(order)) signContract(contract, SAMPLE_SIGNATURE);
  // The new card replaces the old one in the customer's state, and clearing `runsLow` keeps
  // pastDay from having them renew again straight away.
  Object.assign(customer, { card, left: null, runsLow: false });
  return collect(order, channel);
}

/** Now, and of the kind that suits their habit. `coachId` gave their trial lesson. */
export function sellPastCard(
  store: Store,
  day: PastDay,
  customer: Customer,
  luck: Luck,
  coachId?: number,
): void {
  const offer = offerFor(store, day, customer.habit, luck);
  const payment = sell(store, day, customer, offer, luck.pick(LARGE_SUMS), luck, coachId);
  // The payment that sell returns is needed only here; sales older than the full days get no
  // invoice.
  if (day.ago <= FULL_DAYS) maybeInvoice(day, customer, payment, luck);
}

/**
 * A null card fails the first test, so callers may use the card directly once this holds. The
 * advisor must still be active because renew records them as having taken the money.
 */
const canTopUp = (card: HeldCard | null): card is HeldCard =>
  card?.terms.itemType === ITEM_TYPE.value &&
  isInUse(card) &&
  isActive(staffMembers.need(card.advisorId ?? 0));

/**
 * Tops up the present card where possible, and otherwise sells a new one.
 */
function renew(store: Store, day: PastDay, customer: Customer, luck: Luck): void {
  const { card } = customer;
  if (!canTopUp(card)) return sellPastCard(store, day, customer, luck);
  // The list is in yuan and is turned into cents; 1000 and 2000 appear twice and so come up twice
  // as often as 3000 or 5000. From ¥2000 a twentieth is added as a gift: 200,000 cents bring
  // 10,000, while 100,000 bring none.
  const amount = luck.pick([1000, 1000, 2000, 2000, 3000, 5000]) * 100;
  const typeId = paymentTypeFor(store.businessId, luck.chance(0.7) ? 'wechat' : 'alipay_isv').id;
  const order = topUp(card, amount, amount >= 200_000 ? amount / 20 : 0, {
    method: 'desk',
    typeId,
    takenBy: card.advisorId,
  });
  // The top-up is not given the channel as an argument, so it is set on the order's credit
  // afterwards.
  order.credit.channelId = customer.file.channelId;
  Object.assign(customer, { left: null, runsLow: false });
}

/**
 * Kept by store id across calls of pastDay. renewFirm finds last year's buyer here instead of
 * taking on a new one, and refund uses it to leave firms alone.
 */
const firmBuyers = new Map<number, Customer>();

const REFUND_REASONS = ['工作调动，搬去外地', '腰伤复发，医生建议停练', '怀孕，暂停运动', '搬家后离场馆太远'];

function refund(store: Store, day: PastDay, customer: Customer, luck: Luck): void {
  const { card } = customer;
  // A customer picked for a refund may not qualify, and then nothing happens: without a card in
  // use, with a time card, as a firm's buyer, or with a card less than 20 days old.
  if (
    !card ||
    isTimeCard(card) ||
    !isInUse(card) ||
    customer === firmBuyers.get(store.id) ||
    card.createdAt > now() - 20 * DAY
  ) {
    return;
  }
  const value = valueLeftOf(card);
  // The whole balance is given back, but only its value less the penalty is paid. Asking for the
  // advisor can also move the customer to a colleague.
  const terms = {
    worth: balanceOf(card),
    amount: lessPenalty(card, value),
    appliedBy: advisorOf(store, day, customer, luck),
  };
  const verdict = { approved: true, by: crewOf(store).financeId, remark: '审批通过' };
  const reason = luck.pick(REFUND_REASONS);
  // One refund may be asked for in several parts, and each gets its own review by finance. Where
  // the payment of the original order carries a review, the part is settled by an offline bank
  // transfer.
  for (const asked of withoutStaffNotices(() => refundCard(card, reason, 'finance', terms))) {
    const byHand = { via: 'offline', channel: '银行转账', day: today(1) } as const;
    const cameOffline = paymentOf(orders.need(asked.orderId))?.review;
    later(luck.moment(day, 10, 12, 1), () =>
      reviewInFinance(asked, verdict, cameOffline ? byHand : undefined),
    );
  }
  loseCustomer(store, customer);
}

/** Firms that pay for their staff's courts a year ahead, in cents. */
const FIRMS = [
  {
    storeId: STORE.chaoyang,
    price: 12_800_000,
    remark: '远川资本，员工年度包场',
    buyer: { name: '闻立诚', phone: '13910583327', gender: 1 },
  },
  {
    storeId: STORE.haidian,
    price: 10_600_000,
    remark: '云栖数据，工会年度包场',
    buyer: { name: '盛嘉言', phone: '18610742958', gender: 2 },
  },
] as const;

/** In the first days of each year, and at once when the year is younger than that. */
function renewFirm(store: Store, day: PastDay, luck: Luck): void {
  const firm = FIRMS.find(({ storeId }) => storeId === store.id);
  // Dates are compared as texts, which works because they are padded. If today is the third of
  // January, the sixth has not come yet, so the firm renews today; on the sixth itself, it renews
  // in any year.
  const due = `${day.date.slice(0, 4)}-01-06`;
  if (!firm || !(day.date === due || (day.ago === 0 && day.date < due))) return;
  duringDay(day, luck, () => {
    const buyer =
      firmBuyers.get(store.id) ??
      takeOn(store, {
        ...firm.buyer,
        habit: 'courts',
        advisorId: luck.pick(advisorIdsOn(store, day)),
        channelId: CHANNEL.referral,
      });
    firmBuyers.set(store.id, buyer);
    memberFiles.update(buyer.file, { remark: firm.remark });
    const type = cardTypes.need(CARD_TYPE.gold);
    // A copy of the gold card's first item, so the catalogue keeps its own name and prices. Worth
    // equals price, which means the firm gets no extra credit from the item.
    const item = {
      ...(type.items[0] as CardItem),
      name: '企业年度储值',
      worth: firm.price,
      price: firm.price,
      listPrice: firm.price,
    };
    sell(store, day, buyer, { type, item }, 'bank', luck);
  });
}

export function pastDay(store: Store, day: PastDay): void {
  // The firm's renewal draws from a Luck of its own, so that its draws do not shift those of the
  // rest of the day.
  const luck = new Luck(store, day, 1);
  const { walkInCards, leads } = tradeOf(store);
  const { all } = customersOf(store);
  const onDay = (work: () => void) => duringDay(day, luck, work);

  // Lets through the first to the ninth of January; renewFirm itself settles on the exact day.
  if (day.date.includes('-01-0')) renewFirm(store, day, new Luck(store, day, 2));
  // Walk-in sales happen on any past day but not today, and they are the only ordinary business
  // before the full days begin.
  if (day.ago > 0 && luck.chance(walkInCards)) {
    onDay(() => sellPastCard(store, day, takeOn(store, meetStranger(store, day, luck)), luck));
  }
  if (day.ago > FULL_DAYS) return;

  // Today has its receipts at any hour, and so has each advisor's month.
  if (day.ago === 0) {
    // For today each advisor on duty renews one customer, preferably one who runs low and
    // otherwise the first of their own. The set keeps an advisor listed twice from doing so twice.
    for (const advisorId of new Set(advisorIdsOn(store, day))) {
      const own = all.filter(({ file }) => file.advisorId === advisorId);
      const customer = own.find(({ runsLow }) => runsLow) ?? own[0];
      if (customer) onDay(() => renew(store, day, customer, luck));
    }
    return;
  }
  for (const customer of all) {
    // Customers who run low have a 6% chance a day, so renewals spread over the days that follow.
    // Whether they have joined is asked only within the day's work.
    if (customer.runsLow && luck.chance(0.06)) {
      onDay(() => hasJoined(customer) && renew(store, day, customer, luck));
    }
  }
  // No refunds in the last 25 days. The chance follows the store's leads: a figure of 5 gives 0.2
  // a day.
  if (day.ago > 25 && luck.chance(leads / 25)) onDay(() => refund(store, day, luck.pick(all), luck));
}
