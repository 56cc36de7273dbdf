import { findOffer, offerFacts, offerPriceText } from './offers';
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

test.each([
  [[180, 180], '2 档可选 · 有效 180 天'],
  [[180, 540, 365], '3 档可选 · 有效 180-540 天'],
  [[0, 180], '2 档可选'],
  [[], '0 档可选'],
])('sizes that hold for %j days', (days, text) => {
  expect(offerFacts({ ...offer, items: days.map((validDays) => ({ ...item, validDays })) }).join(' · ')).toBe(
    text,
  );
});

test('a renewal finds its offer by the type or by one of its items', () => {
  expect([11, 1101, 12].map((id) => findOffer([offer], id))).toEqual([offer, offer, undefined]);
});
