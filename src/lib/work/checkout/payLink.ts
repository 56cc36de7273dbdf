// The link by which a customer pays an order alone, and the words that each forwarded text has for it.
import { humanDateTime } from '@/lib/work/kit/dates';

export const orderSharePage = (orderId: number) => `/v1/platform/share/page/order/${orderId}`;

/** The end of a sentence; nothing where no end is known. */
export const payableUntil = (payExpiresAt = '') =>
  payExpiresAt && `，${humanDateTime(payExpiresAt)} 前有效，过时订单自动取消`;
