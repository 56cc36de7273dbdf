import { formatCents } from '@/lib/format/money';
import { dayOfSeconds, epochMs, localDay } from '@/lib/format/time';
import { firstNumber, firstText, list, num, record, records, text, type Raw } from '@/lib/read/fields';

import {
  awaitedText,
  CARD_CATEGORY,
  CARD_ITEM_TYPE,
  CARD_STATUS,
  CARD_USAGE_TYPE_TEXT,
  formatWorth,
  kindOf,
  MEMBER_CARD_STATUS_TEXT,
} from './labels';
import type {
  CardOfferItem,
  CardTypeOffer,
  CardUsageRecord,
  MemberCard,
  MemberCardDetail,
  MemberCardGroup,
} from './types';

const NO_DATE = ['未激活/永久', '0'];

const heldKind = (category: number) => (category > 0 ? kindOf(category) : '');

const statusTextOf = (status: number, ...sent: unknown[]) =>
  firstText(...sent, MEMBER_CARD_STATUS_TEXT[status], '会员卡');

function expiryText(raw: Raw): string {
  const sent = firstText(raw.expired_time, raw.end_time, raw.valid_end_time);
  return NO_DATE.includes(sent) ? '' : sent;
}

function cardDateText(value: unknown): string {
  const sent = text(value).trim();
  return sent === '---' || NO_DATE.includes(sent) ? '' : sent.slice(0, 10);
}

export function mapCard(raw: Raw): MemberCard {
  const category = firstNumber(raw.category_type, raw.category);
  const itemType = num(raw.item_type);
  const status = firstNumber(raw.card_status, raw.status);
  const total = num(raw.worth);
  const kind = heldKind(category);
  return {
    cardId: firstNumber(raw.card_id, raw.id),
    cardTypeId: num(raw.card_type_id),
    stadiumId: num(raw.stadium_id),
    name: firstText(raw.card_name, raw.name, raw.title, '会员卡'),
    kind,
    group: itemType === CARD_ITEM_TYPE.storedValue ? '储值卡' : kind || '会员卡',
    projectName: text(raw.project_name),
    itemType,
    status,
    statusText: statusTextOf(status, raw.status_text, raw.card_status_text),
    worthText: formatWorth(num(raw.surplus_worth), itemType, category),
    awaitedText: awaitedText(num(raw.awaited_worth)),
    totalText: total > 0 ? formatWorth(total, itemType, category) : '',
    expireText: expiryText(raw) || dayOfSeconds(num(raw.expire_at)),
    price: firstNumber(raw.sales_amount, raw.pay_amount),
  };
}

export const parseCardGroup = (raw: Raw): MemberCardGroup => ({
  businessId: num(raw.business_id),
  businessName: text(raw.business_name, '俱乐部'),
  stadiumId: num(raw.stadium_id),
  stadiumName: text(raw.stadium_name),
  cards: records(raw.cards).map(mapCard),
});

export function parseCardDetail(raw: Raw, cardId: number): MemberCardDetail {
  const category = num(raw.category_type);
  const itemType = num(raw.item_type);
  const status = firstNumber(raw.card_status, raw.status);
  const openTimeText = cardDateText(raw.open_time);
  const stadiumIds = list(raw.stadium_limit).map((id) => num(id));
  const storeCount = typeof raw.stadium_limit === 'number' ? raw.stadium_limit : stadiumIds.length;
  return {
    cardId: firstNumber(raw.card_id, raw.id, cardId),
    name: firstText(raw.card_name, raw.name, '会员卡'),
    kind: heldKind(category),
    status,
    statusText: statusTextOf(status, raw.status_text),
    worthText: formatWorth(num(raw.surplus_worth), itemType, category),
    awaitedText: awaitedText(num(raw.awaited_worth)),
    salesAmount: num(raw.sales_amount),
    expireText: expiryText(raw),
    openTimeText,
    needOpen: !openTimeText && status !== CARD_STATUS.unpaid && category === CARD_CATEGORY.training,
    lastUseText: cardDateText(raw.last_use_time),
    dailyLimit: num(raw.daily_limit),
    weeklyLimit: num(raw.weekly_limit),
    stadiumLimitText: storeCount > 0 ? `限 ${storeCount} 家门店` : '',
    stadiumIds,
    category,
    itemType,
    esignId: firstNumber(raw.esign_id, record(raw.payment).esign_id),
  };
}

function parseOfferItem(raw: Raw): CardOfferItem {
  const salesPrice = num(raw.item_sales_price);
  const listPrice = num(raw.item_ex_price);
  const price = salesPrice > 0 ? salesPrice : listPrice;
  return {
    itemId: num(raw.item_id),
    name: text(raw.item_name),
    price,
    originalPrice: listPrice > price ? listPrice : 0,
    validDays: num(raw.valid_days),
  };
}

/** Null for a card type that is not on sale, or has no item that is. */
export function parseOffer(raw: Raw): CardTypeOffer | null {
  const items = records(raw.items)
    .filter((item) => (item.item_status ?? 1) === 1)
    .map(parseOfferItem);
  if (num(raw.status ?? raw.card_type_status ?? 1) !== 1 || items.length === 0) return null;
  const prices = items.map((item) => item.price).filter((price) => price > 0);
  return {
    id: num(raw.stored_card_type_id ?? raw.card_type_id),
    name: text(raw.stored_card_type_name ?? raw.card_type_name, '会员卡'),
    kind: kindOf(num(raw.category_type)),
    image: text(list(raw.imgs)[0]),
    minPrice: prices.length > 0 ? Math.min(...prices) : 0,
    maxPrice: Math.max(0, ...prices),
    items,
  };
}

/** The day of a date-time text, or of a Unix time in seconds or milliseconds. */
export function recordDate(value: unknown): string {
  const sent = text(value).trim();
  if (sent.includes('-')) return sent === '---' ? '' : sent.slice(0, 10);
  return num(sent) ? localDay(new Date(epochMs(num(sent)))) : '';
}

const spentText = (amount: unknown) => (num(amount) > 0 ? formatCents(-num(amount)) : '');

export function parseLessonUsage(raw: Raw, position: number): CardUsageRecord {
  const schedule = record(raw.schedule_info ?? raw.schedule);
  const lessons = num(raw.consumption_count ?? raw.consumption_worth ?? raw.worth);
  return {
    id: text(raw.order_id ?? raw.schedule_order_id ?? position),
    title: firstText(schedule.schedule_name, raw.schedule_name, '课程消费'),
    timeText: recordDate(schedule.schedule_date) || recordDate(raw.c_time),
    amountText: lessons > 0 ? `-${lessons} 课时` : '',
  };
}

export const parseCourtUsage = (raw: Raw, position: number): CardUsageRecord => ({
  id: text(raw.order_id ?? raw.space_order_id ?? position),
  title: firstText(raw.content, raw.space_name, '场地消费').trim(),
  timeText: recordDate(raw.resource_date) || recordDate(raw.c_time),
  amountText: spentText(raw.amount),
});

/** `court` is the court order behind it: empty for other orders, and when it could not be read. */
export const parseCommonUsage = (raw: Raw, position: number, court: Raw): CardUsageRecord => ({
  id: text(num(raw.order_id) || (raw.common_card_order_id ?? position)),
  title: firstText(text(court.content).trim(), CARD_USAGE_TYPE_TEXT[num(raw.order_type)], '消费'),
  timeText: recordDate(court.resource_date) || recordDate(raw.c_time),
  amountText: spentText(raw.amount),
});
