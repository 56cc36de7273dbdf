/*
 * Puts cards and their uses into words for lists, figures and detail pages. Quantities go through
 * `quantityText`, which picks money, days or units by the item type. The status pill starts from
 * the card's own status and, while the card is pending, takes its text from the order and the
 * payment review. The functions only read what they are given, and `consumeTexts` gets today's
 * date from its caller.
 */
import { awaitedText } from '@/lib/cards/labels';
import { clamp, formatNumber } from '@/lib/format/number';
import { joined } from '@/lib/format/text';
import { ORDER } from '@/lib/orders/types';
import { dateOnly, humanDate, humanDateTime } from '@/lib/work/kit/dates';
import { bareCents, formatCents } from '@/lib/work/kit/money';
import type { StatusPill } from '@/lib/work/kit/statusTint';

import {
  CARD_CATEGORY,
  CARD_ITEM_TYPE,
  CARD_STATE,
  CARD_STATUS,
  CONSUME_TYPE,
  ITEM_TYPE,
  OPEN_METHOD,
} from './labels';
import type { CardChannel, CardConsumeLog, MemberCardDetail, CardKind, WorkMemberCard } from './types';
import { cardUnit, remainingWorth } from './worth';

const AWAITING_REVIEW = 1;

/**
 * The worth of an amount card is in cents, so 12345 reads ¥123.45. Other cards hold plain units,
 * and days are rounded to whole ones.
 */
function quantityText(worth: number, { itemType, category }: CardKind): string {
  if (itemType === ITEM_TYPE.amount) return formatCents(worth);
  const shown = itemType === ITEM_TYPE.days ? Math.round(worth) : worth;
  return `${formatNumber(shown)} ${cardUnit(itemType, category)}`;
}

/** Only the box of figures groups the digits of days. */
const plainQuantityText = (worth: number, card: CardKind) =>
  card.itemType === ITEM_TYPE.days ? `${Math.round(worth)} 天` : quantityText(worth, card);

const remainingLabel = ({ itemType }: CardKind) => (itemType === ITEM_TYPE.amount ? '余额' : '剩余');

export const cardWorthText = (card: WorkMemberCard) =>
  `${remainingLabel(card)} ${plainQuantityText(remainingWorth(card), card)}`;

export const cardWholeWorthText = (card: WorkMemberCard) =>
  joined([cardWorthText(card), awaitedText(card.awaitedWorth)]);

export const cardBoughtText = (card: WorkMemberCard) => plainQuantityText(card.worth, card);

/**
 * What is awaited counts as neither used nor remaining: of 50000 cents with 12345 remaining and
 * 7655 awaited, 30000 are used. More remaining than bought, such as 45 of 30 days, gives 0 used
 * and a share of 1.
 */
export function cardFigures(card: WorkMemberCard) {
  const remaining = remainingWorth(card);
  return {
    total: quantityText(card.worth, card),
    used: quantityText(Math.max(0, card.worth - remaining - card.awaitedWorth), card),
    remaining: quantityText(remaining, card),
    remainingLabel: remainingLabel(card),
    /** From 0 to 1; null for a card that never held anything. */
    share: card.worth > 0 ? clamp(remaining / card.worth, 0, 1) : null,
  };
}

export const cardKindText = (card: WorkMemberCard) =>
  joined([CARD_CATEGORY[card.category], CARD_ITEM_TYPE[card.itemType], card.stadiumName]);

/**
 * Null means the card is not pending and keeps its usual text. The payment review matters only
 * once the order is paid; a pending card without an order reads 待生效.
 */
export function cardPendingText(
  cardStatus: number,
  orderStatus?: number | null,
  paymentReviewStatus?: number | null,
): string | null {
  if (cardStatus !== CARD_STATE.pending) return null;
  if (orderStatus === ORDER.unpaid) return '待支付';
  return orderStatus === ORDER.paid && paymentReviewStatus === AWAITING_REVIEW ? '待财务核验' : '待生效';
}

/**
 * A status missing from `CARD_STATUS` gives no pill, so callers must handle undefined.
 */
export function cardStatusPill(card: WorkMemberCard): StatusPill | undefined {
  const pill = CARD_STATUS[card.status];
  const pending = cardPendingText(card.status, card.orderStatus, card.paymentReviewStatus);
  return pill && { ...pill, text: pending ?? pill.text };
}

export const awaitsPayment = ({ status, orderStatus }: WorkMemberCard) =>
  status === CARD_STATE.pending && orderStatus === ORDER.unpaid;

