// The group plays that members run.

import { dateTimeText, endMinutesOf, hhmm, minutesOf, now } from '../../core/clock.ts';
import { kmBetween } from '../../http/distance.ts';
import {
  amountDue,
  cancelOrder,
  defineOrderKind,
  isLive,
  openRefundOf,
  refundAtOnce,
  type Order,
} from '../../core/ledger.ts';
import { notifyMember } from '../../core/memberNotices.ts';
import { members, type Member } from '../../core/people.ts';
import { at } from '../../core/queue.ts';
import { refuse } from '../../core/refusal.ts';
import { stores } from '../../core/stores.ts';
import { Table } from '../../core/table.ts';
import { areEstranged } from '../community/relations.ts';
import { creditWallet, takeBackFromWallet } from '../wallet/rules.ts';

export const FEE_MODES = ['free', 'split', 'fixed'] as const;

export interface MemberPlay {
  id: number;
  creatorId: number;
  title: string;
  description: string;
  sportId: number;
  startsAt: number;
  endsAt: number;
  /** Joining closes, and a play that is short of its minimum is called off. */
  joinBy: number;
  place: { name: string; address: string; cityCode: string; lat: number; lon: number };
  courtNo: string;
  feeMode: (typeof FEE_MODES)[number];
  /** A player's share, in cents. */
  fee: number;
  minPlayers: number;
  maxPlayers: number;
  levels: [min: number, max: number];
  /** 0 any, 1 men only, 2 women only */
  gender: number;
  /** Shown to those who look for a play to fill. */
  recruits: boolean;
  tags: string[];
  /** Who plays without an order: the creator, and everybody where there is no fee. */
  unchargedIds: number[];
  cancelled: boolean;
  /** Who was in it when it was called off. */
  dismissedIds?: number[];
}

export const memberPlays = new Table<MemberPlay>('球局不存在', 61);

const feeOrders = defineOrderKind<{ play: MemberPlay }>('user_group_play', {
  line: null,
  describe: ({ detail: { play } }) => ({
    play_name: play.title,
    court_names: play.courtNo,
    start_time: hhmm(minutesOf(play.startsAt)),
    end_time: hhmm(endMinutesOf(play.endsAt)),
    current_count: takenOf(play),
    max_count: play.maxPlayers,
  }),
  topFields: ({ detail: { play } }) => ({
    stadium_name: play.place.name,
    stadium_address: play.place.address,
  }),
  onPaid(order) {
    const { play } = order.detail;
    creditWallet(play.creatorId, amountDue(order), `约球报名费 · ${order.title}`);
    tellOfJoiner(play, order.memberId);
  },
  onRefunded: (order, { amount }) =>
    takeBackFromWallet(
      order.detail.play.creatorId,
      amount,
      `${order.detail.play.cancelled ? '球局取消' : '球友退出'} · ${order.title}`,
    ),
});

const ordersOfPlay = feeOrders.index(({ detail }) => detail.play.id);

/** A place is free again while its fee is still on the way back. */
const liveOrdersOf = (play: MemberPlay) =>
  ordersOfPlay(play.id).filter((order) => isLive(order) && !openRefundOf(order));

export const feeOrderOf = (play: MemberPlay, memberId?: number) =>
  liveOrdersOf(play).find((order) => order.memberId === memberId);

export const playerIdsOf = (play: MemberPlay) => [
  ...play.unchargedIds,
  ...liveOrdersOf(play).flatMap(({ state, memberId }) => (state === 'paid' ? memberId : [])),
];

export const isOrWasIn = (play: MemberPlay, memberId: number) =>
  (play.dismissedIds ?? playerIdsOf(play)).includes(memberId);

/** A fee that has yet to be paid holds its place too. */
export const takenOf = (play: MemberPlay): number => play.unchargedIds.length + liveOrdersOf(play).length;

export const missingOf = (play: MemberPlay) => Math.max(0, play.maxPlayers - takenOf(play));

/** How a notice names it. */
export const titleOf = (play: MemberPlay) =>
  `${dateTimeText(play.startsAt).slice(0, 16)} 的「${play.title}」`;

export const tellAbout = (play: MemberPlay, memberId: number, title: string, content: string) =>
  notifyMember(memberId, { title, content, link: `/usergroup/${play.id}` });

