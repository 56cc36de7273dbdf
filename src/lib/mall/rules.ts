import { sumOf } from '@/lib/format/number';
import { isPhone } from '@/lib/session/passwordRules';
import type { TrainingStore } from '@/lib/training/types';

import type { AddressDraft, Delivery, DeliveryAddress, MallGoods, Price, PricedLine } from './types';

export const DELIVERY_TYPE = { express: 1, pickup: 2, none: 3 } as const;

export const PHYSICAL_GOODS = 1;
const POINTS_AND_CASH = 2;

export const isPhysical = ({ goodsType }: { goodsType: number }) => goodsType === PHYSICAL_GOODS;

export const defaultDeliveryType = (goodsType: number) =>
  isPhysical({ goodsType }) ? DELIVERY_TYPE.pickup : DELIVERY_TYPE.none;

export const lowestPrice = ({ minIntegral, minPrice, isIntegral }: MallGoods): Price => ({
  integral: minIntegral,
  price: isIntegral === POINTS_AND_CASH ? minPrice : 0,
});

export const totalPrice = (lines: readonly PricedLine[]): Price => ({
  integral: sumOf(lines, ({ integral, count }) => integral * count),
  price: sumOf(lines, ({ price, count }) => price * count),
});

export const expressTo = ({ addressId, name, phone, address }: DeliveryAddress): Delivery => ({
  deliveryType: DELIVERY_TYPE.express,
  addressId,
  consignee: name,
  mobile: phone,
  address,
});

export function pickupAt(pickupStoreId: number, stores: readonly TrainingStore[]): Delivery {
  const name = stores.find(({ stadiumId }) => stadiumId === pickupStoreId)?.stadiumName;
  return {
    deliveryType: DELIVERY_TYPE.pickup,
    pickupStoreId,
    consignee: '到店自提',
    address: name ? `门店自提·${name}` : '门店自提',
  };
}

export function validateAddress({ name, phone, address }: AddressDraft): string | null {
  if (!name.trim()) return '请填写收货人姓名';
  if (!isPhone(phone.trim())) return '请填写正确的手机号';
  return address.trim() ? null : '请填写收货地址';
}
