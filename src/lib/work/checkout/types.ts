// Orders as the desk collects them. Money is in cents; a card's worth is in its own unit.
import { timeSpanText } from '@/lib/format/time';
import {
  firstText,
  isRecord,
  num,
  numberOrNull,
  record,
  recordOrNull,
  records,
  strictFlag,
  text,
  texts,
  type Raw,
} from '@/lib/read/fields';

export type PayKind = 'space' | 'play' | 'schedule';

export type WorkOrder = ReturnType<typeof parseWorkOrder>;

export const parseWorkOrder = (raw: Raw) => ({
  id: num(raw.id),
  orderNo: text(raw.orderNo),
  title: text(raw.title),
  createdAt: text(raw.createdAt),
  status: num(raw.status),
  stadiumId: num(raw.stadiumId) || null,
  memberId: num(raw.memberId),
  /** The list price. */
  amount: num(raw.amount),
  /** What is due after the offer. */
  cashAmount: num(raw.cashAmount),
  manualDiscountAmount: num(raw.manualDiscountAmount),
  couponDiscountAmount: num(raw.couponDiscountAmount),
  couponId: num(raw.couponId) || null,
  /** The courts are held until the customer pays at the store. */
  isArrivalPay: raw.isArrivalPay === 1,
  arrivalPayExpireAt: text(raw.arrivalPayExpireAt),
});

const parseOrderMember = (raw: Raw) => ({
  id: num(raw.id),
  name: text(raw.name),
  phone: text(raw.phone),
  remark: text(raw.remark),
});

export interface OrderPayView {
  order: WorkOrder;
  member: ReturnType<typeof parseOrderMember> | null;
  /** When what was booked takes place. */
  dateText: string;
  canArrivalPay: boolean;
  orderRemark: string;
  payExpiresAt: string;
  /** The unpaid orders of a weekly booking, this one included. */
  batchPendingCount?: number;
  batchPendingCashAmount?: number;
  courseId?: number | null;
  enrollmentId?: number | null;
  playTypeId?: number | null;
}

function parseEnrollmentView(raw: Raw, session: unknown): OrderPayView {
  const order = parseWorkOrder(record(raw.order));
  const { name, date, startMin, endMin } = record(session);
  return {
    order: { ...order, title: firstText(name, order.title), isArrivalPay: false },
    member: recordOrNull(raw.member, parseOrderMember),
    dateText: isRecord(session) ? `${text(date)} ${timeSpanText(num(startMin), num(endMin))}` : '',
    canArrivalPay: false,
    orderRemark: text(raw.orderRemark),
    payExpiresAt: text(raw.payExpiresAt),
  };
}

export const parseScheduleOrder = (raw: Raw): OrderPayView => ({
  ...parseEnrollmentView(raw, raw.schedule),
  courseId: num(record(raw.schedule).courseId) || null,
  enrollmentId: num(raw.enrollmentId) || null,
});

export const parsePlayOrder = (raw: Raw): OrderPayView => ({
  ...parseEnrollmentView(raw, raw.play),
  playTypeId: num(record(raw.play).playTypeId) || null,
});

/** An order of any kind. */
export const parseOrderState = (raw: Raw) => ({
  status: num(raw.status),
  cashAmount: num(raw.cashAmount),
});

export interface PaymentType {
  id: number;
  name: string;
  channel: string;
  /** Card orders may not use a type with status 3. */
  status?: number;
  /** The company that finance has set to receive its money. */
  sellerId?: number | null;
}

export const parsePaymentType = (raw: Raw): PaymentType => ({
  id: num(raw.id),
  name: text(raw.name),
  channel: text(raw.channel),
  status: num(raw.status),
  sellerId: num(raw.sellerId) || null,
});

export type OrderCoupon = ReturnType<typeof parseOrderCoupon>;

export const parseOrderCoupon = (raw: Raw) => ({
  id: num(raw.id),
  couponName: text(raw.couponName),
  /** Empty for any kind of order. */
  orderType: text(raw.orderType),
  /** 0 for any store. */
  stadiumId: num(raw.stadiumId),
  minAmount: num(raw.minAmount),
  /** With 2, `value` is the percentage that is paid; otherwise it is cents off. */
  discountType: num(raw.discountType),
  value: num(raw.value),
  effectiveAt: text(raw.effectiveAt),
  expireAt: text(raw.expireAt),
});

/** What a member card would be charged. */
export type CardQuote = ReturnType<typeof parseCardQuote>;

