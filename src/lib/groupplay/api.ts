import { http } from '@/lib/http/client';
import { qs } from '@/lib/http/qs';
import { num, record, records } from '@/lib/read/fields';
import { getStadiumReply } from '@/lib/venue/api';
import { filled, matchFields, postSearch, type SearchPage } from '@/lib/venue/searchApi';

import { mapUGC, parseGroupPlayDetail, parseGroupPlayListing, playOf } from './parse';
import type {
  GroupPlayDetail,
  GroupPlayForm,
  GroupPlayListing,
  GroupPlaySearchQuery,
  UserGroupPlayPage,
  UserGroupPlayQuery,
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

const PAGE_SIZE = 20;

export async function listUserGroupPlays(wanted: UserGroupPlayQuery = {}): Promise<UserGroupPlayPage> {
  const query = qs({
    mode: wanted.mode,
    page: wanted.page ?? 1,
    page_size: PAGE_SIZE,
    city_code: wanted.cityCode,
    sport_type_id: wanted.sportTypeId || null,
    date: wanted.date,
    fold: wanted.fold ? 1 : null,
  });
  const reply = record(await http.get(`/v1/platform/user_group_play/list${query}`));
  const items = records(reply.items).map(mapUGC);
  return { items, hasMore: Boolean(record(reply.page).has_more ?? items.length >= PAGE_SIZE) };
}

export async function createGroupPlay(form: GroupPlayForm) {
  const reply = record(await http.post('/v1/platform/user_group_play/create', form));
  return { playId: num(reply.play_id), status: num(reply.status) };
}

/** Joins a play that a member runs. An `orderId` above 0 is a fee that has yet to be paid. */
export async function joinGroupPlay(playId: number, message = '我来报名') {
  const reply = record(await http.post(`/v1/platform/user_group_play/${playId}/join`, { message }));
  const order = record(reply.order ?? reply.platform_order ?? reply);
  return {
    orderId: num(order.platform_order_id ?? order.order_id),
    payAmountCent: num(order.pay_amount_cent ?? order.actual_amount),
  };
}
