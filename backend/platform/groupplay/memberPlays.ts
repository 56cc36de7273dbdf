// The group plays that members run.

import { hhmm, minutesOf, now } from '../../core/clock.ts';
import { kmBetween } from '../../http/distance.ts';
import { amountDue, defineOrderKind, isLive, type Order } from '../../core/ledger.ts';
import type { Member } from '../../core/people.ts';
import { refuse } from '../../core/refusal.ts';
import { stores } from '../../core/stores.ts';
import { Table } from '../../core/table.ts';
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
}

export const memberPlays = new Table<MemberPlay>('球局不存在', 61);

const feeOrders = defineOrderKind<{ play: MemberPlay }>('user_group_play', {
  line: null,
  describe: ({ detail: { play } }) => ({
    play_name: play.title,
    court_names: play.courtNo,
    start_time: hhmm(minutesOf(play.startsAt)),
    end_time: hhmm(minutesOf(play.endsAt)),
    current_count: takenOf(play),
    max_count: play.maxPlayers,
  }),
  topFields: ({ detail: { play } }) => ({
    stadium_name: play.place.name,
    stadium_address: play.place.address,
  }),
  onPaid: (order) =>
    creditWallet(order.detail.play.creatorId, amountDue(order), `约球报名费 · ${order.title}`),
  onRefunded: (order, { amount }) =>
    takeBackFromWallet(order.detail.play.creatorId, amount, `球友退出 · ${order.title}`),
});

const ordersOfPlay = feeOrders.index(({ detail }) => detail.play.id);

const liveOrdersOf = (play: MemberPlay) => ordersOfPlay(play.id).filter(isLive);

export const feeOrderOf = (play: MemberPlay, memberId?: number) =>
  liveOrdersOf(play).find((order) => order.memberId === memberId);

export const playerIdsOf = (play: MemberPlay) => [
  ...play.unchargedIds,
  ...liveOrdersOf(play).flatMap(({ state, memberId }) => (state === 'paid' ? memberId : [])),
];

/** A fee that has yet to be paid holds its place too. */
export const takenOf = (play: MemberPlay): number => play.unchargedIds.length + liveOrdersOf(play).length;

export const missingOf = (play: MemberPlay) => Math.max(0, play.maxPlayers - takenOf(play));

/** Why this member, or a guest, cannot join; null when they can. */
export function obstacleTo(play: MemberPlay, member: Member | null): string | null {
  if (play.cancelled) return '球局已取消';
  if (member?.id === play.creatorId) return '不能加入自己发起的球局';
  if (member && playerIdsOf(play).includes(member.id)) return '你已加入该球局';
  if (feeOrderOf(play, member?.id)) return null;
  if (play.joinBy <= now()) return '报名已截止';
  if (missingOf(play) === 0) return '球局已满员';
  return play.gender && member?.gender && member.gender !== play.gender ? '不符合该球局的性别要求' : null;
}

/** Every order names a store. This one only stands for the place: the fee is the creator's. */
const nearestStoreTo = ({ place }: MemberPlay) =>
  stores
    .where((store) => !store.closed)
    .reduce((nearest, store) => (kmBetween(store, place) < kmBetween(nearest, place) ? store : nearest));

/** Answers the order of the fee, the same one for as long as it is unpaid; null where there is no fee. */
export function joinPlay(play: MemberPlay, member: Member, orderId?: number): Order | null {
  const obstacle = obstacleTo(play, member);
  if (obstacle) refuse(obstacle);
  if (play.fee === 0) {
    play.unchargedIds.push(member.id);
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
