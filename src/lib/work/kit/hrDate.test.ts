import { dateFieldOf, hrDateDraft, hrDateValue } from './hrDate';

test.each([
  ['付款时间 YYYY-MM-DD HH:mm', { label: '付款时间', time: true }],
  ['审批截止日期 YYYY-MM-DD（18:00）', { label: '审批截止日期（18:00）', time: false }],
  ['工资月份 YYYY-MM', null],
])('the label %s', (label, field) => {
  expect(dateFieldOf(label)).toEqual(field);
});

test.each([
  ['', {}, '2024-06-01 09:00'],
  ['2026-02-30', {}, '2024-06-01 09:00'],
  ['2024-05-03 18:45', {}, '2024-05-03 18:45'],
  ['2024-05-03', { hour: '7', minute: '5' }, '2024-05-03 07:05'],
  ['2024-05-03', { hour: '24' }, null],
  ['2024-05-03', { hour: '' }, null],
  ['2024-05-03', { minute: '60' }, null],
])('"%s" with %j typed confirms as %s', (value, typed, confirmed) => {
  expect(hrDateValue({ ...hrDateDraft(value, '2024-06-01'), ...typed }, true)).toBe(confirmed);
});
