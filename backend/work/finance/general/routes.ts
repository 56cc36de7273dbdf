/*
 * Sells things that are neither booking nor card, at the desk or through a fixed code that
 * customers scan. Desk calls check a right, then find the sale or receipt within the caller's
 * reach, and leave payment, refund and cancellation to the order behind the receipt. A fixed code
 * is a signed link holding store, type and advisor; opening it reads these back, and paying
 * through it creates a new receipt. Amounts are in cents, apart from what a customer types in.
 */
import { cancelOrder, openRefundOf, paymentTypeFor, payOrder, refundOrder } from '../../../core/ledger.ts';
import { requireFile } from '../../../core/memberFiles.ts';
import { MOST_CENTS } from '../../../core/money.ts';
import { refuse } from '../../../core/refusal.ts';
import { readSigned, sign } from '../../../core/signature.ts';
import { isActive, staffMembers, storeIdsOf } from '../../../core/staff.ts';
import { stores } from '../../../core/stores.ts';
import { hasRight, requireRight, requireStaff, requireStore, type Acting } from '../../../http/rights.ts';
import { scopeOf } from '../../../http/scope.ts';
import type { Call, Routes } from '../../../http/subject.ts';
import { registerReceipt } from '../../checkout/collecting.ts';
import { paymentTypesAsked } from '../../checkout/orderRoutes.ts';
import { orRefusalPage, paidPage, payPage, qrDataUri } from '../../checkout/payPage.ts';
import { receiptRoutes } from '../../checkout/printing/printers.ts';
import { checkNoVoucherUnderWay } from '../../checkout/vouchers.ts';
import {
  generalReceipts,
  generalTypes,
  generalTypesOf,
  placeGeneralReceipt,
  receiptsNumbered,
  receiptsOn,
  type GeneralReceipt,
  type GeneralType,
} from './records.ts';
import { generalTypeToWire, receiptToWire } from './wire.ts';

const VIEW = ['general_receipts.view', 'finance:invoice:view'] as const;
const CREATE = ['general_receipts.create', 'finance:invoice:create'] as const;
const CANCEL = ['general_receipts.cancel', 'finance:invoice:cancel'] as const;

/**
 * This is what gets signed into a link, so a field renamed here would be missing from codes
 * already handed out.
 */
type FixedCode = Pick<GeneralReceipt, 'storeId' | 'typeId' | 'advisorId'>;

/** An advisor has only their own sales. */
const isVisibleTo = ({ portal, staff }: Acting, { storeId, advisorId }: GeneralReceipt) =>
  storeIdsOf(staff).includes(storeId) && (portal !== 'sales' || advisorId === staff.id);

/**
 * Visibility is part of the lookup, so knowing an id is not enough to act on a receipt.
 */
const receiptNamed = (call: Call, acting: Acting) =>
  generalReceipts.need(call.int('id'), (receipt) => isVisibleTo(acting, receipt));

/**
 * Collecting and printing both work on an order, so hand-entered receipts stop here.
 */
const orderBehind = ({ order }: GeneralReceipt) => order ?? refuse('历史手工记录没有关联订单');

/**
 * Also applied when a fixed code is opened, so disabling a type stops the codes made for it.
 */
const usableType = (typeId: number, businessId: number) =>
  generalTypes.need(typeId, (type) => type.enabled && type.businessId === businessId);

/** Whose sale it is: the store, the type and the advisor that a request names. */
function saleIn(call: Call, acting: Acting): FixedCode {
  const { business, staff, store, portal } = acting;
  // A store named in the request goes before the one the caller is working in.
  const storeId = call.int('stadiumId', store?.id) || refuse('请先选择一家门店');
  if (requireStore(acting, storeId).closed) refuse('该门店已暂停营业');
  // In the sales portal the sale is the caller's own, whatever advisor the request names.
  // Elsewhere an advisor is optional, and 0 becomes null.
  const advisorId = portal === 'sales' ? staff.id : call.int('advisorId') || null;
  // The advisor must be an active colleague in the same business, though not necessarily at this
  // store.
  if (advisorId) staffMembers.need(advisorId, (each) => each.businessId === business.id && isActive(each));
  // Null is fine for a fixed code; `createReceipt` refuses it.
  const typeId = call.has('generalTypeId') ? usableType(call.int('generalTypeId'), business.id).id : null;
  return { storeId, typeId, advisorId };
}

/**
 * Accepts whole cents from 1 to `MOST_CENTS`. A type fixed at 3000 takes 3000 and nothing else;
 * without the fixed flag the price is a mere suggestion.
 */
function checkAmount(cents: number, type?: GeneralType): void {
  if (!Number.isInteger(cents) || cents <= 0 || cents > MOST_CENTS) refuse('金额不正确');
  if (type?.priceIsFixed && cents !== type.price) refuse('这个收款类别不允许改金额');
}

function createReceipt(call: Call) {
  const acting = requireRight(call, ...CREATE);
  const sale = saleIn(call, acting);
  const title = call.text('title').trim();
  const amount = call.number('amount');
  // A missing type is looked up as 0, which finds nothing as ids start at 31, and so ends in the
  // refusal.
  checkAmount(amount, generalTypes.get(sale.typeId ?? 0) ?? refuse('请选择收款类别'));
  if (!title || title.length > 200) refuse('收款名称不正确');
  const memberId = call.has('memberId')
    ? requireFile(call.int('memberId'), acting.business.id).memberId
    : null;
  // A long remark is cut to 255 characters, whereas a title over 200 is refused.
  const remark = call.text('remark').trim().slice(0, 255);
  return receiptToWire(
    placeGeneralReceipt({ ...sale, title, amount, memberId, remark, createdBy: acting.staff.id }),
  );
}

