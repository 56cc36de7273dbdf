// All money is in cents.

/** What an order's `status` says, on both sides. */
export const ORDER = { unpaid: 1, paid: 2, cancelled: 3, refunded: 4, partlyRefunded: 6 } as const;

/** What a member card covered of an order, and the cash paid beside it. */
export interface SpaceDeduction {
  originalAmount: number;
  cashAmount: number;
  /** Uses or lessons. */
  consumeCount: number;
  /** Stored value. */
  consumeWorth: number;
}

interface OrderBase {
  orderId: number;
  orderNo: string;
  orderType: string;
  status: number;
  statusText: string;
  /** Of the card that paid: 2 stored value, 3 time card, any other counts. */
  cardItemType: number;
  spaceDeduction: SpaceDeduction | null;
  stadiumId: number;
  stadiumName: string;
  itemName: string;
  date: string;
  /** The store's own ids of the order and of its payment. */
  saasOrderId: number;
  saasPaymentId: number;
  refundPending: boolean;
  refundReview: boolean;
  /** The member has yet to confirm on site that they came. */
  needRedeem: boolean;
  redeemDeadline: string;
  /** The pay deadline. */
  expiredAt: string;
}

export interface PlatformOrder extends OrderBase {
  /** Paid or due. */
  amount: number;
  originalAmount: number;
  clubName: string;
  businessId: number;
  /** Who collected the money; 0 when unknown. */
  sellerId: number;
  invoiceable: boolean;
  /** 0 none, 1 requested, 2 issued */
  invoiceStatus: number;
  /** The amount that can still be invoiced: less than was paid if a part was refunded. */
  invoiceAmount: number;
  used: boolean;
  isAlternate: boolean;
}

interface OrderSpace {
  spaceName: string;
  startTime: string;
  endTime: string;
}

export interface PlatformOrderDetail extends OrderBase {
  /** The list price. */
  amount: number;
  discountAmount: number;
  /** Paid or due. */
  actualAmount: number;
  invoiceable?: boolean;
  stadiumCover: string;
  stadiumAddress: string;
  payMethod: string;
  payTime: string;
  createdAt: string;
  spaces: OrderSpace[];
  scheduleName: string;
  coachName: string;
  coachAvatar: string;
  startTime: string;
  endTime: string;
  playName: string;
  courtNames: string;
  currentCount: number;
  maxCount: number;
  redeemAt: string;
  canRefund?: boolean;
  canTransfer?: boolean;
  /** The lesson place is on offer; `matched` once somebody has taken it and has yet to pay. */
  transfer: { alternateId: number; matched: boolean } | null;
}

export type RefundStage = 'done' | 'processing' | 'review';

export interface UpcomingOrder {
  orderId: number;
  status: number;
  orderType: string;
  itemName: string;
  stadiumId: number;
  stadiumName: string;
  stadiumAddress: string;
  coachName: string;
  spaceName: string;
  /** All courts in one text. */
  spaceNames: string;
  date: string;
  startTime: string;
  endTime: string;
  needRedeem: boolean;
  ended: boolean;
  redeemDeadline: string;
  orderNo: string;
  amount: number;
  payWay: string;
  refundPending: boolean;
}

export interface FrequentStadium {
  stadiumId: number;
  businessId: number;
  name: string;
  cover: string;
  address: string;
  times: number;
  spaceTimes: number;
  scheduleTimes: number;
  playTimes: number;
}
