/*
 * Serves the staff's work on cards: listing applications, filing one, quoting a refund, and
 * stopping or resuming a card. The routes that act on one card settle the caller's right first,
 * then whether this card may be changed from this desk, and only then read the rest of the input.
 * Filing is left to fileOperation, which sends no notices, so the route calls announce afterwards.
 * Stopping and resuming involve no application: they change the card at once and write their own
 * log entry and notice to the member.
 */
import { dayOf, isoText, now, today } from '../../core/clock.ts';
import { logOperation } from '../../core/log.ts';
import { notifyMember } from '../../core/memberNotices.ts';
import { refuse } from '../../core/refusal.ts';
import { staffName, storeIdsOf } from '../../core/staff.ts';
import { stores } from '../../core/stores.ts';
import { hasRight, leadsStore, requireStaff, type Acting } from '../../http/rights.ts';
import type { Call, Routes } from '../../http/subject.ts';
import { heldCards } from '../../platform/cards/records.ts';
import { resumeCard, stopCard } from '../../platform/cards/validity.ts';
import { phoneOf, profileOf } from '../members/records.ts';
import { holderOf, isOthersCard, requireCardViewer, requireChangeableCard } from './finding.ts';
import { announce, fileOperation, mayReviewOperations } from './operations.ts';
import { dayIn, worthIn } from './plan.ts';
import {
  isOperationType,
  OPERATION_STATUS,
  OPERATION_TYPES,
  operationsOfBusiness,
  type CardOperation,
  type OperationType,
} from './records.ts';
import { quoteRefund } from './refunding.ts';

const MOST_ATTACHMENTS = 10;
const SWITCH = { resume: 1, stop: 2 } as const;

/**
 * Whoever leads the store passes without holding the named right; other staff need it.
 */
function requireClerk(call: Call, key: string, ...codes: string[]): Acting {
  const acting = requireStaff(call);
  return leadsStore(acting) || hasRight(acting, key, ...codes) ? acting : refuse('没有操作权限', 403);
}

/**
 * Reads the codes of the type from OPERATION_TYPES, so the type must have been checked with
 * isOperationType beforehand.
 */
const requireApplicant = (call: Call, type: OperationType) =>
  requireClerk(call, 'card_operations.create', 'card:operation:apply', ...OPERATION_TYPES[type].codes);

/**
 * Trimmed first and then cut to 255 characters. A remark of blanks alone ends up empty and is
 * refused.
 */
const remarkIn = (call: Call) => call.text('remark').trim().slice(0, 255) || refuse('请输入备注');

function attachmentsIn(call: Call): string[] {
  const urls = call.list('attachment').map(String);
  if (urls.length > MOST_ATTACHMENTS) refuse(`最多上传 ${MOST_ATTACHMENTS} 个附件`);
  return urls;
}

/**
 * Today is allowed because days are compared, not moments. dayIn gives midnight, which has already
 * passed today, so the later of that and now is used: chosen at 15:00 for today, the card opens at
 * 15:00, while the text still names only the day.
 */
function openingIn(call: Call) {
  const method = call.int('openMethod');
  if (method === 1) return { opening: 'at-once', text: '立即启用' } as const;
  if (method === 2) return { opening: 'first-use', text: '下次使用时启用' } as const;
  const at = method === 3 ? dayIn(call, 'openAt') : refuse('请选择启用方式');
  if (dayOf(at) < today()) refuse('启用时间不能早于今天');
  return { opening: { at: Math.max(at, now()) }, text: `${dayOf(at)} 起启用` };
}

/**
 * Before a final review, `auditRemark` is empty and `reviewedAt` stays null. Attachments and the
 * manager's review are put after the stored payload, so they win over fields of the same name;
 * spreading a null manager's review adds nothing.
 */
