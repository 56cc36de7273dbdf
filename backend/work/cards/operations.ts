// An application's way: filed, passed at once or by its reviewers, carried out.

import { now } from '../../core/clock.ts';
import { amountCharged } from '../../core/ledger.ts';
import { logOperation } from '../../core/log.ts';
import { notifyMember } from '../../core/memberNotices.ts';
import { refuse } from '../../core/refusal.ts';
import { activeAt, staffMembers } from '../../core/staff.ts';
import { notifyStaff } from '../../core/staffNotices.ts';
import { Input } from '../../http/Input.ts';
import { hasRight, leadsStore, type Post } from '../../http/rights.ts';
import { heldCards, type HeldCard } from '../../platform/cards/records.ts';
import { balanceOf, saleOf, statusOf, totalOf, valueLeftOf } from '../../platform/cards/standing.ts';
import { holdForRefund } from '../../platform/cards/validity.ts';
import { businessOf, holderOf } from './finding.ts';
import type { Plan, Planner } from './plan.ts';
import {
  cardOperations,
  OPERATION_TYPES,
  operationsOfCard,
  type CardOperation,
  type OperationReview,
  type OperationType,
} from './records.ts';
import { isTransferKind, planRefund } from './refunding.ts';
import { planExtension, planLimit, planPaidExtension, planStatistics } from './termPlans.ts';
import { planCancellation, planLeveling, planTransfer } from './worthPlans.ts';

/**
 * Typed as a full record, so a new operation type does not compile until it has a planner here.
 */
const PLANNERS: Record<OperationType, Planner> = {
  extension: planExtension,
  paid_extension: planPaidExtension,
  limit: planLimit,
  statistics: planStatistics,
  transfer: planTransfer,
  refund: planRefund,
  cancellation: planCancellation,
  leveling: planLeveling,
};

/**
 * The portal is tested first: even someone who leads a store cannot review from another portal,
 * such as the coach's.
 */
export const mayReviewOperations = (post: Post) =>
  (post.portal === 'store' || post.portal === 'hq') &&
  (leadsStore(post) || hasRight(post, 'card_operations.card_operation_review', 'card:operation:review'));

/**
 * Runs at filing and again at approval, each time against the card's present status. The stored
 * `args` are wrapped as input again, so the second plan starts from what was asked, not from the
 * figures of the first.
 */
function planOf(card: HeldCard, { type, args }: Pick<CardOperation, 'type' | 'args'>, filed?: CardOperation) {
  const { name, statuses } = OPERATION_TYPES[type];
  if (!statuses.some((status) => status === statusOf(card))) refuse(`该卡当前状态不能办理${name}`);
  return PLANNERS[type](card, new Input(args), filed);
}

/**
 * Taken at filing before anything is carried out, so the payload keeps the balance and value that
 * the card had beforehand.
 */
function snapshotOf(card: HeldCard) {
  const { itemType, category } = card.terms;
  const sale = saleOf(card);
  return {
    sourceCardItemType: itemType,
    sourceCardCategory: category,
    sourceCardSnapshot: {
      itemType,
      category,
      worth: totalOf(card),
      surplusWorth: balanceOf(card),
      surplusAmount: valueLeftOf(card),
      salesAmount: sale && amountCharged(sale),
    },
  };
}

/**
 * The % in a deed stands for the operation's name: '拒绝%' becomes 拒绝 followed by that name.
 */
const log = ({ cardId, type }: CardOperation, deed: string, staffId: number, content: string) =>
  logOperation('card', cardId, deed.replace('%', OPERATION_TYPES[type].name), { staffId, content });

/**
 * The card is changed first and the record marked approved after it, so a refusal on the way
 * leaves the application pending. In the payload later parts win: figures of the present plan
 * replace those filed, and the outcome, known last, replaces both.
 */
function carryOut(operation: CardOperation, plan: Plan, by: number, review: OperationReview | null): void {
  const outcome = plan.carryOut(operation, by);
  const payload = { ...operation.payload, ...plan.payload, ...outcome };
  cardOperations.update(operation, { state: 'approved', review, payload, summary: plan.summary });
}

type Application = Pick<CardOperation, 'type' | 'args' | 'remark' | 'appliedBy'> &
  Partial<Pick<CardOperation, 'id' | 'attachments'>>;

/**
 * An application by somebody who could approve it (`byReviewer`) takes effect at once. For a refund, its kind and
 * amount decide instead. Sends no notices: `announce` does.
 */
