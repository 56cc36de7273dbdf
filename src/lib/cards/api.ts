import { http } from '@/lib/http/client';
import { recordIfFound } from '@/lib/http/found';
import { qs } from '@/lib/http/qs';
import { SEEN_IN_ORDERS } from '@/lib/orders/seen';
import { num, record, records, rows, type Raw } from '@/lib/read/fields';

import { CARD_CATEGORY } from './labels';
import {
  parseCardDetail,
  parseCardGroup,
  parseCommonUsage,
  parseCourtUsage,
  parseLessonUsage,
  parseOffer,
} from './parse';
import type { CardTypeOffer, CardUsageRecord, MemberCardDetail, MemberCardGroup } from './types';

export async function getCardTypes(stadiumId: number): Promise<CardTypeOffer[]> {
  const reply = await http.get(`/v1/platform/card_type/list${qs({ stadium_id: stadiumId })}`);
  return rows(reply, 'list').flatMap((raw) => parseOffer(raw) ?? []);
}

/** Places the order for a card. An `orderId` of 0 means that none was made. */
export async function buyMemberCard(stadiumId: number, cardTypeId: number, itemId: number) {
  const body = { stadium_id: stadiumId, cards: [{ card_type_id: cardTypeId, item_id: itemId }], remark: '' };
  const reply = record(await http.post('/v1/platform/card/buy', body, SEEN_IN_ORDERS));
  const order = record(reply.order ?? reply);
  return { orderId: num(order.platform_order_id ?? order.order_id ?? reply.platform_order_id) };
}

/** Status 0 asks for the cards of every status. */
export async function getMyCards(cardStatus = 0): Promise<MemberCardGroup[]> {
  const reply = await http.ask('/v1/platform/card/list_all', { card_status: cardStatus });
  return records(record(reply).groups).map(parseCardGroup);
}

export const getCardDetail = (cardId: number, stadiumId: number): Promise<MemberCardDetail | null> =>
  recordIfFound(http.get(`/v1/platform/card/${cardId}${qs({ stadium_id: stadiumId })}`), (raw) =>
    parseCardDetail(raw, cardId),
  );

export async function openCard(cardId: number, stadiumId: number): Promise<void> {
  const body = { stadium_id: stadiumId, card_id: cardId };
  await http.post('/v1/platform/card/open', body, { repeatable: true, sets: `open card ${cardId}` });
}

const PAID = 2;
const COURT_ORDER = 2;
const MOST_COMMON_RECORDS = 30;

const isPaid = (order: Raw) => num(order.order_status ?? PAID) === PAID;

async function courtOrderBehind(order: Raw, stadiumId: number): Promise<Raw> {
  const orderId = num(order.order_id);
  if (num(order.order_type) !== COURT_ORDER || orderId <= 0) return {};
  const path = `/v1/platform/space_order/${orderId}${qs({ stadium_id: stadiumId })}`;
  return record(await http.get(path).catch(() => null));
}

interface UsageQuery {
  cardId: number;
  stadiumId: number;
  category: number;
}

export async function getCardUsageRecords({
  cardId,
  stadiumId,
  category,
}: UsageQuery): Promise<CardUsageRecord[]> {
  async function ordersAt(path: string, paging: object) {
    const body = { stadium_id: stadiumId, card_id: cardId, ...paging, order_status: [PAID] };
    return rows(await http.ask(path, body), 'order', 'list', 'items');
  }

  if (category === CARD_CATEGORY.training) {
    return (await ordersAt('/v1/platform/schedule_order/list', { number: 50 })).map(parseLessonUsage);
  }
  if (category === CARD_CATEGORY.court) {
    return (await ordersAt('/v1/platform/space_order/list', { number: 50 }))
      .filter(isPaid)
      .map(parseCourtUsage);
  }
  const orders = await ordersAt('/v1/platform/other/common_card_order/list', { page: 1 });
  return Promise.all(
    orders
      .filter(isPaid)
      .slice(0, MOST_COMMON_RECORDS)
      .map(async (order, position) =>
        parseCommonUsage(order, position, await courtOrderBehind(order, stadiumId)),
      ),
  );
}
