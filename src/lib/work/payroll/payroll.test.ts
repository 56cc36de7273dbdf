/*
 * Pins down how raw payroll replies turn into offered steps, filters, texts and request bodies.
 * Most cases push a small raw object through the real parser, such as `parseSalaryRecord`, and
 * hand the result to a rule or formatter, so a change in parsing shows up here too. The helpers
 * below build accesses and payout parts and reduce a set of steps to a string of names. The later
 * blocks cover typed input, where a refusal is either a thrown message or a returned one, and the
 * grouping of source rows.
 */
import type { Raw } from '@/lib/read/fields';
import { parseAccess } from '@/lib/workSession/types';

import { adjustmentYuan, handoffEventLine, payrollTotals, payslipYuan, salaryPartValue } from './figures';
import { openingFilter } from './filters';
import { amountsBody, chinaMinute, newPayoutDraft, payoutBody } from './forms';
import {
  newParamDraft,
  paramBody,
  paramBodyOver,
  paramDraftOf,
  parseSalaryParam,
  validateParam,
} from './params';
import { parseSalaryRecord } from './parse';
import {
  auditSteps,
  canHandoffSalary,
  canViewPayroll,
  handoffSteps,
  payrollFilterMatch,
  salaryFeedbackState,
} from './rules';
import { parseSourceReport, sourceValueText } from './sources';
import { currentSalaryMonth, parseStoreSalaryPage } from './storeSalary';

/**
 * `more` is spread last, so it can override the base role as well as add keys or full access.
 */
const roleOf = (baseRole: string, more: Raw = {}) => parseAccess({ baseRole, ...more });
const owner = roleOf('owner', { full: true });

/**
 * Two payout parts that differ in status only, morning first.
 */
const split = (am: string, pm: string) => [
  { part: 'am', status: am },
  { part: 'pm', status: pm },
];
/**
 * Confirmed by the employee and accepted by finance: the one state in which `payablePayoutParts`
 * does not return undefined.
 */
const accepted = { status: 6, handoffStatus: 2 };

/**
 * Names the steps on offer. An empty array is truthy in JavaScript, so arrays are judged by their
 * length. Names come in the key order of the returned object, which the expected strings therefore
 * rely on.
 */
const offered = (steps: object) =>
  Object.entries(steps)
    .filter(([, step]) => (Array.isArray(step) ? step.length : step))
    .map(([name]) => name)
    .join(' ');

// Status 3 with an objection gives "reconfirm reply edit": 3 lies between draft and settled, the
// objection needs a reply, and no advance title exists for 3. Accepted pay without parts is
// payable in one sum, but an empty list of parts leaves nothing to pay. With one part paid and one
// failed, the failed one stays payable while `return` disappears.
test.each<[Raw, string, string]>([
  [{ status: 1 }, 'audit', 'edit calculate advanceTitle'],
  [{ status: 3, feedbackStatus: 1 }, 'audit', 'reconfirm reply edit'],
  [{ status: 4 }, 'audit', 'reconfirm edit advanceTitle'],
  [{ status: 6, handoffStatus: 3 }, 'audit submit', 'reconfirm'],
  [{ status: 6, handoffStatus: 1 }, 'audit accept return', ''],
  [accepted, 'audit payouts return', ''],
  [{ ...accepted, payoutParts: [] }, 'audit return', ''],
  [{ ...accepted, payoutParts: split('paid', 'failed') }, 'audit payouts', ''],
  [{ status: 7, handoffStatus: 2, feedbackStatus: 1 }, 'audit', 'reply'],
])('%j offers the owner "%s" in the list and "%s" in the detail', (raw, inList, inDetail) => {
  // The empty filter keeps both halves of a split payout in play.
  const record = parseSalaryRecord(raw);
  expect([offered(handoffSteps(record, owner, '')), offered(auditSteps(record, owner))]).toEqual([
    inList,
    inDetail,
  ]);
});

// The keyed finance user lacks `salary_handoff.view` and so may accept without viewing. The
// manager has full access, which passes the key check, yet belongs to neither side and gets
// nothing.
test('the side goes by the base role, and a configured role needs its keys as well', () => {
  // Submitted but not yet accepted, so finance can both accept and return it.
  const record = parseSalaryRecord({ status: 6, handoffStatus: 1 });
  const keyed = roleOf('finance', {
    permissionMode: 'configured',
    permissionKeys: ['salary_handoff.accept'],
  });
  const people = [roleOf('hr'), roleOf('finance'), keyed, roleOf('manager', { full: true })];
  expect(people.map((access) => [canViewPayroll(access), offered(handoffSteps(record, access, ''))])).toEqual(
    [
      [true, 'audit'],
      [true, 'accept return'],
      [false, 'accept'],
      [false, ''],
    ],
  );
});