export const parseCardQuote = (raw: Raw) => ({
  itemType: num(raw.itemType),
  consumeCount: num(raw.consumeCount),
  consumeWorth: num(raw.consumeWorth),
});

/** A card that is good for an order. Its worth may still fall short. */
export type PaymentCandidate = ReturnType<typeof parsePaymentCandidate>;

export const parsePaymentCandidate = (raw: Raw) => ({
  id: num(raw.id),
  name: text(raw.name),
  itemType: num(raw.itemType),
  category: num(raw.category),
  surplusWorth: num(raw.surplusWorth),
  effectiveSurplusWorth: num(raw.effectiveSurplusWorth ?? raw.surplusWorth),
  awaitedWorth: num(raw.awaitedWorth),
  expireAt: text(raw.expireAt),
});

export type SpaceOrderBatch = ReturnType<typeof parseSpaceBatch>;

export const parseSpaceBatch = (raw: Raw) => ({
  count: num(raw.count),
  cashAmount: num(raw.cashAmount),
  orders: records(raw.orders).map((order) => ({
    id: num(order.id),
    businessDate: text(order.businessDate),
    orderNo: text(order.orderNo),
    cashAmount: num(order.cashAmount),
    amount: num(order.amount),
  })),
  card: recordOrNull(raw.card, parseCardQuote),
});

/** Money that has come in outside the app. A card that costs nothing names no type. */
export interface OfflineReceipt {
  paymentTypeId?: number;
  sellerId?: number;
  providerTxnId?: string;
  remark?: string;
  voucherImages?: string[];
}

export type BatchPayment =
  { method: 'card'; cardId: number; remark?: string } | ({ method: 'cash' } & OfflineReceipt);

interface OnlinePayment {
  paymentId: number;
  provider: string;
  /** What the code asks for, if the backend tells. */
  amount: number | null;
}

export const parseOnlinePayment = (raw: Raw): OnlinePayment => ({
  paymentId: num(raw.paymentId),
  provider: text(raw.provider),
  amount: numberOrNull(raw.amount),
});

export const parseUnionChannels = (raw: Raw) => ({
  channels: records(raw.channels).map(({ id, name }) => ({ id: num(id), name: text(name) })),
});

/** The check of a group-buy voucher with the platform that sold it. */
export type VoucherCheckout = ReturnType<typeof parseVoucherCheckout>;

export const parseVoucherCheckout = (raw: Raw) => ({
  id: num(raw.id),
  platform: text(raw.platform),
  /** "prepared": accepted, not yet used up. "verified": used up, and the order paid. Any other is unsettled. */
  state: text(raw.state),
  title: text(raw.title),
  amount: num(raw.amount),
  platformPaidAmount: numberOrNull(raw.platformPaidAmount),
  error: text(raw.error),
});

/** What the model read off transfer screenshots. */
export type VoucherCheck = ReturnType<typeof parseVoucherCheck>;

export const parseVoucherCheck = (raw: Raw) => ({
  /** "ok" when they could be read. */
  status: text(raw.status),
  verdict: text(raw.verdict),
  summary: text(raw.summary),
  amount: numberOrNull(raw.amount),
  expectedAmount: num(raw.expectedAmount),
  payee: text(raw.payee),
  payTime: text(raw.payTime),
  issues: texts(raw.issues),
});

/** A company that receives money. One without a status counts as active. */
export interface OfflineSeller {
  id: number;
  name: string;
  shortName: string | null;
  status?: number;
}

export const parseSeller = (raw: Raw): OfflineSeller => ({
  id: num(raw.id),
  name: text(raw.name),
  shortName: text(raw.shortName) || null,
  ...(raw.status != null && { status: num(raw.status) }),
});

export type CardContractTemplate = ReturnType<typeof parseContractTemplate>;

export const parseContractTemplate = (raw: Raw) => ({
  id: num(raw.id),
  name: text(raw.name),
  /** Null for every store. */
  stadiumId: numberOrNull(raw.stadiumId),
  status: num(raw.status),
  signerType: text(raw.signerType, 'member'),
});

export type CardPayDiscount = ReturnType<typeof parsePayDiscount>;

export const parsePayDiscount = (raw: Raw) => ({
  orderId: num(raw.orderId),
  /** What is due before this discount. */
  baseAmount: num(raw.baseAmount),
  /** The least that the card may be sold for; 0 for no floor. */
  minAmount: num(raw.minAmount),
  manualDiscountAmount: num(raw.manualDiscountAmount),
  adjustable: strictFlag(raw.adjustable),
  reason: text(raw.reason),
});
