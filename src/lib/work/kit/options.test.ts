import { filterOptions, idsParam, pickedOptionsText, showOptionSearch } from './options';

test.each([
  [8, { title: '选择标签' }, false],
  [9, { title: '选择标签' }, true],
  [2, { title: '选择销售顾问' }, true],
  [2, { title: '销售渠道' }, false],
  [2, { title: '销售额按销售' }, true],
  [2, { title: '选择门店', kind: 'other' as const }, false],
  [0, { always: true }, true],
])('%i choices with %j offer a search: %s', (length, settings, shown) => {
  expect(showOptionSearch(Array.from({ length }), settings)).toBe(shown);
});

test('a search ignores blanks and case, and reads every text of a choice by itself', () => {
  const options = [{ name: 'VIP 卡' }, { label: '年卡', sub: 'vip卡' }, { name: 'VIP', hint: '卡' }, {}];
  expect(filterOptions(options, ' vi P卡')).toEqual(options.slice(0, 2));
  expect(filterOptions(options, '  ')).toEqual(options);
});

test('only distinct whole ids above zero are sent', () => {
  expect(idsParam([3, 3, 0, -2, 1.5, '7', 2])).toBe('3,2');
  expect(idsParam([0])).toBeUndefined();
});

test.each([
  [[], '全部教练'],
  [[2, 9, 1], '周婷、马骁'],
  [[8, 9], '已选 2 项'],
])('the picks %j read %s', (ids, text) => {
  const coaches = [
    { id: 1, name: '马骁' },
    { id: 2, name: '周婷' },
  ];
  expect(pickedOptionsText(coaches, ids, '全部教练')).toBe(text);
});