function tellOfJoiner(play: MemberPlay, memberId: number): void {
  const missing = missingOf(play);
  const unpaid = takenOf(play) - playerIdsOf(play).length;
  const news = `${members.need(memberId).nickname} 加入了 ${titleOf(play)}`;
  if (missing > 0) tellAbout(play, play.creatorId, '有球友加入', `${news}，还缺 ${missing} 人。`);
  else if (unpaid > 0) tellAbout(play, play.creatorId, '有球友加入', `${news}，还有 ${unpaid} 人待支付。`);
  else tellAbout(play, play.creatorId, '球局已满员', `${news}，人齐了。`);
}

export function startPlay(fields: Parameters<typeof memberPlays.add>[0]): MemberPlay {
  const play = memberPlays.add(fields);
  at(play.joinBy, () => {
    if (play.cancelled || playerIdsOf(play).length >= play.minPlayers) return;
    const why = `截止时不足 ${play.minPlayers} 人`;
    dissolve(play, why);
    tellAbout(play, play.creatorId, '球局未成行', `${titleOf(play)}${why}，已自动取消。`);
  });
  return play;
}

/** Why this member, or a guest, cannot join; null when they can. */
export function obstacleTo(play: MemberPlay, member: Member | null): string | null {
  if (play.cancelled) return '球局已取消';
  if (member?.id === play.creatorId) return '不能加入自己发起的球局';
  if (member && playerIdsOf(play).includes(member.id)) return '你已加入该球局';
  if (member && areEstranged(member.id, play.creatorId)) return '暂时无法加入该球局';
  if (feeOrderOf(play, member?.id)) return null;
  if (play.joinBy <= now()) return '报名已截止';
  if (missingOf(play) === 0) return '球局已满员';
  return play.gender && member?.gender && member.gender !== play.gender ? '不符合该球局的性别要求' : null;
}

/** Every order names a store. This one only stands for the place, or for its city: the fee is the creator's. */
function nearestStoreTo({ place }: MemberPlay) {
  const open = stores.where((store) => !store.closed);
  const inCity = open.filter(({ cityCode }) => cityCode === place.cityCode);
  return (inCity.length > 0 ? inCity : open).reduce((nearest, store) =>
    kmBetween(store, place) < kmBetween(nearest, place) ? store : nearest,
  );
}

/** Answers the order of the fee, the same one for as long as it is unpaid; null where there is no fee. */
export function joinPlay(play: MemberPlay, member: Member, orderId?: number): Order | null {
  const obstacle = obstacleTo(play, member);
  if (obstacle) refuse(obstacle);
  if (play.fee === 0) {
    play.unchargedIds.push(member.id);
    tellOfJoiner(play, member.id);
    return null;
  }
  return (
    feeOrderOf(play, member.id) ??
    feeOrders.place({
      id: orderId,
      memberId: member.id,
      storeId: nearestStoreTo(play).id,
      title: play.title,
      amount: play.fee,
      period: { startsAt: play.startsAt, endsAt: play.endsAt },
      detail: { play },
    })
  );
}

function release(play: MemberPlay, memberId: number, reason: string): void {
  const order = feeOrderOf(play, memberId);
  if (order?.state === 'paid') refundAtOnce(order, reason);
  else if (order) cancelOrder(order);
  else play.unchargedIds = play.unchargedIds.filter((id) => id !== memberId);
}

function dissolve(play: MemberPlay, why: string): void {
  const joinerIds = playerIdsOf(play).filter((id) => id !== play.creatorId);
  memberPlays.update(play, { cancelled: true, dismissedIds: joinerIds });
  for (const { memberId } of liveOrdersOf(play)) release(play, memberId, why);
  const news = `${titleOf(play)}已取消（${why}）${play.fee > 0 ? '，报名费将原路退回' : ''}。`;
  for (const id of joinerIds) tellAbout(play, id, '球局已取消', news);
}

/** The creator calls the whole play off; anybody else gives up their place. Fees go back in full. */
export function withdrawFrom(play: MemberPlay, member: Member): void {
  const isCreator = member.id === play.creatorId;
  if (play.cancelled) refuse('球局已取消');
  if (!isCreator && !playerIdsOf(play).includes(member.id)) refuse('你没有加入该球局');
  if (play.startsAt <= now()) refuse('球局已开始，不能取消');
  if (isCreator) return dissolve(play, '发起人解散了球局');
  release(play, member.id, '退出球局');
  tellAbout(play, play.creatorId, '有球友退出', `${member.nickname} 退出了 ${titleOf(play)}。`);
}