// Failed and pending both count as unpaid, so under the "am" filter one target is left but it is
// not the last. Once "am" is paid, "pm" is the only unpaid part and becomes the last.
test('a part is the last when no other is unpaid, whatever the filter hides', () => {
  const targets = (payoutParts: Raw[], filter: string) =>
    handoffSteps(parseSalaryRecord({ ...accepted, payoutParts }), owner, filter).payouts.map(
      ({ part, last }) => [part?.part, last],
    );
  expect(targets(split('failed', 'pending'), 'am')).toEqual([['am', false]]);
  expect(targets(split('paid', 'pending'), '')).toEqual([['pm', true]]);
});

// An objection keeps the second record out of "submit". The third matches "pm" before finance has
// accepted it, because the part filters look at status 6 and not at the handoff. The fourth is
// settled, so its pending part no longer matches.
test.each<[Raw, string[]]>([
  [{ status: 6, handoffStatus: 3 }, ['6', 'submit']],
  [{ status: 6, feedbackStatus: 1, feedbackLate: true }, ['6', 'feedback', 'late']],
  [{ status: 6, handoffStatus: 1, payoutParts: split('paid', 'failed') }, ['6', 'handoff', 'pm']],
  [{ status: 7, payoutParts: split('pending', 'paid') }, ['7']],
])('%j passes the filters %j', (raw, passed) => {
  // The empty filter is left out because it matches every record. Matches are expected in this
  // order.
  const filters = ['6', '7', 'submit', 'feedback', 'late', 'handoff', 'am', 'pm'];
  expect(filters.filter((key) => payrollFilterMatch(parseSalaryRecord(raw), key, canHandoffSalary))).toEqual(
    passed,
  );
});

// Without `feedbackOpen` the status decides: 4 is open, an objection that still waits closes it.
// An explicit value wins both ways, closing status 3 and opening the settled 7. The late channel
// counts only while feedback is open.
test.each<[Raw, boolean, boolean]>([
  [{ status: 4 }, true, false],
  [{ status: 3, feedbackStatus: 1 }, false, false],
  [{ status: 3, feedbackOpen: false, feedbackLateChannel: true }, false, false],
  [{ status: 7, feedbackOpen: true, feedbackLateChannel: true }, true, true],
])('%j is open to feedback: %s, late: %s', (raw, open, late) => {
  expect(salaryFeedbackState(parseSalaryRecord(raw))).toEqual({ open, late });
});

test('the lists open unfiltered, unless the address names a filter, and on the month in China', () => {
  expect([openingFilter('x'), openingFilter('pm')]).toEqual(['', 'pm']);
  // 16:30 UTC is 00:30 on 1 February in China, so the month is already the next one.
  expect(currentSalaryMonth(Date.parse('2024-01-31T16:30:00Z'))).toBe('2024-02');
});

test('amounts read as each screen writes them', () => {
  const record = parseSalaryRecord({
    gross: 500,
    net: 520,
    adjustments: [{ amount: 0 }, { amount: -1250 }],
    handoffHistory: [
      { at: '2024-05-31T10:00:00', action: 'payout_failed', part: 'am', amount: 300, reason: '卡号有误' },
    ],
  });
  // Net exceeds gross by 20 cents here, and the result is 0 rather than -20.
  expect(payrollTotals(record).withheld).toBe(0);
  // A missing amount reads as a dash, whereas an adjustment of 0 is a real amount and gets its
  // plus sign.
  expect([payslipYuan(record.housingFund), ...record.adjustments.map(adjustmentYuan)]).toEqual([
    '—',
    '+¥0.00',
    '¥-12.50',
  ]);
  expect(record.handoffHistory.map(handoffEventLine)).toEqual([
    '2024年5月31日 10:00 · 发放失败（上午那笔 ¥3.00） 卡号有误',
  ]);
  // The same 1250 is cents without a unit, hours with one, and a plain grouped number for a unit
  // that has no format of its own.
  expect(['', 'hours', 'other'].map((unit) => salaryPartValue(1250, unit))).toEqual([
    '¥12.50',
    '1,250 小时',
    '1,250',
  ]);
  // Unlike `salaryPartValue`, a missing unit does not mean money here: the number is printed
  // ungrouped.
  expect([undefined, 'count'].map((unit) => sourceValueText(1250, unit))).toEqual(['1250', '1,250']);
  // No employee name, template or employer is given, so the fallbacks appear, and
  // `socialInsurance` stands in for the absent `socialPersonal`.
  expect(parseStoreSalaryPage({ list: [{ userId: 7, socialInsurance: 300 }] }).list).toMatchObject([
    { name: '员工 7', terms: '未关联薪资模板', socialPersonal: 300 },
  ]);
});

