import { fakeServer, gatewayError, platformReply } from '@/testing/fakeServer';

import { getCardUsageRecords } from './api';
import { parseExtension } from './extensions';
import { CARD_CATEGORY, formatWorth } from './labels';
import { mapCard, parseCardDetail, parseCardGroup, parseOffer } from './parse';
import { listAllPrivileges } from './privilegeApi';
import { cardFacts, cardsByTab, cardSections } from './rules';

const MAY_6 = Date.parse('2024-05-06T00:30:00+08:00') / 1000;

it.each([
  [12345, 2, 1, '¥123.45'],
  [29.6, 3, 1, '30天'],
  [10.25, 1, 1, '10.3课时'],
  [10, 0, 2, '10次'],
])('writes a worth of %d, item type %d, category %d as %s', (value, itemType, category, expected) => {
  expect(formatWorth(value, itemType, category)).toBe(expected);
});

it.each([
  [
    { item_type: 2, category_type: 1 },
    { group: '储值卡', kind: '培训卡', totalText: '' },
  ],
  [
    { item_type: 1, card_status: 7 },
    { group: '会员卡', kind: '', statusText: '会员卡' },
  ],
  [
    { card_id: '', id: 5, card_status: 0, status: 2 },
    { cardId: 5, status: 0 },
  ],
  [{ expired_time: '0', end_time: '2030-01-01', expire_at: MAY_6 }, { expireText: '2024-05-06' }],
])('reads the card %j', (raw, expected) => {
  expect(mapCard(raw)).toMatchObject(expected);
});

it.each([
  [{ category_type: 1, card_status: 2, open_time: '---' }, { needOpen: true }],
  [{ category_type: 1, card_status: 1 }, { needOpen: false }],
  [{ category_type: 2, card_status: 2 }, { needOpen: false }],
  [
    { stadium_limit: [4, 9], payment: { esign_id: 7 } },
    { stadiumLimitText: '限 2 家门店', esignId: 7 },
  ],
  [
    { stadium_limit: '3', expire_at: MAY_6 },
    { stadiumLimitText: '', expireText: '' },
  ],
])('reads the detail %j', (raw, expected) => {
  expect(parseCardDetail(raw, 1)).toMatchObject(expected);
});

it('names the stores that take a card', () => {
  const card = parseCardDetail({ stadium_limit: [4] }, 1);
  const stores = [
    { stadiumId: 3, stadiumName: '城东店' },
    { stadiumId: 4, stadiumName: '城西店' },
  ];
  expect(cardFacts(card, stores)).toContainEqual({ label: '门店限制', value: '限 1 家门店\n城西店' });
});

it('offers what is on sale, at the price that is charged', () => {
  const item = (item_sales_price: number, item_ex_price: number) => ({ item_sales_price, item_ex_price });
  const withdrawn = { ...item(1, 1), item_status: 2 };
  expect(
    parseOffer({ items: [item(0, 9900), item(8000, 10000), item(10000, 8000), item(0, 0), withdrawn] }),
  ).toMatchObject({
    minPrice: 8000,
    maxPrice: 10000,
    items: [
      { price: 9900, originalPrice: 0 },
      { price: 8000, originalPrice: 10000 },
      { price: 10000, originalPrice: 0 },
      { price: 0 },
    ],
  });
  expect(parseOffer({ items: [withdrawn] })).toBeNull();
  expect(parseOffer({ status: 2, items: [item(1, 1)] })).toBeNull();
});

it('parts the cards into tabs and sections, those in use first', () => {
  const statusAndCategory = [
    [4, 2],
    [2, 2],
    [6, 1],
    [3, 1],
    [5, 2],
    [-1, 1],
    [-2, 1],
  ];
  const cards = statusAndCategory.map(([status, category], id) => ({ id, status, category }));
  const { active, used } = cardsByTab([parseCardGroup({ cards })]);
  const ids = (listed: typeof active) => listed.map((card) => card.cardId);
  expect(cardSections(active).map((section) => [section.group, ids(section.cards)])).toEqual([
    ['培训卡', [2]],
    ['场地卡', [1, 0]],
  ]);
  expect(ids(used)).toEqual([3, 4]);
});

it.each([
  [1, [['晚间小班', '2024-06-01', '-1.5 课时']]],
  [2, [['1号场', '2024-05-06', '-¥30.00']]],
  [
    4,
    [
      ['2号场', '2024-06-02', '-¥5.00'],
      ['场地消费', '2024-05-06', ''],
    ],
  ],
])('lists the uses of a card of category %d from its own source', async (category, expected) => {
  const orders =
    (...order: object[]) =>
    () =>
      platformReply({ order });
  fakeServer({
    '/v1/platform/schedule_order/list': orders({
      schedule_info: { schedule_name: '晚间小班', schedule_date: '2024-06-01 19:00' },
      consumption_count: 1.5,
    }),
    '/v1/platform/space_order/list': orders(
      { content: ' 1号场 ', c_time: MAY_6 * 1000, amount: 3000 },
      { order_status: 3 },
    ),
    '/v1/platform/other/common_card_order/list': orders(
      { order_id: 1, order_type: 2, amount: 500 },
      { order_id: 2, order_type: 2, c_time: MAY_6 },
    ),
    '/v1/platform/space_order/1': () => platformReply({ content: '2号场', resource_date: '2024-06-02' }),
    '/v1/platform/space_order/2': () => gatewayError(),
  });
  const uses = await getCardUsageRecords({ cardId: 1, stadiumId: 1, category });
  expect(uses.map((use) => [use.title, use.timeText, use.amountText])).toEqual(expected);
});

it('does not take uses that cannot be read for an unused card', async () => {
  fakeServer({ '/v1/platform/space_order/list': () => gatewayError() });
  const query = { cardId: 1, stadiumId: 1, category: CARD_CATEGORY.court };
  await expect(getCardUsageRecords(query)).rejects.toThrow('请求失败 (502)');
});

it('shows no date of an extension for a zero time, however it is written', () => {
  const dateOf = (expired_time: unknown) => parseExtension({ expired_time }, 1, '').newExpired;
  expect([MAY_6, '2025-01-02', 0, '0', '1970-01-01 08:00:00', undefined].map(dateOf)).toEqual([
    '2024-05-06',
    '2025-01-02',
    '',
    '',
    '',
    '',
  ]);
});

it('lists the privileges that give something, once a store, whichever other store fails', async () => {
  const config = {
    shop: { discount: 80, rules: [{ discount: 100 }] },
    edu: { discount: 80, rules: [{ discount: 90 }] },
    play: { rules: [{ price_mode: 1, fixed_price: 0 }] },
    space: {
      advance_hours: '24',
      rules: [{ price_mode: 1, fixed_price: 5000 }, { discount: 85 }, { discount: 85 }],
    },
  };
  const list = [config, JSON.stringify(config), '{', {}].map((privilege_config) => ({
    item: { privilege_config },
  }));
  fakeServer({
    '/v1/platform/card/list_all': () =>
      platformReply({ groups: [1, 2, 2, 0].map((stadium_id) => ({ stadium_id })) }),
    '/v1/platform/privilege/list': ({ path }) => (path.endsWith('=1') ? gatewayError() : platformReply(list)),
  });
  const benefits = [
    { scene: '场地', lines: ['可提前 24 小时预订', '会员价 ¥50.00', '享 8.5 折'] },
    { scene: '培训', lines: ['享 9 折'] },
    { scene: '商城', lines: ['享 8 折'] },
  ];
  const privilege = { stadiumId: 2, cardName: '权益卡', benefits };
  expect(await listAllPrivileges()).toMatchObject([privilege, privilege]);
});
