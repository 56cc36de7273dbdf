// The texts and the links of a card's page.
import { formatNumber } from '@/lib/format/number';
import { joined, yesOrNo } from '@/lib/format/text';
import { ORDER } from '@/lib/orders/types';
import { paymentChannelLabel } from '@/lib/work/finance/labels';
import { humanDateTime } from '@/lib/work/kit/dates';
import { formatCents } from '@/lib/work/kit/money';
import { memberBase } from '@/lib/work/leads/links';
import { memberHref } from '@/lib/work/members/links';
import { memberLabel } from '@/lib/work/members/memberSearch';
import type { MemberOption } from '@/lib/work/members/types';
import type { Portal } from '@/lib/workSession/workspaces';

import {
  cardChannelText,
  cardDetailChannelInfo,
  cardStatusPill,
  cardValidityText,
  cardWholeWorthText,
  paidCardNotice,
} from './cardTexts';
import { CARD_CATEGORY, CARD_ITEM_TYPE, CARD_STATE, ITEM_TYPE, OPEN_METHOD, TOP_UP_STATES } from './labels';
import type { MemberCardDetail, WorkMemberCard } from './types';
import { worthWithUnit } from './worth';

export type FactRow = [label: string, value: string | number];

/**
 * A status without an entry, such as 5, shows as 未知 in `paymentRows`.
 */
const ORDER_TEXT: Record<number, string> = {
  1: '待支付',
  2: '已支付',
  3: '已取消',
  4: '已退款',
  6: '部分退款',
};
/**
 * There is no entry for 0, the value used when there is no payment, so that case reads 无需审核.
 */
const REVIEW_TEXT: Record<number, string> = { 1: '待核验', 2: '已确认' };

export type CardHolder = Pick<MemberOption, 'id' | 'phone' | 'nickname' | 'realName' | 'status'>;

/** The names from the member's record, which is newer than the card's copy. */
export const withHolder = (card: WorkMemberCard, member: CardHolder | null): WorkMemberCard => ({
  ...card,
  memberName: memberLabel(member) || card.memberName,
  memberPhone: member?.phone || card.memberPhone,
});

/**
 * Order and payment come from the detail and replace the card's own copies, even with null. A
 * pending card without an order therefore reads 待生效.
 */
export const detailPill = ({ card, order, payment }: MemberCardDetail) =>
  cardStatusPill({
    ...card,
    orderStatus: order?.status ?? null,
    paymentReviewStatus: payment?.reviewStatus ?? null,
  });

export const identityRows = ({ card, member }: MemberCardDetail): FactRow[] => [
  ['会员卡ID', card.id],
  ['类别', joined([CARD_CATEGORY[card.category], CARD_ITEM_TYPE[card.itemType]])],
  ['会员姓名', withHolder(card, member).memberName],
];

/**
 * The effective value is preferred with `??`, so a real 0 is shown and does not fall back to the
 * stored amount. Amount cards print their worth as money, the others with their unit.
 */
export function worthRows({ card }: MemberCardDetail): FactRow[] {
  const { worth, itemType, category } = card;
  return [
    ['购买价格', formatCents(card.salesAmount)],
    ['储值量', itemType === ITEM_TYPE.amount ? formatCents(worth) : worthWithUnit(worth, itemType, category)],
    ['剩余储值量', cardWholeWorthText(card)],
    ['剩余价值', formatCents(card.effectiveSurplusAmount ?? card.surplusAmount)],
    ['有效期', cardValidityText(card)],
  ];
}

export function moreRows(detail: MemberCardDetail): FactRow[] {
  const { card } = detail;
  const time = (moment: string) => humanDateTime(moment, true);
  // Also stands in for the selling store when the detail names none.
  const storeName = detail.stadiumName || card.stadiumName;
  // The monthly limit gets a row only when it is set, while the daily and weekly rows are always
  // there. A limit of 0 counts as none in all three.
  const monthly: FactRow[] = card.monthlyLimit ? [['每月限制', card.monthlyLimit]] : [];
  return [
    ['创建时间', time(card.createdAt)],
    ['开卡时间', time(card.openAt) || (card.openMethod === OPEN_METHOD.firstUse ? '首次使用时开卡' : '')],
    ['购买时间', time(detail.purchasedAt || card.buyAt || card.createdAt)],
    ['最后使用日期', time(card.lastUseAt)],
    ['来源渠道', cardChannelText(cardDetailChannelInfo(detail), '')],
    ['是否为新客', yesOrNo(card.isNew === 1)],
    ['每日限制', card.dailyLimit || '不限制'],
    ['每周限制', card.weeklyLimit || '不限制'],
    ...monthly,
    ['门店限制', detail.stadiumLimits.join(';') || '不限制'],
    ['责任门店', storeName],
    ['销售门店', detail.salesStadiumName || storeName],
    ['销售顾问', detail.advisorName],
    ['教练', detail.coachName],
  ];
}

/**
 * Each part may be missing: without an order or a payment the rows stay, with a text in place of
 * the value. The discount adds the order's and the card's own reduction, so 500 and 300 cents show
 * as ¥8.00.
 */
