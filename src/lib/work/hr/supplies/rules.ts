/*
 * Holds the wording, choices and input checks for buying and counting HR items. A draft either
 * delivers an existing purchase or asks for a new one, and its purchase id tells which. The number
 * still to come is worked out in one place and feeds the counts, the delivery options and the
 * proposed quantity. The month's lines take rows and category totals through the same wording.
 */
import { yuanToCents } from '@/lib/format/money';
import { formatNumber } from '@/lib/format/number';
import { joined } from '@/lib/format/text';
import { formatCents } from '@/lib/work/kit/money';
import type { HrTone } from '@/lib/work/kit/statusTint';

import type { ItemMonthlyReport } from '../types';
import type { HrPurchase, InventoryTask } from './types';

/**
 * These codes have names because rules test for them; status 1 is needed in the badge table alone.
 */
const APPROVED = 2;
const REJECTED = 3;
const WITHDRAWN = 4;
/**
 * The message in alertLine spells this number out, so change both together.
 */
const HIGHEST_ALERT_LINE = 1_000_000;

const PURCHASE_BADGES: Record<number, { text: string; tone: HrTone }> = {
  1: { text: '待审批', tone: 'blue' },
  [APPROVED]: { text: '审批通过', tone: 'green' },
  [REJECTED]: { text: '已驳回', tone: 'red' },
  [WITHDRAWN]: { text: '已撤回', tone: 'blue' },
};

export const purchaseBadge = ({ status }: HrPurchase) =>
  PURCHASE_BADGES[status] ?? { text: '未知状态', tone: 'blue' as const };

/**
 * A rejected or withdrawn purchase brings nothing more, whatever its numbers say. A pending one
 * counts in full: 10 ordered and 0 received gives 10, though awaitsDelivery holds it back until
 * approval.
 */
const toCome = ({ status, quantity, received }: HrPurchase) =>
  status === REJECTED || status === WITHDRAWN ? 0 : quantity - received;

export const awaitsDelivery = (purchase: HrPurchase) => purchase.status === APPROVED && toCome(purchase) > 0;

export const purchaseCounts = (purchase: HrPurchase) =>
  `申请 ${formatNumber(purchase.quantity)}\u3000已收 ${formatNumber(purchase.received)}\u3000待收 ${formatNumber(toCome(purchase))}`;

/**
 * The two rights work separately: creating adds the new request, editing adds the approved
 * purchases with something left to receive. With neither right the list is empty.
 */
export const purchaseOptions = (purchases: readonly HrPurchase[], canCreate: boolean, canEdit: boolean) => [
  ...(canCreate ? [{ value: '', label: '新建采购申请' }] : []),
  ...(canEdit ? purchases.filter(awaitsDelivery) : []).map((purchase) => ({
    value: String(purchase.id),
    label: `验收入库 · 待收 ${formatNumber(toCome(purchase))} · ${formatCents(purchase.amount)}`,
  })),
];

/** All that is still to come of a purchase; for a new request, whose id is empty, one. */
export function firstQuantity(purchases: readonly HrPurchase[], purchaseId: string): string {
  // Compared as text because option values are text. An id that is not in the list is treated like
  // a new request.
  const purchase = purchases.find(({ id }) => String(id) === purchaseId);
  return String(purchase ? toCome(purchase) : 1);
}

/**
 * The time alone could repeat within a millisecond, so a random base-36 tail follows; slice(2)
 * cuts off its leading "0.".
 */
export const purchaseKey = () => `purchase:${Date.now()}:${Math.random().toString(36).slice(2)}`;

export interface PurchaseDraft {
  /** The purchase that is delivered; empty for a new request. */
  purchaseId: string;
  quantity: string;
  amount: string;
  reason: string;
}

export type PurchaseBody = ReturnType<typeof purchaseBody>;

/** Throws words for the user. */
export function purchaseBody(draft: PurchaseDraft) {
  // An empty field becomes 0 here and is then caught by the lower bound.
  const quantity = Number(draft.quantity);
  // undefined marks a delivery, which asks for no amount; null marks a new request whose amount
  // was not accepted. The check below refuses null alone, so the two must stay distinct.
  const amount = draft.purchaseId ? undefined : yuanToCents(draft.amount, { min: 1 });
  if (!Number.isInteger(quantity) || quantity < 1 || !draft.reason.trim() || amount === null) {
    throw new Error('请填写有效数量、采购总额和说明');
  }
  // The reason is trimmed for the check only and is sent as typed.
  return { quantity, reason: draft.reason, amount };
}

/**
 * The first filter joins the next two; the last also keeps tasks with nothing due.
 */
export const TASK_FILTERS = [
  { label: '全部待办', keeps: (task: InventoryTask) => task.countDue || task.lowStock },
  { label: '待盘点', keeps: (task: InventoryTask) => task.countDue },
  { label: '需补货', keeps: (task: InventoryTask) => task.lowStock },
  { label: '全部', keeps: () => true },
] as const;

/** Throws words for the user. */
export function alertLine(typed: string): number {
  // The pattern is needed because Number is more lenient: it reads "1e3" as 1000, " 5 " as 5 and
  // an empty text as 0.
  if (!/^\d+$/.test(typed) || Number(typed) > HIGHEST_ALERT_LINE) {
    throw new Error('预警线应为 0 至 1000000 的整数');
  }
  return Number(typed);
}

type MonthRow = ItemMonthlyReport['rows'][number];

/**
 * Looks at the six movements and not at the stock, so an item that merely lay in store all month
 * gives false.
 */
export const hasMovement = (row: MonthRow) =>
  [row.requested, row.received, row.issued, row.returned, row.consumed, row.lost].some(Boolean);

/** Only a category's line carries the amount. */
export function quantitiesLine(row: MonthRow | ItemMonthlyReport['totals'][number]): string {
  // `in` tells a category total from an item row, as rows have no such field. An amount of 0
  // leaves out the brackets.
  const amount =
    'requestedAmount' in row && row.requestedAmount ? `（${formatCents(row.requestedAmount)}）` : '';
  // Requested, received and issued are printed even at 0; the other three only when something
  // happened.
  return joined([
    `申请 ${row.requested}${amount}`,
    `到货 ${row.received}`,
    `下发 ${row.issued}`,
    row.returned !== 0 && `归还 ${row.returned}`,
    row.consumed !== 0 && `耗用 ${row.consumed}`,
    row.lost !== 0 && `报损 ${row.lost}`,
  ]);
}

/**
 * Someone who was issued 5, returned 2 and consumed none reads as 领 5 还 2 after the name.
 */
export const recipientsLine = ({ recipients }: MonthRow) =>
  recipients
    .map(({ name, issued, returned, consumed }) =>
      joined(
        [`${name} 领 ${issued}`, returned !== 0 && `还 ${returned}`, consumed !== 0 && `耗 ${consumed}`],
        ' ',
      ),
    )
    .join('；');
