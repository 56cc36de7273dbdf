/*
 * Shapes cards, card types, extensions and privileges into the replies that clients read, and
 * changes no record. Balances, status and expiry are worked out afresh from `standing.ts` on each
 * call. The list and the detail view share one basic card shape, to which the detail adds its own
 * fields.
 */
import { DAY, dateTimeText, dayOf, unixSeconds } from '../../core/clock.ts';
import { amountCharged, awaitsReview, paymentOf, type Order } from '../../core/ledger.ts';
import { SPORT_NAMES } from '../../core/sports.ts';
import { businesses, stores } from '../../core/stores.ts';
import { contractsOf, unsignedContractsOf } from '../esign/contracts.ts';
import { heldCards, type CardType, type Extension, type HeldCard, type Privilege } from './records.ts';
import {
  awaitedOn,
  balanceOf,
  CARD_STATUS,
  dayTaken,
  expiryOf,
  saleOf,
  statusOf,
  totalOf,
  usesOf,
} from './standing.ts';

/**
 * Types off sale are included with status 2, so a client has to look at `status`; the items
 * themselves are always sent as 1.
 */
export const cardTypeOnWire = (type: CardType) => ({
  card_type_id: type.id,
  card_type_name: type.name,
  category_type: type.category,
  status: type.onSale ? 1 : 2,
  imgs: [type.image],
  items: type.items.map((item) => ({
    item_id: item.id,
    item_name: item.name,
    item_status: 1,
    item_sales_price: item.price,
    item_ex_price: item.listPrice,
    valid_days: item.validDays,
  })),
});

/** Money that staff took offline counts once finance has confirmed it. */
function isPaidUnconfirmed(sale: Order | null): boolean {
  // A card without a sale, or a sale without a payment, counts as not awaiting finance.
  const payment = sale && paymentOf(sale);
  return !!payment && awaitsReview(payment);
}

function cardOnWire(card: HeldCard) {
  const { terms, storeId } = card;
  // Null for a card that no order sold, which is then sent with a sales amount of 0.
  const sale = saleOf(card);
  // The expiry is the last second of the last good day, so its day is one on which the card still
  // works. Null covers both an unopened card and one that never runs out, hence the combined text.
  const expiry = expiryOf(card);
  // Pending covers unpaid as well as unconfirmed money; only the latter gets the extra
  // `status_text`.
  const status = statusOf(card);
  return {
    card_id: card.id,
    card_type_id: card.typeId,
    stadium_id: storeId,
    card_name: terms.name,
    category_type: terms.category,
    project_name: SPORT_NAMES[stores.need(storeId).sportIds[0]],
    item_type: terms.itemType,
    card_status: status,
    ...(status === CARD_STATUS.pending && isPaidUnconfirmed(sale) && { status_text: '待财务核验' }),
    surplus_worth: balanceOf(card),
    awaited_worth: awaitedOn(card),
    worth: totalOf(card),
    expired_time: expiry ? dayOf(expiry) : '未激活/永久',
    sales_amount: sale ? amountCharged(sale) : 0,
  };
}

export function cardDetailOnWire(card: HeldCard) {
  const sale = saleOf(card);
  // A use counts on the day the booking took place, or on the day of the charge if it has not
  // begun. The days are later sorted as text, so the form that `dayOf` gives must sort by date.
  const useDays = usesOf(card).map(({ order, paidAt }) => dayTaken(order) ?? dayOf(paidAt));
  // Unsigned contracts go first, so the client is sent to one that still needs a signature. Once
  // all are signed it gets the first of them, and 0 if there are none.
  const [contract] = sale ? [...unsignedContractsOf(sale), ...contractsOf(sale)] : [];
  return {
    ...cardOnWire(card),
    open_time: card.openedAt ? dateTimeText(card.openedAt) : '---',
    last_use_time: useDays.sort().at(-1) ?? '---',
    daily_limit: card.terms.dailyLimit,
    weekly_limit: card.terms.weeklyLimit,
    stadium_limit: card.terms.storeIds ?? [],
    payment: { esign_id: contract?.id ?? 0 },
  };
}

/**
 * `Map.groupBy` compares keys by identity, so cards share a group only if `stores.need` returns
 * the same object for the same store. Groups follow the order in which their stores first appear.
 */
export const cardGroupsOnWire = (cards: HeldCard[]) =>
  [...Map.groupBy(cards, (card) => stores.need(card.storeId))].map(([store, held]) => ({
    business_id: store.businessId,
    business_name: businesses.need(store.businessId).name,
    stadium_id: store.id,
    stadium_name: store.name,
    cards: held.map(cardOnWire),
  }));

/**
 * The new end is counted from the stored `from`, not from the card's present expiry: 30 days give
 * `from + 30 * DAY`, even if the card's end has moved since.
 */
export const extensionOnWire = (extension: Extension) => ({
  extension_id: extension.id,
  card: { card_name: heldCards.need(extension.cardId).terms.name },
  original_expired_time: unixSeconds(extension.from),
  expired_time: unixSeconds(extension.from + extension.days * DAY),
  extension_days: extension.days,
  paid_type: extension.paidType,
  paid_amount: extension.paidAmount,
  status: extension.status,
  audit_remark: extension.remark,
});

export function privilegeOnWire(card: HeldCard, privilege: Privilege) {
  // Discounts pass through unchanged, while a fixed price is wrapped in a rule: `{ fixedPrice:
  // 5000 }` becomes `{ rules: [{ price_mode: 1, fixed_price: 5000 }] }`.
  const config = Object.fromEntries(
    Object.entries(privilege).map(([scene, benefit]) => [
      scene,
      'discount' in benefit ? benefit : { rules: [{ price_mode: 1, fixed_price: benefit.fixedPrice }] },
    ]),
  );
  return {
    privilege_id: card.id,
    card: { stored_card_name: card.terms.name },
    // The platform keeps some configurations as JSON text.
    item: { privilege_config: card.id % 2 === 0 ? JSON.stringify(config) : config },
  };
}
