// The plays that members run themselves. They are numbered apart from the stores' plays.

import { http } from '@/lib/http/client';
import { qs } from '@/lib/http/qs';
import { num, record, records } from '@/lib/read/fields';

import type {
  GroupPlayCreateRequest,
  GroupPlayInviteResult,
  UserGroupPlay,
  UserGroupPlayInvite,
  UserGroupPlayJoinResult,
  UserGroupPlayPage,
  UserGroupPlayQuery,
} from './types';
import { mapInvite, mapUGC } from './userPlayParse';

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

export async function createGroupPlay(form: GroupPlayCreateRequest) {
  const seen = { seenIn: '约球·组局', seenAt: '/usergroup?mine=1' } as const;
  // The place is left out, because it changes while the member moves.
  const about = [form.start_at, form.end_at];
  const reply = record(await http.post('/v1/platform/user_group_play/create', form, { ...seen, about }));
  return { playId: num(reply.play_id), status: num(reply.status) };
}

/** A play that does not exist has the id 0. */
export async function getUserGroupPlay(playId: number): Promise<UserGroupPlay> {
  const reply = record(await http.get(`/v1/platform/user_group_play/${playId}`));
  return mapUGC(record(reply.item ?? reply));
}

const seenOnPlay = (playId: number) => ({ seenIn: '球局详情', seenAt: `/usergroup/${playId}` }) as const;

export async function joinUserGroupPlay(
  playId: number,
  message = '我来报名',
): Promise<UserGroupPlayJoinResult> {
  const path = `/v1/platform/user_group_play/${playId}/join`;
  // A member who has yet to pay joins again to get back to their order.
  const reply = record(await http.post(path, { message }, { ...seenOnPlay(playId), repeatable: 'by hand' }));
  const order = record(reply.order ?? reply.platform_order ?? reply);
  const orderId = num(order.platform_order_id ?? order.order_id ?? reply.my_platform_order_id);
  const payAmountCent = num(order.pay_amount_cent ?? reply.my_pay_amount_cent);
  return { orderId, payAmountCent, needPay: orderId > 0 && payAmountCent > 0 };
}

/** From its creator this dissolves the play and refunds everyone; from anyone else it gives up their place. */
export async function cancelUserGroupPlay(playId: number, remark = ''): Promise<void> {
  await http.post(`/v1/platform/user_group_play/${playId}/cancel`, { remark }, seenOnPlay(playId));
}

export async function inviteToUserGroupPlay(
  playId: number,
  memberIds: readonly number[],
  message = '',
): Promise<GroupPlayInviteResult> {
  const reply = record(
    await http.post(
      `/v1/platform/user_group_play/${playId}/invite`,
      { member_ids: memberIds, message },
      // A repeated request reports these members as invited before.
      { repeatable: 'by hand', advice: '可以再邀请一次，不会重复。' },
    ),
  );
  return {
    invited: num(reply.invited),
    alreadyInvited: num(reply.already_invited),
    remainingToday: num(reply.remaining_today),
    items: records(reply.items).map(mapInvite),
  };
}

export async function listGroupPlayInvites(playId: number): Promise<UserGroupPlayInvite[]> {
  const reply = record(await http.get(`/v1/platform/user_group_play/${playId}/invites`));
  return records(reply.items).map(mapInvite);
}