function operationRow(operation: CardOperation) {
  const { id, type, remark, managerReview, review } = operation;
  const card = heldCards.need(operation.cardId);
  const holder = holderOf(card);
  return {
    id,
    type,
    status: OPERATION_STATUS[operation.state],
    cardId: card.id,
    cardName: card.terms.name,
    memberId: holder.id,
    memberName: holder.name,
    memberRealName: profileOf(holder).realName,
    memberPhone: phoneOf(holder),
    stadiumName: stores.need(operation.storeId).name,
    remark,
    auditRemark: review?.remark ?? '',
    appliedByName: staffName(operation.appliedBy),
    reviewedByName: staffName(review?.by),
    createdAt: isoText(operation.createdAt),
    reviewedAt: review && isoText(review.at),
    payload: {
      ...operation.payload,
      attachment: operation.attachments,
      ...(managerReview && { managerReview: { ...managerReview, byName: staffName(managerReview.by) } }),
    },
  };
}

export const operationRoutes: Routes = {
  'GET /api/cards/operations'(call) {
    const acting = requireCardViewer(call);
    // A card's own history is whole, wherever it was filed.
    const storeIds = call.has('cardId') ? storeIdsOf(acting.staff) : acting.storeIds;
    // Applicants go on seeing what they filed themselves, even when the card counts as a
    // colleague's.
    return operationsOfBusiness(acting.business.id)
      .filter(
        ({ storeId, state, type, cardId, appliedBy }) =>
          storeIds.includes(storeId) &&
          (!call.has('status') || OPERATION_STATUS[state] === call.int('status')) &&
          (!call.has('type') || type === call.text('type')) &&
          (!call.has('cardId') || cardId === call.int('cardId')) &&
          (appliedBy === acting.staff.id || !isOthersCard(acting, heldCards.need(cardId))),
      )
      .sort((a, b) => b.createdAt - a.createdAt || b.id - a.id)
      .map(operationRow);
  },

  'POST /api/cards/operations'(call) {
    // Staff are checked before the type, so an outsider is refused first. The right can only be
    // checked after the type is known, because it depends on the type.
    requireStaff(call);
    const type = call.text('type');
    if (!isOperationType(type)) refuse('没有这项操作');
    const acting = requireApplicant(call, type);
    const card = requireChangeableCard(acting, call.int('cardId'));
    const args = call.record('args');
    // The refund kind lies within the nested `args`, and this limit is checked here at filing,
    // before anything is stored.
    if (args.text('refundKind') === 'special' && !leadsStore(acting)) refuse('特殊退费只能由店长申请', 403);
    const operation = fileOperation(
      card,
      {
        type,
        args: args.values,
        remark: remarkIn(call),
        attachments: attachmentsIn(call),
        appliedBy: acting.staff.id,
      },
      mayReviewOperations(acting),
    );
    // Depending on the state that filing left, this reaches the next reviewers or the card's
    // holder.
    announce(operation);
    return { id: operation.id, autoPassed: operation.state === 'approved' };
  },

  'GET /api/cards/:id/refund-options'(call) {
    const acting = requireApplicant(call, 'refund');
    const card = requireChangeableCard(acting, call.int('id'));
    // The worth is read in the card's own unit: whole numbers, or up to two decimals for cards
    // that count uses.
    const quote = quoteRefund(card, worthIn(call, 'refundWorth', card.terms.itemType));
    return { ...quote, canSpecialRefund: leadsStore(acting) };
  },

  'POST /api/cards/member-cards/:id/switch'(call) {
    const acting = requireClerk(call, 'member_cards.card_freeze', 'card:freeze');
    const card = requireChangeableCard(acting, call.int('id'));
    // Remark and attachments are read before the card is touched, so bad input leaves it as it
    // was.
    const remark = remarkIn(call);
    const attachments = attachmentsIn(call);
    // Called only after the card has changed, so a refusal by stopCard or resumeCard leaves
    // neither log nor notice. The staff's remark goes into the log; the member is told only of the
    // change.
    const record = (action: string, change: string) => {
      const content = `${change}；${remark}`;
      logOperation('card', card.id, action, { staffId: acting.staff.id, content, attachments });
      const news = { title: '会员卡有变动', content: `${card.terms.name}：${change}。` };
      notifyMember(card.memberId, news);
    };
    if (call.int('operate') === SWITCH.stop) {
      stopCard(card);
      record('停卡', '已停用，剩余有效期冻结');
    } else if (call.int('operate') === SWITCH.resume) {
      const { opening, text } = openingIn(call);
      resumeCard(card, opening);
      record('恢复', text);
    } else {
      refuse('请选择是否启用');
    }
  },
};
