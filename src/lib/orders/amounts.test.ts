import { orderAmountView, orderFeeRows } from './amounts';
import { parseScheduleDeduction, parseSpaceDeduction } from './parse';
import { ORDER, type SpaceDeduction } from './types';

const card = (fields: Partial<SpaceDeduction>): SpaceDeduction => ({
  originalAmount: 8000,
  cashAmount: 0,
  consumeCount: 0,
  consumeWorth: 0,
  ...fields,
});

// prettier-ignore
test.each<[string, number, SpaceDeduction | null, number | null, string, string]>([
  ['card', 5000, null, null, '¥50.00|', '*实付金额 ¥50.00'],
  ['schedule', 2000, card({}), null, '¥20.00|', '*实付金额 ¥20.00'],
  ['space', 0, null, 3000, '¥30.00|时间卡支付', '场地原价 ¥30.00|支付方式 时间卡支付'],
  ['space', 500, null, 3000, '¥5.00|', '*实付金额 ¥5.00'],
  ['space', 0, card({ consumeCount: 1 }), 3000, '¥30.00|时间卡支付', '场地原价 ¥80.00|场地卡抵扣 1 次'],
  ['space', 0, card({ consumeCount: 2 }), null, '2 次|次卡支付', '场地原价 ¥80.00|场地卡抵扣 2 次'],
  ['schedule', 0, card({ consumeCount: 1.5 }), null, '¥80.00|课时卡支付 · 扣 1.5 课时', '课程原价 ¥80.00|课时抵扣 1.5 课时'],
  ['schedule', 0, card({ consumeWorth: 8000 }), null, '¥80.00|储值卡支付', '课程原价 ¥80.00|储值卡抵扣 ¥80.00'],
  ['', 700, card({ consumeCount: 2, originalAmount: 0 }), null, '2 课时|课时卡支付', '课程原价 ¥7.00|课时抵扣 2 课时'],
  ['group_play', 0, card({ consumeWorth: 5000 }), null, '¥50.00|储值卡支付', '订单金额 ¥80.00|优惠 -¥30.00|会员卡抵扣 ¥50.00'],
  ['space', 1000, card({ consumeCount: 1, cashAmount: 1000 }), null, '¥10.00|抵扣 1 次 + 现金 ¥10.00', '场地原价 ¥80.00|场地卡抵扣 1 次|*现金实付 ¥10.00'],
])('a "%s" order of %d with %j and a time card price of %s', (type, amount, deduction, dayCardPrice, line, fees) => {
  const { mainText, noteText } = orderAmountView(amount, deduction, dayCardPrice, type);
  const rows = orderFeeRows(type, amount, deduction, dayCardPrice, ORDER.paid);
  expect(`${mainText}|${noteText}`).toBe(line);
  expect(rows.map(({ label, value, highlight }) => `${highlight ? '*' : ''}${label} ${value}`).join('|')).toBe(fees);
});

test.each([
  [{ payment_amount: 1, consumption_count: 1 }, 0],
  [{ order: { payment: { payment_amount: '1' }, consumption_worth: 900 } }, 0],
  [{ cash_amount: 1, consumption_count: 1 }, 1],
  [{ payment_amount: 1 }, 1],
])("a lesson's token cent is no cash: %j", (reply, cash) => {
  expect(parseScheduleDeduction(reply).cashAmount).toBe(cash);
});

test('only courts and store plays carry their deduction, and only a positive one', () => {
  expect(parseSpaceDeduction({ order_type: 'schedule', consumption_count: 1 })).toBeNull();
  expect(parseSpaceDeduction({ order_type: 'space', consumption_worth: -5 })).toBeNull();
});
