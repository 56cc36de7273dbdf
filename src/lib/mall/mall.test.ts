import { fakeServer, gatewayError, platformReply } from '@/testing/fakeServer';

import { listMallGoods, listMallOrders, redeemMallGoods } from './api';
import { deliveryText } from './labels';
import { parseMallOrder } from './parse';
import { lowestPrice, pickupAt, validateAddress } from './rules';

const SHOP = '/v1/platform/other/shop';

test('goods are read under their other names, and only those of the cash kind show cash in the grid', async () => {
  const sku = { goods_item_id: 9, item_integral: '50', stock: 0, stadium_stock: 4 };
  const listed = [
    { goods_id: 0 },
    { goods_id: 1, images: ['a.png'], stadium_stock: 0, stock: 7, min_price: 900, items: [sku] },
    { goods_id: 2, is_integral: 2, min_price: 900 },
  ];
  fakeServer({ [`${SHOP}/goods/list`]: () => platformReply(listed) });
  const goods = await listMallGoods(1);
  expect(goods[0]).toMatchObject({
    image: 'a.png',
    stock: 0,
    items: [{ itemId: 9, name: '默认', stock: 0 }],
  });
  expect(goods.map(lowestPrice)).toEqual([
    { integral: 50, price: 0 },
    { integral: 0, price: 900 },
  ]);
});

test('a redemption sends only the delivery data that it has', async () => {
  const sent = fakeServer({ [`${SHOP}/order/add`]: () => platformReply({ store_order_id: 8 }) });
  const delivery = { ...pickupAt(2, []), addressId: 0, mobile: '' };
  expect(await redeemMallGoods(2, [{ itemId: 9, count: 3, integral: 50, price: 0 }], delivery)).toEqual({
    orderId: 8,
    needPay: false,
  });
  expect(sent[0]?.body).toEqual({
    stadium_id: 2,
    good_list: [{ item_id: 9, count: 3 }],
    delivery_type: 2,
    remark: '',
    consignee: '到店自提',
    address: '门店自提',
  });
});

test('redemptions are listed though the other stores cannot be asked for', async () => {
  fakeServer({
    '/v1/platform/schedule/stadium_settings': () => gatewayError(),
    [`${SHOP}/order/list`]: () => platformReply([{ order_id: 8 }]),
  });
  expect(await listMallOrders(2)).toMatchObject([{ orderId: 8 }]);
});

test.each([
  [{ delivery_type: 2, consignee: '林', address: '某地' }, '到店自提 · 望京店'],
  [{ delivery_type: 1, consignee: '林', address: '某地' }, '快递 · 林 某地'],
  [{ delivery_type: 3 }, '望京店'],
])('the delivery line of %j', (raw, line) => {
  expect(deliveryText(parseMallOrder(raw, '望京店'))).toBe(line);
});

test.each([
  [' ', '', '', '请填写收货人姓名'],
  ['林', '23800000001', '', '请填写正确的手机号'],
  ['林', '13800000001', ' ', '请填写收货地址'],
  ['林', ' 13800000001 ', '某地', null],
])('the first fault of the address %j %j %j', (name, phone, address, fault) => {
  expect(validateAddress({ name, phone, address, isDefault: false })).toBe(fault);
});
