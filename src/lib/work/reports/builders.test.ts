import {
  advisorTable,
  cardSalesTable,
  coachTable,
  generalTable,
  keyedTable,
  orderTypeTable,
} from './builders';
import { REPORT_METRICS } from './metrics';
import type { ReportTable } from './table';

const names = { staff: new Map([[7, '郑凯']]), stadium: new Map([[1, '朝阳店']]) };

const column = ({ rows }: ReportTable, key: string) => rows.map(({ name, values }) => [name, values[key]]);

test('card sales name their rows, and are totalled from them', () => {
  const rows = [
    { dim: 7, totalAmount: '150' },
    { dim: 8, totalAmount: 50 },
    { dim: 0 },
    { dim: 1, name: '店长' },
  ];
  const reply = { rows, totals: { totalAmount: 1 } };
  const namesBy = (dim: string) => cardSalesTable(reply, dim, names).rows.map(({ name }) => name);
  expect(namesBy('coach')).toEqual(['郑凯', '#8', '自助 / 未分配', '店长']);
  expect(namesBy('stadium')).toEqual(['#7', '#8', '未分配门店', '店长']);
  expect(cardSalesTable(reply, 'day', names).totals).toMatchObject({ totalAmount: 200, newCount: 0 });
});

test.each([
  [[80, 75], 77.5],
  [[33.333, 33.334], 33.33],
  [[58.01], 58.01],
  [[1.15], 1.15],
  [[], 0],
])("the coaches' rates %j come to %s, leaving out who taught nothing", (rates, mean) => {
  const byCoach = [...rates.map((attendanceRate) => ({ sessions: 1, attendanceRate })), { sessions: 0 }];
  expect(coachTable({ byCoach }, 'coach').totals.attendanceRate).toBe(mean);
});

test("the coaches' prices come from the sums, unless the older form brings its own totals", () => {
  const byCourse = [
    { name: '入门班', revenue: 700, attendees: 1, sessions: 1, perCustomerPrice: 700 },
    { revenue: 300, attendees: 2, sessions: 1, perCustomerPrice: 150 },
  ];
  const legacy = {
    byStadium: [{ name: '旧店', revenue: 5 }],
    totals: { byStadium: { revenue: 9 }, byCourse: {} },
  };
  const reply = { byCourse, byStadium: [{ name: '新店' }], legacy };

  expect(coachTable(reply, 'course')).toMatchObject({
    rows: [{ name: '入门班' }, { name: '未分配', key: '1' }],
    totals: { revenue: 1000, perCustomerPrice: 333, perSessionPrice: 500 },
  });
  expect(coachTable(reply, 'stadium')).toMatchObject({ rows: [{ name: '旧店' }], totals: { revenue: 9 } });
  expect(coachTable(null, 'coach')).toMatchObject({ rows: [], totals: { perCustomerPrice: 0 } });
});

test('ways of payment that read alike are one line, and units are the first that are sent', () => {
  const byPayment = [
    { paymentTypeId: 1, provider: 'wechat', units: 0, lessons: 9 },
    { units: null, lessons: 2, count: 9 },
    { paymentTypeId: 2, paymentTypeName: '微信支付', count: 3 },
  ];
  const table = orderTypeTable({ byPayment, total: { amount: 40 } }, 'payment', names.stadium);
  expect(column(table, 'units')).toEqual([
    ['微信支付', 3],
    ['未支付', 2],
  ]);
  expect(table.totals).toMatchObject({ amount: 40, units: 0 });
});

test.each([
  ['stadium', { byStadium: [{ stadiumId: 1 }, {}] }, ['朝阳店', '未分配门店']],
  ['advisor', { byAdvisor: [{ advisorId: 7 }, {}] }, ['郑凯', '自助 / 未分配']],
  ['payment', { byPayment: [{ paymentTypeName: 'wechat' }] }, ['wechat']],
  ['category', { byCategory: [{ categoryName: '穿线' }, {}] }, ['穿线', '未分类']],
  ['day', { byDate: [{ date: '2026-05-01' }] }, ['2026-05-01']],
])('other receipts by %s', (dim, reply, shown) => {
  expect(generalTable(reply, dim, names).rows.map(({ name }) => name)).toEqual(shown);
});

test("grouped replies keep the server's totals, and other stores' advisors only with a figure", () => {
  const rows = [{ id: 7, name: '郑凯' }, { id: 8 }, { id: 9, newAmount: 30, renewAmount: 4 }];
  const reply = { rows, totals: { newAmount: 0, renewAmount: null } };
  const metrics = REPORT_METRICS.advisor;

  expect(keyedTable(reply, metrics).totals).toMatchObject({ newAmount: 0, renewAmount: 4 });
  expect(advisorTable(reply, metrics).rows).toHaveLength(3);
  expect(column(advisorTable(reply, metrics, new Set(['7'])), 'newAmount')).toEqual([
    ['郑凯', 0],
    ['9', 30],
  ]);
});
