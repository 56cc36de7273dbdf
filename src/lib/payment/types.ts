// Money is in cents. A card's amounts are in its unit: cents for "元", plain numbers for "次", "课时" and "天".

/** With `pending`, the payment status says whether the money has come. */
export const PAYMENT_STATE = { unpaid: 1, pending: 2, paid: 3, closed: 4 } as const;

export interface PaymentCard {
  cardId: number;
  cardName: string;
  cardType: number;
  /** What can be spent. */
  balance: number;
  /** The part of a top-up that finance has yet to confirm, in cents. */
  awaited: number;
  unit: string;
}

export interface PaymentInfo {
  /** Still to pay, after any coupon. */
  amount: number;
  state: number;
  name: string;
  orderType: string;
  /** The contract to sign before paying; 0 for none. */
  esignId: number;
  esignPendingCount: number;
  stadiumId: number;
  cards: PaymentCard[];
  couponCodeEnabled: boolean;
  couponId: number;
  couponName: string;
  couponWorth: number;
}

/** The price of an order on one card. */
export interface PaymentQuote {
  worth: number;
  couponWorth: number;
  /** What the card will be charged. */
  actualWorth: number;
  unit: string;
}

/** By card. */
export type Quotes = Record<number, PaymentQuote>;

export interface PaymentStatus {
  status: number;
  orderNo: string;
  payMethod: string;
}

/** WeChat, or the id of a card. */
export type PayMethod = 'wechat' | number;
