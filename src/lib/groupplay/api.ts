import { http } from '@/lib/http/client';
import { qs } from '@/lib/http/qs';
import { seenPlace } from '@/lib/orders/seen';
import { num, record } from '@/lib/read/fields';
import { getStadiumReply } from '@/lib/venue/api';
import { filled, matchFields, postSearch, type SearchPage } from '@/lib/venue/searchApi';

import { parseGroupPlayDetail, parseGroupPlayListing, playOf } from './parse';
import type {
  GroupPlayDetail,
  GroupPlayBooking,
  GroupPlayBookResult,
  GroupPlayListing,
  GroupPlaySearchQuery,
} from './types';

export async function getGroupPlayDetail(playId: number, stadiumId: number): Promise<GroupPlayDetail> {
  const reply = record(await http.get(`/v1/platform/group_play/${playId}${qs({ stadium_id: stadiumId })}`));
  if (!playOf(reply).play_id) throw new Error('球局不存在或暂不可查看');
  const stadium = await getStadiumReply(stadiumId).catch(() => null);
  return parseGroupPlayDetail(reply, stadium, playId);
}

export function searchGroupPlays(query: GroupPlaySearchQuery): Promise<SearchPage<GroupPlayListing>> {
  const fields = { ...matchFields(query), ...filled({ people_count: query.peopleCount, mode: query.mode }) };
  return postSearch('/v1/platform/group_play/search', fields, parseGroupPlayListing, query.page);
}

/** Takes a place in a store's play, or one on its waitlist. */
export async function bookMerchantGroupPlay(booking: GroupPlayBooking): Promise<GroupPlayBookResult> {
  const { stadiumId, playId, cardId = 0, isAlternate = false, inviteToken } = booking;
  const body = {
    stadium_id: stadiumId,
    play_id: playId,
    card_id: cardId,
    is_alternate: isAlternate,
    invite_token: inviteToken,
  };
  const reply = record(
    await http.post('/v1/platform/group_play/book', body, seenPlace(isAlternate, stadiumId)),
  );
  const order = record(reply.order ?? reply);
  return {
    orderId: num(order.platform_order_id ?? order.order_id ?? reply.platform_order_id),
    payAmountCent: num(order.pay_amount_cent ?? order.actual_amount),
  };
}
