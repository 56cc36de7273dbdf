// Money is in cents.
import { isRecord, num, numberOrNull, records, text, type Raw } from '@/lib/read/fields';

/**
 * Derived from the parser, so a field added or retyped there changes this type too.
 */
export type GroupBuyOrder = ReturnType<typeof parseGroupBuyOrder>;

/**
 * Where absence means something, as with orderId and leaderOrderId, numberOrNull keeps it apart
 * from zero. The other ids and amounts are plain numbers.
 */
export const parseGroupBuyOrder = (raw: Raw) => ({
  id: num(raw.id),
  /** The payable order behind it. */
  orderId: numberOrNull(raw.orderId),
  groupBuyId: num(raw.groupBuyId),
  leaderOrderId: numberOrNull(raw.leaderOrderId),
  isLeader: !!raw.isLeader,
  orderStatus: num(raw.orderStatus),
  memberName: text(raw.memberName),
  /** Undefined when the reply lacks the key, which tells an older backend. */
  memberPhone: 'memberPhone' in raw ? text(raw.memberPhone) : undefined,
  goodsName: text(raw.goodsName),
  stadiumId: num(raw.stadiumId),
  stadiumName: text(raw.stadiumName),
  advisorId: num(raw.advisorId),
  advisorName: text(raw.advisorName),
  depositAmount: num(raw.depositAmount),
  payAmount: num(raw.payAmount),
  isGrant: !!raw.isGrant,
  teamFailed: !!raw.teamFailed,
  launchType: num(raw.launchType),
  createdAt: text(raw.createdAt),
});

export type GroupBuyOrderDetail = ReturnType<typeof parseGroupBuyOrderDetail>;

/**
 * Extends the list parser, so whatever shows a GroupBuyOrder also accepts a detail. initialPayment
 * is null unless the reply holds an object there, which keeps "no such payment" apart from an
 * amount of 0.
 */
export const parseGroupBuyOrderDetail = (raw: Raw) => ({
  ...parseGroupBuyOrder(raw),
  memberId: num(raw.memberId),
  orderTitle: text(raw.orderTitle),
  paymentId: numberOrNull(raw.paymentId),
  balancePaymentId: numberOrNull(raw.balancePaymentId),
  initialPayment: isRecord(raw.initialPayment) ? { amount: num(raw.initialPayment.amount) } : null,
  balanceAmount: num(raw.balanceAmount),
  balancePaid: !!raw.balancePaid,
});

export type GroupBuyConfig = ReturnType<typeof parseGroupBuyConfig>;

/**
 * Keeps just the `num` of a tier and drops whatever else the reply sends with it.
 */
const parseTiers = (tiers: unknown) => records(tiers).map((tier) => ({ num: num(tier.num) }));

/**
 * surplusCount has three states that surplusCountText relies on: undefined hides the row, null
 * reads 未设置, and a number, 0 included, is printed. Passing undefined through numberOrNull would
 * risk losing the first state.
 */
export const parseGroupBuyConfig = (raw: Raw) => ({
  id: num(raw.id),
  goodsName: text(raw.goodsName),
  activityId: numberOrNull(raw.activityId),
  limitMinutes: num(raw.limitMinutes),
  expireAt: text(raw.expireAt),
  groupSize: num(raw.groupSize),
  miniPrice: numberOrNull(raw.miniPrice),
  price: num(raw.price),
  depositPrice: num(raw.depositPrice),
  paidCount: numberOrNull(raw.paidCount),
  /** Null when no limit is set; undefined when the backend does not tell. */
  surplusCount: raw.surplusCount === undefined ? undefined : numberOrNull(raw.surplusCount),
  memberItems: parseTiers(raw.memberItems),
  leaderItems: parseTiers(raw.leaderItems),
});

export type GroupBuyActivity = ReturnType<typeof parseGroupBuyActivity>;

/**
 * An empty lifecycleStatus makes activityStatusText work the state out from status and the two
 * times, so these fields must stay even when the backend sends a lifecycle.
 */
export const parseGroupBuyActivity = (raw: Raw) => ({
  id: num(raw.id),
  name: text(raw.name),
  startTime: text(raw.startTime),
  endTime: text(raw.endTime),
  lifecycleStatus: text(raw.lifecycleStatus),
  status: num(raw.status),
});

export type GroupBuyLog = ReturnType<typeof parseGroupBuyLog>;

/**
 * Missing names and remarks must be empty strings here, because groupLogText joins them without
 * checking for null.
 */
export const parseGroupBuyLog = (raw: Raw) => ({
  id: num(raw.id),
  at: text(raw.at),
  staffName: text(raw.staffName),
  text: text(raw.text),
  remark: text(raw.remark),
});

export type GroupShareCode = ReturnType<typeof parseGroupShareCode>;

/**
 * shareHint compares leaderOrderId with the team's id to tell a code for one team from a code for
 * the activity.
 */
export const parseGroupShareCode = (raw: Raw) => ({
  page: text(raw.page),
  scene: text(raw.scene),
  qr: text(raw.qr),
  leaderOrderId: numberOrNull(raw.leaderOrderId),
});

/** No request answers teams: `buildGroups` makes them of the orders. */
export interface GroupBuyTeam extends Pick<
  GroupBuyOrder,
  'groupBuyId' | 'stadiumId' | 'stadiumName' | 'advisorId' | 'advisorName' | 'goodsName' | 'launchType'
> {
  /** The id of the leader's order. */
  id: number;
  /**
   * Null when the leader's order is not at hand; launcherText then falls back to 未知 unless an
   * advisor launched the team.
   */
  leader: GroupBuyOrder | null;
  members: GroupBuyOrder[];
  createdAt: string | null;
  /**
   * Null or empty reads as 不限 in expiryText.
   */
  expireAt: string | null;
  /** The number of members who have paid. */
  count: number;
  status: number;
}

/**
 * The amount is in cents, like all money in these types.
 */
export interface GroupBuyCollectTarget {
  orderId: number;
  title: string;
  amount: number;
}

/**
 * leaderOrderId cannot be null here, unlike on an order, so whoever builds a target must settle
 * its value first.
 */
export interface GroupBuyShareTarget {
  groupBuyId: number;
  stadiumId: number;
  leaderOrderId: number;
  title: string;
}
