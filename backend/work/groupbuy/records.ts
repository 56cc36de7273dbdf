import { MINUTE } from '../../core/clock.ts';
import { awaitsReview, isLive, paymentOf, type MemberOrder } from '../../core/ledger.ts';
import { Table } from '../../core/table.ts';

export const ORDER_STATUS = { unpaid: 1, waiting: 2, settled: 3, failed: 4, cancelled: 5, owing: 6 } as const;

/** A product at a group price, and the activity that sells it. Money is in cents. */
export interface Offer {
  id: number;
  storeId: number;
  activityName: string;
  goodsName: string;
  startsAt: number;
  endsAt: number;
  limitMinutes: number;
  /** A team succeeds by itself with `groupSize` paid orders; staff may close it from `leastSize`. */
  groupSize: number;
  leastSize: number;
  listPrice: number;
  price: number;
  deposit: number;
  /** How many may take part in all; null for any number. */
  quota: number | null;
}

export interface Team {
  id: number;
  offer: Offer;
  advisorId: number | null;
  openedByAdvisor: boolean;
  createdAt: number;
  state: 'forming' | 'succeeded' | 'failed' | 'deleted';
}

export interface GroupOrder {
  id: number;
  team: Team;
  /** The deposit, or the whole price. */
  first: MemberOrder;
  /** The latest order for the balance. */
  balance: MemberOrder | null;
  /** Set before its money is back, which may take days. */
  ended: 'cancelled' | 'failed' | null;
}

export const offers = new Table<Offer>('拼团活动不存在');
export const teams = new Table<Team>('团购不存在');
export const groupOrders = new Table<GroupOrder>('团购订单不存在');

export const ordersOfTeam = groupOrders.index(({ team }) => team.id);
export const ordersOfOffer = groupOrders.index(({ team }) => team.offer.id);

export const expiryOf = ({ createdAt, offer }: Team) =>
  Math.min(createdAt + offer.limitMinutes * MINUTE, offer.endsAt);

export const balanceOf = ({ deposit, price }: Offer) => (deposit > 0 ? price - deposit : 0);

export function statusOf({ team, first, balance, ended }: GroupOrder): number {
  if (ended) return ORDER_STATUS[ended];
  if (!isLive(first)) return ORDER_STATUS.cancelled;
  if (first.state === 'unpaid') return ORDER_STATUS.unpaid;
  if (team.state === 'forming') return ORDER_STATUS.waiting;
  return balanceOf(team.offer) > 0 && balance?.state !== 'paid' ? ORDER_STATUS.owing : ORDER_STATUS.settled;
}

export const stands = ({ ended, first }: GroupOrder) => !ended && isLive(first);

export const hasPaid = ({ ended, first }: GroupOrder) => !ended && first.state === 'paid';

/** Nothing is handed out for money that finance has yet to find. */
export const isGranted = (order: GroupOrder) =>
  statusOf(order) === ORDER_STATUS.settled &&
  ![order.first, order.balance].some((part) => {
    const payment = part && paymentOf(part);
    return payment && awaitsReview(payment);
  });