export const hasOpened = ({ status, openAt }: WorkMemberCard) =>
  status !== CARD_STATE.pending && openAt !== '';

export function paidCardNotice(cardStatus: number, paymentReviewStatus?: number | null): string {
  if (cardStatus !== CARD_STATE.pending) return '订单已支付，无需重复付款。';
  return paymentReviewStatus === AWAITING_REVIEW
    ? '已登记收款，待财务核验。会员卡尚未生效，核验通过后才能使用，无需重复付款。'
    : '订单已支付，会员卡尚未生效，请联系门店核对开卡状态，无需重复付款。';
}

const CHANNEL_SOURCE: Record<string, string> = { member: '按会员渠道', customer: '按客资渠道' };

/**
 * A null source looks up the empty key, which has no entry, so no source is named.
 */
export const cardChannelNote = ({ channelSource, channelDisabled }: CardChannel) =>
  joined([CHANNEL_SOURCE[channelSource ?? ''], channelDisabled && '已停用'], '、');

/**
 * Without a channel name the fallback is shown and the note is dropped, even for a disabled
 * channel.
 */
export function cardChannelText(card: CardChannel, fallback = '-'): string {
  const note = cardChannelNote(card);
  return card.channelName ? card.channelName + (note && `（${note}）`) : fallback;
}

export const cardDetailChannelInfo = (detail?: MemberCardDetail | null): CardChannel => ({
  channelName: detail?.channel.name || null,
  channelSource: detail?.channelSource ?? null,
  channelDisabled: detail?.channelDisabled ?? false,
});

/**
 * An expiry date settles it. Otherwise a first-use card names its days from the first use, and
 * another card with valid days that has not opened is counted from opening. An opened card without
 * an expiry reads 长期有效.
 */
export function cardValidityText({ expireAt, openAt, openMethod, validDays }: WorkMemberCard): string {
  if (expireAt) return `到期 ${expireAt.slice(0, 10)}`;
  if (openMethod !== OPEN_METHOD.firstUse) return !openAt && validDays > 0 ? '开卡后计算' : '长期有效';
  return validDays > 0 ? `首用后 ${formatNumber(validDays)} 天有效` : '首次使用开卡';
}

export function cardValidityRangeText(card: WorkMemberCard): string {
  if (!card.openAt) return cardValidityText(card);
  return `${dateOnly(card.openAt)} ${card.expireAt ? `至 ${dateOnly(card.expireAt)}` : '起长期有效'}`;
}

/** How a card reads in a list of purchases. */
export function purchaseTexts(card: WorkMemberCard) {
  const isCancelled = card.status === CARD_STATE.cancelled;
  // The worth must be above 0 too, or an empty card sold for nothing would read as a gift of 0.
  const isGift = card.salesAmount === 0 && card.worth > 0;
  const pill = cardStatusPill(card);
  return {
    isVoid: isCancelled || card.status === CARD_STATE.voided,
    isGift,
    pill: pill && isCancelled ? { ...pill, text: '未付款已取消' } : pill,
    amount: isGift ? `赠 ${cardBoughtText(card)}` : formatCents(card.salesAmount),
    meta: joined([humanDateTime(card.createdAt, true), card.stadiumName, card.typeName]),
  };
}

export function consumeTexts(log: CardConsumeLog, today: Date) {
  const { worth, itemType, migrationReadOnly } = log;
  const isCancelled = log.status === ORDER.cancelled;
  const kind = CONSUME_TYPE[log.orderType];
  // `bareCents` takes cents. A migrated log already holds them, while other logs hold yuan: 1500
  // gives 15.00 for the first and 1,500.00 for the second.
  const taken =
    itemType === ITEM_TYPE.amount ? bareCents(migrationReadOnly ? worth : worth * 100) : formatNumber(worth);
  // A day card loses nothing by a single use, so no quantity is deducted in its text.
  const quantity =
    itemType === ITEM_TYPE.days ? '有效期内使用' : `-${taken} ${cardUnit(itemType, log.category)}`;
  // False when the amount is 0, which leaves out a meaningless ¥0.00.
  const value = log.amount !== 0 && `折合 ${formatCents(log.amount)}`;
  return {
    isCancelled,
    title: log.title || kind || '扣卡',
    quantity: isCancelled ? '已取消' : quantity,
    meta: joined([humanDate(log.reserveDate, today), kind, log.cardName, log.stadiumName, value]),
    time: joined([humanDateTime(log.createdAt, true), migrationReadOnly && '历史扣卡记录']),
  };
}
