// A team's life: it is opened, joined and paid into, and then succeeds or fails.

import { DAY, now } from '../../core/clock.ts';
import {
  cancelOrder,
  defineOrderKind,
  openRefundOf,
  refundAtOnce,
  type MemberOrder,
} from '../../core/ledger.ts';
import { logOperation } from '../../core/log.ts';
import { notifyMember } from '../../core/memberNotices.ts';
import { yuanWithUnit } from '../../core/money.ts';
import { at } from '../../core/queue.ts';
import { refuse } from '../../core/refusal.ts';
import {
  balanceOf,
  expiryOf,
  groupOrders,
  hasPaid,
  ORDER_STATUS,
  ordersOfOffer,
  ordersOfTeam,
  stands,
  statusOf,
  teams,
  type GroupOrder,
  type Offer,
  type Team,
} from './records.ts';

/** Who acts, and why. Without staff it is the customer or the clock. */
interface Cause {
  staffId?: number;
  remark?: string;
}

const log = ({ id }: GroupOrder, action: string, text: string, cause: Cause = {}) =>
  logOperation('groupOrder', id, `groupbuy.${action}`, { ...cause, text });

const tell = ({ memberId, id }: MemberOrder, title: string, content: string) =>
  notifyMember(memberId, { title, content, link: `/orders/${id}` });

/**
 * Deposits, whole prices and balances are ledger orders of this one kind. `detail.groupOrderId`
 * leads from such an order back to its group order.
 */
const payables = defineOrderKind<{ groupOrderId: number }>('groupbuy', {
  line: 'other',
  onPaid(paid) {
    const order = groupOrders.need(paid.detail.groupOrderId);
    const { team } = order;
    // The balance is recognised by identity, so the order stored on the group order must be the
    // one that is paid. Anything else is the first payment.
    const part = paid === order.balance ? '尾款' : team.offer.deposit > 0 ? '定金' : '团购款';
    log(order, 'pay', `${part}已支付`);
    // With a `groupSize` of 3, the third paid order completes the team. Balance payments come when
    // the team has already succeeded, and the state check below keeps them from completing it
    // again.
    const isFull = ordersOfTeam(team.id).filter(hasPaid).length >= team.offer.groupSize;
    if (team.state === 'forming' && isFull) succeed(team);
  },
  onRefunded: ({ detail }, { amount }) =>
    log(
      groupOrders.need(detail.groupOrderId),
      'refund',
      amount > 0 ? `已退款 ${yuanWithUnit(amount)}` : '已退款',
    ),
});

/**
 * A deposit of 0 means that the whole price is due at once. For a price of 128,000 and a deposit
 * of 20,000, the first order asks for 20,000.
 */
function addOrder(team: Team, id: number, memberId: number, staffId?: number): GroupOrder {
  const { storeId, goodsName, deposit, price } = team.offer;
  const first = payables.place({
    memberId,
    storeId,
    title: `${deposit > 0 ? '拼团定金' : '拼团'}：${goodsName}`,
    amount: deposit || price,
    createdBy: staffId,
    // An unpaid order holds a place and keeps the team from being called off, so it must lapse.
    payBy: Math.min(now() + DAY, expiryOf(team)),
    credit: { advisorId: team.advisorId },
    detail: { groupOrderId: id },
  });
  // The id is chosen before either record exists, because the ledger order names the group order
  // and the group order holds the ledger order.
  const order = groupOrders.add({ id, team, first, balance: null, ended: null });
  log(order, 'create', `${staffId ? '代用户' : ''}${id === team.id ? '开团' : '参团'}`, { staffId });
  return order;
}

let lastId = 6000;

/**
 * Teams and orders draw on one counter. A wanted id above it pulls it up: after 6010 the next is
 * 6011. A lower one leaves it where it is.
 */
function takeId(wanted = lastId + 1): number {
  lastId = Math.max(lastId, wanted);
  return wanted;
}

/**
 * The start is inclusive and the end exclusive. Unpaid orders use up the quota as well, until they
 * lapse or are cancelled; a null quota sets no limit.
 */
function checkOnSale(offer: Offer): void {
  if (now() < offer.startsAt || now() >= offer.endsAt) refuse('拼团活动不在进行中');
  if (ordersOfOffer(offer.id).filter(stands).length >= (offer.quota ?? Infinity)) refuse('活动名额已用完');
}

export function openTeam(
  offer: Offer,
  memberId: number,
  {
    id,
    advisorId = null,
    openedByAdvisor = false,
  }: Partial<Pick<Team, 'id' | 'advisorId' | 'openedByAdvisor'>> = {},
): GroupOrder {
  checkOnSale(offer);
  const team = teams.add({
    id: takeId(id),
    offer,
    advisorId,
    openedByAdvisor,
    createdAt: now(),
    state: 'forming',
  });
  // The leader's order takes the team's id, which joining, deleting and the wire format rely on.
  // The advisor is recorded as its creator only when they opened the team; `false` and null both
  // become undefined.
  const leader = addOrder(team, team.id, memberId, (openedByAdvisor && advisorId) || undefined);
  // The task is not withdrawn when a team ends early, so it looks at the state again when it runs.
  at(expiryOf(team), () => team.state === 'forming' && fail(team, { remark: '到期未成团' }));
  return leader;
}

function checkForming({ state }: Team): void {
  if (state !== 'forming') refuse(state === 'succeeded' ? '这个团已经成团' : '这个团已经结束');
}