function listReceipts(call: Call) {
  const acting = requireRight(call, ...VIEW);
  const scope = scopeOf(call);
  // A filter that the request leaves out lets everything pass.
  const asked = (name: string, id: number | null) => !call.has(name) || call.int(name) === id;
  // The keyword must be the full receipt number, as it goes straight to an index. Without one,
  // each day is combined with each store in scope.
  const found = call.has('keyword')
    ? receiptsNumbered(call.text('keyword'))
    : scope.days().flatMap((day) => scope.storeIds.flatMap((storeId) => receiptsOn(storeId, day)));
  // Both ways of finding end here, so a receipt found by number must still be visible to the
  // caller and within the scope's stores and time.
  return found
    .filter((receipt) => isVisibleTo(acting, receipt) && scope.covers(receipt.storeId, receipt.createdAt))
    .filter(({ typeId, advisorId }) => asked('generalTypeId', typeId) && asked('advisorId', advisorId))
    .sort((a, b) => b.createdAt - a.createdAt || b.id - a.id)
    .map(receiptToWire);
}

/**
 * What happens depends on the order: a paid one gets a refund request, an unpaid one is cancelled,
 * and a receipt without an order is marked revoked. The returned action tells the caller which it
 * was.
 */
function cancelReceipt(call: Call) {
  const acting = requireRight(call, ...CANCEL);
  const receipt = receiptNamed(call, acting);
  const { order } = receipt;
  if (order?.state === 'paid') {
    // A repeated call reports the refund already open instead of asking for a second.
    if (openRefundOf(order)) return { action: 'refund_pending' };
    // A call without a reason meant to revoke an unpaid receipt, which has been paid meanwhile.
    const reason = call.text('reason').trim() || refuse('这一单已经收款，如需退回请申请退款');
    refundOrder(order, reason, 'finance', { appliedBy: acting.staff.id });
    return { action: 'refund_requested' };
  }
  if (receipt.revoked) refuse('该记录已撤销');
  if (order) {
    // Must come before the cancellation, so that a refusal leaves the order as it was.
    checkNoVoucherUnderWay(order);
    cancelOrder(order);
  } else {
    receipt.revoked = true;
  }
  return { action: 'cancelled' };
}

/**
 * Store and type are looked up afresh each time, so a code shows the present name and price, not
 * those of the day it was made. Without a type the title is 扫码付款.
 */
function fixedCodeIn(call: Call) {
  const code = readSigned<FixedCode>(call.text('code')) ?? refuse('收款码无效', 404);
  const { storeId, typeId, advisorId } = code;
  const store = stores.need(storeId);
  const type = typeId === null ? undefined : usableType(typeId, store.businessId);
  return { store, type, sale: { storeId, typeId, advisorId, title: type?.name ?? '扫码付款' } };
}

export const routes: Routes = {
  'GET /api/finance/general-types'(call) {
    const acting = requireStaff(call);
    // Either right will do, as those who sell need the types as much as those who look.
    if (!hasRight(acting, ...VIEW) && !hasRight(acting, ...CREATE)) refuse('没有操作权限', 403);
    return generalTypesOf(acting.business.id).map(generalTypeToWire);
  },

  'GET /api/finance/general-receipts': listReceipts,
  'POST /api/finance/general-receipts': createReceipt,
  'POST /api/finance/general-receipts/:id/cancel': cancelReceipt,

  'GET /api/finance/general-receipts/payment-options'(call) {
    requireRight(call, ...CREATE);
    return paymentTypesAsked(call);
  },

  'POST /api/finance/general-receipts/:id/collect'(call) {
    const acting = requireRight(call, ...CREATE);
    return registerReceipt({ acting, order: orderBehind(receiptNamed(call, acting)) }, call);
  },

  ...receiptRoutes(
    '/api/finance/general-receipts/:id/receipt-printers',
    '/api/finance/general-receipts/:id/print-receipt',
    'general',
    (call) => orderBehind(receiptNamed(call, requireRight(call, ...VIEW))).id,
  ),

  'POST /api/finance/general-receipts/fixed-qr'(call) {
    // Nothing is stored: the link itself carries the sale, and can be paid many times.
    const paymentUrl = `${call.origin}/pay-store/${sign(saleIn(call, requireRight(call, ...CREATE)))}`;
    return { paymentUrl, dataUri: qrDataUri(paymentUrl) };
  },

  'GET /pay-store/:code': (call) =>
    orRefusalPage(() => {
      const { store, type, sale } = fixedCodeIn(call);
      // Null cents means the price is open and the customer enters it in yuan.
      return payPage({ payee: store.name, title: sale.title, cents: type?.priceIsFixed ? type.price : null });
    }),

  'POST /pay-store/:code': (call) =>
    orRefusalPage(async () => {
      const { store, type, sale } = fixedCodeIn(call);
      const typed = new URLSearchParams(await call.request.text()).get('yuan')?.trim() ?? '';
      // At most two decimals are taken. "12.5" gives 1250, and rounding turns 19.99 * 100, which
      // floating point puts just under 1999, into 1999. Anything else becomes 0, which
      // `checkAmount` refuses.
      const entered = /^\d+(\.\d{1,2})?$/.test(typed) ? Math.round(Number(typed) * 100) : 0;
      const amount = type?.priceIsFixed ? type.price : entered;
      checkAmount(amount);
      // Found before the receipt is placed, so a failure here leaves no unpaid receipt behind.
      const typeId = paymentTypeFor(store.businessId, 'wechat').id;
      const { order } = placeGeneralReceipt({ ...sale, amount, remark: '固定收款码' });
      return paidPage(payOrder(order, { method: 'desk', typeId }).cash);
    }),
};