describe('what is typed', () => {
  test.each([
    ...['12.345', '-5', '1e3', '.5', '', ' 5'].map((text) => [text, '金额应为非负数，最多两位小数']),
    ['21474836.48', '金额超出范围'],
  ])('the amount "%s" is refused', (bonus, words) => {
    // 21474836.48 is one cent above the largest amount that the next test accepts.
    expect(() => amountsBody({ bonus }, '补发')).toThrow(words);
  });

  test('only edited amounts are sent, in cents', () => {
    // In floating point 0.29 * 100 is 28.999999999999996, so cutting off the decimals would send
    // 28. The remark goes out untrimmed.
    expect(amountsBody({ bonus: '0.29', reward: '21474836.47' }, ' 补发')).toEqual({
      remark: ' 补发',
      bonus: 29,
      reward: 2_147_483_647,
    });
  });

  test("a minute is China's, and must exist", () => {
    // China is eight hours ahead of UTC, so 18:00 there is sent as 10:00Z.
    expect(chinaMinute('2024-05-31 18:00')).toBe('2024-05-31T10:00:00.000Z');
    // A plain `Date` could roll 30 February over into March; this input has to be refused instead.
    expect(() => chinaMinute('2024-02-30 10:00')).toThrow('请输入有效日期');
    expect(() => chinaMinute('2024-2-3 10:00')).toThrow('时间格式为 YYYY-MM-DD HH:mm');
  });

  test('a failed payout sends nothing of the transfer', () => {
    // The bank reference is filled in although the outcome is a failure, as when the outcome is
    // switched after typing.
    const draft = { ...newPayoutDraft(), outcome: 'failed', bankReference: '123', reason: '卡号有误' };
    expect(payoutBody({ row: parseSalaryRecord({ id: 7 }) }, draft)).toEqual({
      id: 7,
      outcome: 'failed',
      reason: '卡号有误',
    });
  });

  test('a template value keeps its key, and its formula until the source changes', () => {
    const formula = { when: 'stored' };
    const draft = {
      ...paramDraftOf(parseSalaryParam({ key: 'sales', formula, value: '7' })),
      name: ' 销售额 ',
    };
    // While the formula stands, the value goes out as "0" and not as the stored "7". The name is
    // trimmed.
    expect(paramBody(draft, [])).toMatchObject({ key: 'sales', name: '销售额', value: '0', formula });
    // Choosing a constant brings the stored "7" back and clears the formula, so the two are not
    // sent as rivals.
    expect(paramBody({ ...draft, source: 'constant' }, [])).toMatchObject({ value: '7', formula: null });
    expect(validateParam({ ...draft, source: 'system' }, [])).toBe('请填写名称并选择系统指标');
  });

  test('edits of a template value go over what a colleague saved, a number together with its formula', () => {
    const formula = { when: 'stored' };
    // `opened` is what the editor started from; `now` is what the colleague has saved since.
    const opened = parseSalaryParam({ key: 'sales', name: '提成', value: '4' });
    const now = parseSalaryParam({ key: 'sales', name: '售卡提成', formula });
    const sent = (edits: object) =>
      paramBodyOver(now, opened, paramBody({ ...paramDraftOf(opened), ...edits }, []));
    // Only the cost flag was edited, so the colleague's name and formula both survive.
    expect(sent({ isCost: true })).toMatchObject({ name: '售卡提成', value: '0', formula, isCost: true });
    // An edited number takes the formula with it. Merged field by field, "9" would end up beside
    // the colleague's formula.
    expect(sent({ constant: '9' })).toMatchObject({ name: '售卡提成', value: '9', formula: null });
  });

  // Unlike the amounts above, a constant may be negative. Ten digits before the point pass, eleven
  // do not.
  test.each([
    ['-0.5', true],
    ['1234567890.12', true],
    ['12345678901', false],
    ['1.234', false],
    ['', false],
  ])('the constant "%s" is taken: %s', (constant, taken) => {
    // `validateParam` returns the words of a refusal, so a falsy result means accepted.
    expect(!validateParam({ ...newParamDraft(), name: '底薪', source: 'constant', constant }, [])).toBe(
      taken,
    );
  });
});

test('sources read as dated rows or as records, under their group', () => {
  // "times" has no value in either row and "secret" is not among the shown columns, so neither
  // reaches the particulars.
  const columns = ['attendees', 'times', 'secret'].map((key) => ({ key, label: key, unit: 'count' }));
  // The first row has a `date` key, though null, and reads as a dated row; the second has none and
  // reads as a record.
  const rows = [
    { date: null, time: '18:00', course: '入门班', attendees: 0, secret: 1, value: 100 },
    { customer: '林晓雨', orderNo: 'A1', value: 200 },
  ];
  const { unit, groups } = parseSourceReport({
    groups: [
      { metricName: '业绩', ownerName: '马骁', unit: 'amount', total: 300, columns, rows },
      { metricName: '业绩', ownerName: '业绩', stadiums: [] },
    ],
  });
  expect(unit).toBe('amount');
  // Zero attendees are still shown, and an order without an amount gets a dash. A missing store
  // list reads as all stores, an empty one as no text.
  expect(groups).toEqual([
    {
      title: '马骁 · 业绩',
      summary: '全部门店 · 共 2 条 · 合计 ¥3.00',
      rows: [
        { when: '18:00', what: '入门班', particulars: 'attendees 0', value: '¥1.00' },
        { when: '—', what: '林晓雨', particulars: '订单 A1 —', value: '¥2.00' },
      ],
    },
    { title: '业绩', summary: '共 0 条 · 合计 —', rows: [] },
  ]);
});