export function fileOperation(card: HeldCard, application: Application, byReviewer = false): CardOperation {
  // Only one application of a type may wait per card; different types may wait side by side.
  const { type, remark, appliedBy } = application;
  if (operationsOfCard(card.id).some((other) => other.state === 'pending' && other.type === type)) {
    refuse(`该卡已有待审核的${OPERATION_TYPES[type].name}申请`, 409);
  }
  // Planned before the record is added, so an operation that cannot be done leaves no application
  // behind.
  const plan = planOf(card, application);
  const { refundKind, refundAmount, ruleRefundAmount } = plan.payload;
  const goesByRule = refundKind === 'actual' || refundKind === 'none';
  // Only refunds by rule can need the owner, and only above the rule's amount. With a rule of
  // 30000, asking 30000 does not and 30001 does. Without a rule amount the bound is -1, so even a
  // refund of 0 goes to the owner.
  const needsOwner = goesByRule && Number(refundAmount) > Number(ruleRefundAmount ?? -1);
  // For refunds `byReviewer` is ignored: one that needs no owner and is no transfer kind passes,
  // whoever files it.
  const passes = type === 'refund' ? !needsOwner && !isTransferKind(refundKind) : byReviewer;

  // Stored as pending even when it will pass at once, because carrying out a plan takes the
  // record. `attachments` is a default that the application may replace, while the fields after
  // the spread cannot be set by it.
  const operation = cardOperations.add({
    attachments: [],
    ...application,
    businessId: businessOf(card),
    storeId: card.storeId,
    cardId: card.id,
    payload: { ...snapshotOf(card), ...plan.payload },
    summary: plan.summary,
    state: 'pending',
    needsOwner,
    managerReview: null,
    review: null,
    createdAt: now(),
  });
  try {
    // A refund that passes by itself has no reviewer and gets a null review. Otherwise the
    // applicant stands as reviewer, which also keeps announce from writing to them. A refund that
    // has to wait puts a hold on the card.
    const review = type === 'refund' ? null : { by: appliedBy, at: now(), remark: '自动通过' };
    if (passes) carryOut(operation, plan, appliedBy, review);
    else if (type === 'refund') holdForRefund(card, true);
  } catch (refusal) {
    // Left in place, the failed record would stay pending and block the next application of its
    // type with a 409.
    cardOperations.remove(operation.id);
    throw refusal;
  }
  // A refund is logged as applied for even when it has passed.
  log(operation, passes && type !== 'refund' ? '%' : '申请%', appliedBy, `${plan.summary}；${remark}`);
  return operation;
}

interface OperationVerdict {
  approved: boolean;
  by: number;
  remark: string;
}

/**
 * The hold is lifted before the card's status is checked and the plan is made anew. If either of
 * these or the carrying out refuses, the hold returns, since the application is still waiting.
 */
function approve(operation: CardOperation, card: HeldCard, review: OperationReview): void {
  const isHeld = operation.type === 'refund';
  if (isHeld) holdForRefund(card, false);
  try {
    carryOut(operation, planOf(card, operation, operation), review.by, review);
  } catch (refusal) {
    if (isHeld) holdForRefund(card, true);
    throw refusal;
  }
}

/**
 * Settles which level the verdict counts for, and carries out what is finally approved; if the card no longer
 * allows that, it refuses and the application goes on waiting. Whether the reviewer may review is the caller's
 * to check. Sends no notices: `announce` does.
 */
export function decideOperation(operation: CardOperation, { approved, by, remark }: OperationVerdict): void {
  // Approved and refused are final; a second verdict gets a 409.
  if (operation.state !== 'pending') refuse('该申请已处理', 409);
  const card = heldCards.need(operation.cardId);
  const review = { by, remark, at: now() };
  const isOwner = staffMembers.need(by).role === 'owner';

  // A refusal settles the matter at either level, without an earlier review by a manager, and
  // frees a card held for its refund.
  if (!approved) {
    if (operation.type === 'refund') holdForRefund(card, false);
    cardOperations.update(operation, { state: 'refused', review });
    log(operation, '拒绝%', by, remark);
  } else if (operation.needsOwner && !isOwner) {
    // The first level only notes the manager's review. The state stays pending, which is how
    // announce knows to turn to the owner next, and a second approval at this level is refused.
    if (operation.managerReview) refuse('主管已审核，请等待总负责人终审', 409);
    cardOperations.update(operation, { managerReview: review });
    log(operation, '%主管审核通过', by, remark);
  } else {
    // An owner cannot skip the manager's level. Applications that do not need the owner come here
    // with their first approval.
    if (operation.needsOwner && !operation.managerReview) refuse('请先由主管审核，再由总负责人终审', 409);
    approve(operation, card, review);
    log(operation, '%审核通过', by, operation.summary);
  }
}

/** Tells those whom the application concerns as it stands now: its next reviewers, or applicant and holder. */
export function announce(operation: CardOperation): void {
  const { id, type, state, storeId, managerReview, review, appliedBy, summary } = operation;
  const card = heldCards.need(operation.cardId);
  const { name } = OPERATION_TYPES[type];
  const content = `${holderOf(card).name}的${card.terms.name}：${summary}`;
  const notice = { content, path: '/card-ops', resourceType: 'card_operation', resourceId: id };

  if (state === 'pending') {
    // Managers are asked first; once a manager's review is noted, the owner is next.
    const role = managerReview ? 'owner' : 'manager';
    for (const staff of activeAt(storeId, role)) {
      notifyStaff(staff, { ...notice, title: `${name}申请待审核` });
    }
    return;
  }
  // Applicants hear of the verdict only when somebody else gave it.
  if (review && review.by !== appliedBy) {
    const title = `${name}申请${state === 'approved' ? '已通过' : '已拒绝'}`;
    notifyStaff(staffMembers.need(appliedBy), { ...notice, title });
  }
  // The holder is not told of refused applications, nor of changes to statistics alone.
  if (state === 'approved' && type !== 'statistics') {
    const title = type === 'refund' ? '退卡申请已受理' : '会员卡有变动';
    notifyMember(card.memberId, { title, content: `${card.terms.name}：${summary}。` });
  }
}