export function joinTeam(team: Team, memberId: number, staffId?: number): GroupOrder {
  checkForming(team);
  checkOnSale(team.offer);
  const standing = ordersOfTeam(team.id).filter(stands);
  // The leader must have paid and still be in. An unpaid or cancelled leader closes the team to
  // newcomers, though it is still forming.
  if (statusOf(groupOrders.need(team.id)) !== ORDER_STATUS.waiting) refuse('这个团当前不能参团');
  // Only standing orders count, so a member whose order was cancelled may join again.
  if (standing.some(({ first }) => first.memberId === memberId)) refuse('该会员已经在这个团里');
  // Unpaid orders count here: two paid and one unpaid fill a team of three.
  if (standing.length >= team.offer.groupSize) refuse('这个团的名额已满');
  return addOrder(team, takeId(), memberId, staffId);
}

/** Lets an order's money go: what is unpaid closes, what is paid goes back. Answers that refund. */
function end(order: GroupOrder, ended: 'cancelled' | 'failed', text: string, cause: Cause) {
  const { first } = order;
  // From here on the order no longer stands or counts as paid, whatever the refund does later.
  groupOrders.update(order, { ended });
  log(order, ended, text, cause);
  // The payment state is read for the message before the order is closed or refunded below.
  const content = `「${order.team.offer.goodsName}」${text}。${first.state === 'paid' ? '已付的钱将原路退回。' : ''}`;
  tell(first, ended === 'failed' ? '拼团失败' : '拼团订单已取消', content);
  // `void` makes the answer undefined, which tells the caller that no money goes back.
  if (first.state === 'unpaid') return void cancelOrder(first);
  const reason = cause.remark ? `${text}：${cause.remark}` : text;
  // A refund already under way is answered instead of starting a second one.
  return openRefundOf(first) ?? refundAtOnce(first, reason, { appliedBy: cause.staffId });
}

/**
 * When staff close a team early, orders still unpaid are cancelled rather than carried along.
 * Those who paid are told what is left: 128,000 less a deposit of 20,000 leaves 108,000 cents.
 */
function succeed(team: Team, cause: Cause = {}): void {
  teams.update(team, { state: 'succeeded' });
  const owed = balanceOf(team.offer);
  const next = owed > 0 ? `请到门店支付尾款 ${yuanWithUnit(owed)}。` : '请到门店领取。';
  for (const order of ordersOfTeam(team.id).filter(stands)) {
    if (hasPaid(order)) {
      log(order, 'success', '拼团成功', cause);
      tell(order.first, '拼团成功', `「${team.offer.goodsName}」已成团，${next}`);
    } else {
      end(order, 'cancelled', '成团时仍未付款，订单已取消', cause);
    }
  }
}

function fail(team: Team, cause: Cause): void {
  teams.update(team, { state: 'failed' });
  for (const order of ordersOfTeam(team.id).filter(stands)) end(order, 'failed', '拼团失败', cause);
}

export function finishTeam(team: Team, staffId: number): void {
  checkForming(team);
  // Paid orders alone count. With a `leastSize` of 2 and a `groupSize` of 4, two payments are
  // enough here.
  if (ordersOfTeam(team.id).filter(hasPaid).length < team.offer.leastSize) refuse('团购人数不足');
  succeed(team, { staffId });
}

export function cancelTeam(team: Team, cause: Cause): void {
  checkForming(team);
  // Staff must wait for unpaid orders to lapse or be paid. The expiry task calls `fail` directly
  // and ends such orders too.
  if (ordersOfTeam(team.id).some((order) => statusOf(order) === ORDER_STATUS.unpaid)) {
    refuse('有未支付订单，操作失败');
  }
  fail(team, cause);
}

export function deleteTeam(team: Team, cause: Cause): void {
  checkForming(team);
  if (ordersOfTeam(team.id).some(stands)) refuse('团里还有有效订单，请先取消订单再删除拼团');
  teams.update(team, { state: 'deleted' });
  // Teams have no log of their own, so the deletion is written to the leader's order.
  log(groupOrders.need(team.id), 'delete', '删除拼团', cause);
}

export function cancelGroupOrder(order: GroupOrder, cause: Cause) {
  // Waiting means paid, in a team still forming. If the leader's order is cancelled, the team goes
  // on forming but `joinTeam` refuses newcomers.
  if (statusOf(order) !== ORDER_STATUS.waiting) refuse('只有待成团的订单可以取消');
  return end(order, 'cancelled', '订单已取消', cause);
}

/** Asked again, it answers the order that is still open. */
export function orderBalance(order: GroupOrder, staffId?: number): MemberOrder {
  const { team, first } = order;
  if (statusOf(order) !== ORDER_STATUS.owing) refuse('这笔订单没有待支付的尾款');
  // An unpaid balance order is reused, so asking twice does not bill twice. One that has lapsed is
  // replaced by a new order.
  if (order.balance?.state === 'unpaid') return order.balance;
  const balance = payables.place({
    memberId: first.memberId,
    storeId: first.storeId,
    title: `拼团尾款：${team.offer.goodsName}`,
    amount: balanceOf(team.offer),
    createdBy: staffId,
    payBy: now() + DAY,
    credit: { advisorId: team.advisorId },
    detail: { groupOrderId: order.id },
  });
  // The balance must be stored before it is paid, since `onPaid` compares the paid order with it.
  groupOrders.update(order, { balance });
  log(order, 'balance', '发起尾款收款', { staffId });
  return balance;
}
