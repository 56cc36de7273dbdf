import { formatCents } from '@/lib/format/money';
import { formatNumber } from '@/lib/format/number';
import { joined } from '@/lib/format/text';
import { errorText } from '@/lib/load/errorText';

import { DELIVERY_TYPE } from './rules';
import type { MallOrder, Price } from './types';

export const MALL_ORDER_STATUS_TEXT: Record<number, string> = {
  1: '待付款',
  2: '待发货',
  3: '待收货',
  4: '已完成',
  5: '已关闭',
};

/** " + ¥29.00", or nothing when no cash is due. */
export const cashPartText = (cents: number, plus = ' + ') => (cents > 0 ? plus + formatCents(cents) : '');

export const priceText = ({ integral, price }: Price) =>
  `${formatNumber(integral)} 积分${cashPartText(price)}`;

export function deliveryText({ deliveryType, addressText, storeName }: MallOrder): string {
  if (deliveryType === DELIVERY_TYPE.pickup) return joined(['到店自提', storeName]);
  return addressText ? `快递 · ${addressText}` : storeName;
}

export function redeemFailureText(error: unknown): string {
  const message = errorText(error, '积分不足或库存不足');
  return message.includes('配送方式') ? '请选择配送方式（快递需填写收货地址）' : message;
}
