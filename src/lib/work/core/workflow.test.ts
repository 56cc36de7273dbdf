import { notificationRoute, type NotifiedItem } from './notificationRoute';
import { chinaDateTime, localInput, moneyInput, requestId } from './workflow';

it('reads typed amounts, and says why it cannot', () => {
  expect([' 12.50 ', '0.29', '0', '21474836.47'].map((text) => moneyInput(text))).toEqual([
    1250, 29, 0, 2147483647,
  ]);
  for (const text of ['12.', '.5', '1,000', '-1', '']) {
    expect(() => moneyInput(text)).toThrow('金额最多保留两位小数');
  }
  for (const text of ['0', '21474836.48']) expect(() => moneyInput(text, true)).toThrow('请输入有效金额');
});

it('carries China time to the wire and back, and refuses moments that do not exist', () => {
  expect(chinaDateTime('2024-01-01 00:00')).toBe('2023-12-31T16:00:00.000Z');
  expect(localInput('2023-12-31T16:00:59.999Z')).toBe('2024-01-01 00:00');
  for (const text of ['2023-02-29 10:00', '2024-13-01 09:00', '2024-05-01 24:00', '2024-05-01 10:60']) {
    expect(() => chinaDateTime(text)).toThrow('日期时间无效');
  }
  expect(() => chinaDateTime('2024-05-01 10:30 ')).toThrow('请选择完整日期和时间');
});

it('makes request keys in the layout of a random UUID', () => {
  expect(requestId()).toMatch(/^[\da-f]{8}-[\da-f]{4}-4[\da-f]{3}-[89ab][\da-f]{3}-[\da-f]{12}$/);
});

it.each<[NotifiedItem, string | null]>([
  [{ resourceType: 'salary_cost_handoff', path: '/salary-records' }, '/work/finance/cost-handoffs'],
  [{ resourceType: 'finance_document', resourceId: 0 }, '/work/finance/documents'],
  [{ resourceId: 9, path: '/approvals?tab=financial' }, '/work/finance/documents?id=9'],
  [{ resourceId: 7, path: '/esign?tab=mine&contractId=42' }, '/work/my-contracts/42'],
  [{ resourceType: 'esign_contract', resourceId: 7 }, '/work/my-contracts/7'],
  [{ path: '/hiring-requests?id=7' }, '/work/hr/hiring?id=7'],
  [{ path: '/hr-items?id=7' }, '/work/hr/items'],
  [{ path: '/approvals?tab=mine&hr=case:12' }, '/work/approvals?hr=case:12'],
  [{ path: '/approvals?tab=mine&hr=case:12x' }, '/work/approvals?tab=mine'],
  [{ path: '/salary-records?tab=handoff' }, '/work/hr/payroll'],
  [{ path: '/salary-records?tab=handoff&period=2024-04' }, '/work/hr/payroll?period=2024-04'],
  [
    { resourceType: 'salary_cost_handoff', path: '/salary-records?period=2024-04' },
    '/work/finance/cost-handoffs?period=2024-04',
  ],
  [{ path: '/finance?tab=p&kind=refund' }, '/work/approvals/refunds'],
  [{ path: '/finance?tab=f' }, '/work/hq/finance'],
  [{ resourceId: 5, path: '/crm-ops?tab=c' }, '/work/store/complaint-detail?id=5'],
  [{ path: '/members' }, null],
])('leads from the notification %j to %s', (notification, route) => {
  expect(notificationRoute(notification)).toBe(route);
});
