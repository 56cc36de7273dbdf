import { findOffer, offerPriceText } from './offers';
import type { CardTypeOffer } from './types';

const item = { itemId: 1101, name: '', price: 0, originalPrice: 0, validDays: 0 };
const offer: CardTypeOffer = {
  id: 11,
  name: '',
  kind: '场地卡',
  image: '',
  minPrice: 0,
  maxPrice: 0,
  items: [item],
};

test.each([
  [0, 5000, '查看'],
  [5000, 5000, '¥50.00'],
  [5000, 9900, '¥50.00-99.00'],
])('an offer from %d to %d cents reads %s', (minPrice, maxPrice, text) => {
  expect(offerPriceText({ ...offer, minPrice, maxPrice })).toBe(text);
});

test('a renewal finds its offer by the type or by one of its items', () => {
  expect([11, 1101, 12].map((id) => findOffer([offer], id))).toEqual([offer, offer, undefined]);
});
