import { PEOPLE } from '../../core/cast.ts';
import { daysAgo, HOUR, now } from '../../core/clock.ts';
import { cancelOrder, orders, payOrder, refundOrder, setPayDeadline } from '../../core/ledger.ts';
import { contractsOf, signContract } from '../esign/contracts.ts';
import { SAMPLE_SIGNATURE } from '../esign/document.ts';
import { openCard, orderCard } from './buying.ts';
import { CARD, CARD_TYPE } from './cast.ts';
import { payByCard } from './paying.ts';
import { cardTypes, EXTENSION_STATUS, extensions, heldCards, PAID_TYPE, type Extension } from './records.ts';
import { seedCardTypes } from './seedTypes.ts';
import { expiryOf } from './standing.ts';

function place(id: number | undefined, typeId: number, size: number, memberId: number = PEOPLE.regular.id) {
  const type = cardTypes.need(typeId);
  const item = type.items[size];
  if (!item) throw new Error(`${type.name} has no size ${size}`);
  return orders.need(orderCard(memberId, type, item, id).orderId);
}

function placeSigned(...what: Parameters<typeof place>) {
  const order = place(...what);
  for (const contract of contractsOf(order)) signContract(contract, SAMPLE_SIGNATURE);
  return order;
}

const bought = (days: number, ...what: Parameters<typeof place>) =>
  daysAgo(days, () => {
    const order = placeSigned(...what);
    payOrder(order, { method: 'wechat' });
    return order;
  });

function seedHeldCards() {
  bought(300, CARD.courtValue, CARD_TYPE.courtValue, 2);
  bought(202, CARD.lessons, CARD_TYPE.lessons, 2);
  daysAgo(200, () => openCard(heldCards.need(CARD.lessons)));
  bought(120, CARD.courtUses, CARD_TYPE.courtUses, 1);
  bought(121, CARD.playUses, CARD_TYPE.playUses, 1);
  bought(40, CARD.playMonths, CARD_TYPE.playMonths, 1);
  bought(150, CARD.gold, CARD_TYPE.gold, 0);
  bought(3, CARD.unopened, CARD_TYPE.withTwoContracts, 0);
  setPayDeadline(place(CARD.awaitingContract, CARD_TYPE.withContract, 0), now() + 12 * HOUR);

  bought(90, CARD.suspended, CARD_TYPE.withContract, 0);
  heldCards.need(CARD.suspended).suspended = true;
  refundOrder(bought(5, CARD.refunding, CARD_TYPE.playUses, 0), '重复购买', 'review');
  bought(160, CARD.expired, CARD_TYPE.summer, 0);

  // The silver card's last yuan went into the next one.
  bought(240, CARD.usedUp, CARD_TYPE.haidianValue, 0);
  daysAgo(60, () => payByCard(placeSigned(undefined, CARD_TYPE.haidianValue, 0), CARD.usedUp));

  daysAgo(18, () => cancelOrder(place(undefined, CARD_TYPE.playMonths, 0)));
  const returned = bought(75, undefined, CARD_TYPE.courtUses, 0);
  daysAgo(73, () => refundOrder(returned, '七日内未使用', 'done'));

  bought(100, CARD.rival, CARD_TYPE.courtValue, 1, PEOPLE.rival.id);
}

function extend(cardId: number, days: number, status: number, terms: Partial<Extension> = {}) {
  const from = expiryOf(heldCards.need(cardId)) ?? now();
  extensions.add({
    cardId,
    from,
    days,
    status,
    paidType: PAID_TYPE.free,
    paidAmount: 0,
    remark: '',
    ...terms,
  });
}

function seedExtensions() {
  const { granted, refused, unsigned } = EXTENSION_STATUS;
  extend(CARD.lessons, 30, granted, { remark: '场馆检修补偿' });
  extend(CARD.courtValue, 90, granted, { paidType: PAID_TYPE.fromValue, paidAmount: 10_000 });
  extend(CARD.expired, 15, refused, { remark: '体验卡不支持延期' });
  extend(CARD.suspended, 60, unsigned, { paidType: PAID_TYPE.extra, paidAmount: 20_000 });
}

export function seedCards(): void {
  seedCardTypes();
  seedHeldCards();
  seedExtensions();
}
