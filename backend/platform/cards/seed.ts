/*
 * Builds the sample cards by running the real steps of ordering, signing, paying and refunding at
 * moments in the past, so that orders, payments and balances agree with each other. Card types
 * must be seeded first because every order looks one up, and the held cards must exist before
 * extensions are asked for them.
 */
import { PEOPLE } from '../../core/cast.ts';
import { daysAgo, HOUR, now } from '../../core/clock.ts';
import { cancelOrder, payOrder, setPayDeadline } from '../../core/ledger.ts';
import { contractsOf, signContract } from '../esign/contracts.ts';
import { SAMPLE_SIGNATURE } from '../esign/document.ts';
import { cardSoldBy, openCard, orderCard } from './buying.ts';
import { CARD, CARD_TYPE } from './cast.ts';
import { grantExtension, refundCard } from './moving.ts';
import { payByCard } from './paying.ts';
import { cardTypes, EXTENSION_STATUS, extensions, heldCards, PAID_TYPE, type Extension } from './records.ts';
import { seedCardTypes } from './seedTypes.ts';
import { expiryOf } from './standing.ts';

/**
 * `size` is a position in the type's items, counted from 0, not an item id; a position past the
 * end throws and stops the seeding. Without an `id`, the card gets no number chosen here.
 */
function place(id: number | undefined, typeId: number, size: number, memberId: number = PEOPLE.regular.id) {
  const type = cardTypes.need(typeId);
  const item = type.items[size];
  if (!item) throw new Error(`${type.name} has no size ${size}`);
  return orderCard(memberId, type, item, { cardId: id }).order;
}

/**
 * Signs whatever contracts the order carries; for a type without contracts the loop does nothing.
 */
function placeSigned(...what: Parameters<typeof place>) {
  const order = place(...what);
  for (const contract of contractsOf(order)) signContract(contract, SAMPLE_SIGNATURE);
  return order;
}

/**
 * Ordering, signing and paying all run inside the same shifted clock. The order is returned so
 * that callers can read its amount or find the card it sold.
 */
const bought = (days: number, ...what: Parameters<typeof place>) =>
  daysAgo(days, () => {
    const order = placeSigned(...what);
    payOrder(order, { method: 'wechat' });
    return order;
  });

/**
 * The numbers read as days ago, card, type and position of the size. The first line thus sells the
 * third size, worth 11,000 yuan, 300 days ago.
 */
function seedHeldCards() {
  bought(300, CARD.courtValue, CARD_TYPE.courtValue, 2);
  bought(202, CARD.lessons, CARD_TYPE.lessons, 2);
  // Opened two days after the purchase, so it has to come after the line that creates the card.
  daysAgo(200, () => openCard(heldCards.need(CARD.lessons)));
  bought(120, CARD.courtUses, CARD_TYPE.courtUses, 1);
  bought(121, CARD.playUses, CARD_TYPE.playUses, 1);
  bought(40, CARD.playMonths, CARD_TYPE.playMonths, 1);
  bought(150, CARD.gold, CARD_TYPE.gold, 0);
  bought(3, CARD.unopened, CARD_TYPE.withTwoContracts, 0);
  // Only placed, neither signed nor paid, with twelve hours from now left to pay.
  setPayDeadline(place(CARD.awaitingContract, CARD_TYPE.withContract, 0), now() + 12 * HOUR);

  bought(90, CARD.suspended, CARD_TYPE.withContract, 0);
  heldCards.update(heldCards.need(CARD.suspended), { state: 'suspended' });
  // The order is kept because the refund hands back its whole worth and its whole amount.
  const twice = bought(5, CARD.refunding, CARD_TYPE.playUses, 0);
  refundCard(heldCards.need(CARD.refunding), '重复购买', 'finance', {
    worth: twice.detail.item.worth,
    amount: twice.amount,
  });
  bought(160, CARD.expired, CARD_TYPE.summer, 0);

  // The silver card's last yuan went into the next one.
  bought(240, CARD.usedUp, CARD_TYPE.haidianValue, 0);
  // Priced at 1,000 yuan, the new card takes all of the old one's 1,000 yuan. That happens 180
  // days after the old one was bought, within its 365 days.
  daysAgo(60, () => payByCard(placeSigned(undefined, CARD_TYPE.haidianValue, 0), CARD.usedUp));

  daysAgo(18, () => cancelOrder(place(undefined, CARD_TYPE.playMonths, 0)));
  const { id, amount, detail } = bought(75, undefined, CARD_TYPE.courtUses, 0);
  // No card number was chosen for this purchase, so the card is found through its order.
  const returned = cardSoldBy(id);
  const whole = { worth: detail.item.worth, amount };
  // Bought 75 days ago and returned 73 days ago: two days later, inside the seven-day cooling-off
  // period.
  daysAgo(73, () => returned && refundCard(returned, '七日内未使用', 'done', whole));

  bought(100, CARD.rival, CARD_TYPE.courtValue, 1, PEOPLE.rival.id);
}

function askExtension(cardId: number, days: number, terms: Partial<Extension>) {
  // A card that is unopened or never runs out has no expiry, so its extension starts now.
  const from = expiryOf(heldCards.need(cardId)) ?? now();
  const free = { paidType: PAID_TYPE.free, paidAmount: 0 };
  return extensions.add({
    cardId,
    from,
    days,
    status: EXTENSION_STATUS.unsigned,
    remark: '',
    ...free,
    ...terms,
  });
}

function seedExtensions() {
  // Only the first two are granted. The others keep the status they were added with, and since
  // only granted extensions count, they add no days to their cards.
  grantExtension(askExtension(CARD.lessons, 30, { remark: '场馆检修补偿' }));
  grantExtension(askExtension(CARD.courtValue, 90, { paidType: PAID_TYPE.fromValue, paidAmount: 10_000 }));
  askExtension(CARD.expired, 15, { status: EXTENSION_STATUS.refused, remark: '体验卡不支持延期' });
  askExtension(CARD.suspended, 60, { paidType: PAID_TYPE.extra, paidAmount: 20_000 });
}

export function seedCards(): void {
  seedCardTypes();
  seedHeldCards();
  seedExtensions();
}
