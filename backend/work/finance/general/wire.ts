/*
 * Turns general receipts and their types into the objects that the client gets. A receipt without
 * an order answers from its own amount and revoked flag; one with an order takes its amount,
 * status, buyer, payment and refund from the ledger instead.
 */
import { isoText } from '../../../core/clock.ts';
import { amountCharged, paymentOf, refundsOf, rejectedPaymentOf } from '../../../core/ledger.ts';
import { fileOf } from '../../../core/memberFiles.ts';
import { buyerOf } from '../orderWire.ts';
import { REFUND_STATUS } from '../refundWire.ts';
import { generalTypes, type GeneralReceipt, type GeneralType } from './records.ts';

/**
 * Cancelled and refunded share 2, so the status alone does not tell them apart.
 */
const STATUS = { unpaid: 0, paid: 1, cancelled: 2, refunded: 2 } as const;

export const generalTypeToWire = ({ id, name, price, priceIsFixed, enabled }: GeneralType) => ({
  id,
  name,
  price,
  allowEditPrice: priceIsFixed ? 0 : 1,
  status: enabled ? 1 : 2,
});

export function receiptToWire(receipt: GeneralReceipt) {
  const { id, no, title, typeId, storeId, advisorId, createdBy, remark, order, revoked } = receipt;
  const fields = {
    id,
    receiptNo: no,
    title,
    generalTypeId: typeId,
    generalTypeName: generalTypes.get(typeId ?? 0)?.name,
    stadiumId: storeId,
    advisorId,
    createdBy,
    remark,
    createdAt: isoText(receipt.createdAt),
  };
  if (!order) return { ...fields, amount: receipt.amount, status: STATUS[revoked ? 'cancelled' : 'paid'] };
  // A withdrawn refund is passed over, so an earlier one that still counts shows in its place.
  const refund = refundsOf(order).findLast(({ stage }) => stage !== 'withdrawn');
  return {
    ...fields,
    ...buyerOf(order),
    memberId: fileOf(order.memberId ?? 0, order.businessId)?.id,
    amount: amountCharged(order),
    status: STATUS[order.state],
    orderId: order.id,
    paymentId: (paymentOf(order) ?? rejectedPaymentOf(order))?.id,
    refundStatus: refund && REFUND_STATUS[refund.stage],
  };
}