export function paymentRows({ card, order, payment, convertedTrials }: MemberCardDetail): FactRow[] {
  // Used only when the payment has no snapshot of the type's name; the id is then all that can be
  // shown.
  const formerType = payment?.paymentTypeId && `历史收款方式 #${payment.paymentTypeId}`;
  const trials = convertedTrials.map(({ coachName, appointAt }) =>
    joined([coachName || '未记录教练', appointAt]),
  );
  return [
    ['支付ID', payment?.id ?? ''],
    ['收款方式', payment?.paymentTypeNameSnapshot || formerType || '未记录'],
    ['支付渠道', paymentChannelLabel(payment?.provider)],
    ['订单状态', order ? (ORDER_TEXT[order.status] ?? '未知') : '未记录'],
    ['财务核验', REVIEW_TEXT[payment?.reviewStatus ?? 0] ?? '无需审核'],
    ['支付金额', payment ? formatCents(payment.amount) : '未记录'],
    ['优惠金额', formatCents((order?.discountAmount ?? 0) + card.reduceAmount)],
    ['支付备注', payment?.reviewRemark || card.saleRemark],
    ['体验教练', trials.join('、') || '暂无可见的关联成交体验'],
  ];
}

/** For a card that is paid and not yet in force. */
export const waitingNotice = ({ card, order, payment }: MemberCardDetail) =>
  card.status === CARD_STATE.pending && order?.status === ORDER.paid
    ? paidCardNotice(card.status, payment?.reviewStatus)
    : '';

/**
 * A voided card passes, since it may have been used before.
 */
export const mayHaveUses = ({ status }: WorkMemberCard) =>
  status !== CARD_STATE.pending && status !== CARD_STATE.cancelled;

export const USES_SHOWN = 3;

/**
 * Up to three uses fit on the page, so only a longer list names its total: 12 gives "全部 12 条 ·
 * 筛选", 2 gives "筛选", and 0 gives no action.
 */
export function usageActionText(count: number): string | undefined {
  if (count > USES_SHOWN) return `全部 ${formatNumber(count)} 条 · 筛选`;
  return count > 0 ? '筛选' : undefined;
}

export const checkoutHref = (cardId: number) => `/work/sales/card-checkout?cardId=${cardId}`;

/**
 * The comparison relies on the order of the states: pending and anything below it, such as a
 * negative status, has no records to link. Lesson and space records are left out for sales, while
 * a portal that is not known yet is treated like a desk. Entries that do not apply become false
 * and are filtered out.
 */
export function recordLinks({ id, status, category }: WorkMemberCard, portal: Portal | null) {
  if (status <= CARD_STATE.pending || portal === 'coach') return [];
  const isDesk = portal !== 'sales';
  const link = (label: string, path: string) => ({ label, href: `${path}?cardId=${id}` });
  return [
    isDesk && category === 1 && link('上课记录', '/work/store/lesson-records'),
    isDesk && category === 2 && link('场地记录', '/work/store/space-orders'),
    category === 3 && link('约球记录', '/work/sales/play-orders'),
    link('操作记录', '/work/approvals/card-ops'),
  ].filter((one) => one !== false);
}

export type CardSheetName = 'refund' | 'operation';

export type CardAction = { title: string; outline?: boolean } & ({ href: string } | { sheet: CardSheetName });

/**
 * Only these states get the refund and operation buttons; every state in `REFUNDABLE` must be
 * listed here too, or `cardActions` returns before it looks.
 */
const HELD = [2, 3, 4, 5];
const REFUNDABLE = [2, 4];

/** The footer's buttons for a card of the store in use. */
export function cardActions(
  { card, member, order }: MemberCardDetail,
  portal: Portal | null,
  maySell: boolean,
): CardAction[] {
  // Empty when the detail carries no member, so the button is dropped and does not lead nowhere.
  const toMember = member ? [{ title: '查看会员', href: memberHref(portal, member.id) }] : [];
  // A card that is not held offers one way on: checkout while its order is unpaid, otherwise the
  // member, outlined.
  if (!HELD.includes(card.status)) {
    return order?.status === ORDER.unpaid
      ? [{ title: '继续签约 / 完成办卡', href: checkoutHref(card.id) }]
      : toMember.map((action) => ({ ...action, outline: true }));
  }
  // Topping up needs the right to sell, a fitting state and a card that holds money; lessons or
  // days cannot be recharged here.
  const takesTopUp = maySell && TOP_UP_STATES.includes(card.status) && card.itemType === ITEM_TYPE.amount;
  const opens = (title: string, sheet: CardSheetName) => ({ title, sheet, outline: true });
  // The first two buttons are outlined, which leaves the last as the main one. Topping up takes
  // the place of the member link, so the two do not appear together.
  return [
    REFUNDABLE.includes(card.status) && opens('申请退卡', 'refund'),
    portal !== 'coach' && opens('卡异动申请', 'operation'),
    ...(takesTopUp
      ? [
          {
            title: '充值',
            href: `${memberBase(portal)}/recharge?memberId=${card.memberId}&cardId=${card.id}`,
          },
        ]
      : toMember),
  ].filter((action) => action !== false);
}
