/*
 * Checks the operations rules from typed text to shown words: rights, figures, daily reports,
 * monthly targets and changes of a customer's channel. The report and target tests chain the real
 * steps, so a parsed report is edited as a form and turned back into a payload, and a target
 * payload is parsed as if the server had sent it. Tables of faults start from one valid input and
 * override a part of it, so each row shows the effect of that part.
 */
import type { WorkAccess } from '@/lib/workSession/types';

import { channelCascadeMessage, customerChannelPlan } from './channelChange';
import { canOperations, operationsNumber } from './fields';
import {
  emptyPlatformForm,
  newReportForm,
  operationsReportPayload,
  removePlatform,
  reportToForm,
  type OperationsReportForm,
} from './reportForm';
import { platformLine, targetProgressLines } from './rules';
import { operationsPayload } from './targetForm';
import { parseOperationsReport, parseOperationsTarget } from './types';

/**
 * Starts without full access and without codes, so a test has just the rights that it names. The
 * cast allows the other fields to be absent.
 */
const access = (fields: Partial<WorkAccess>) => ({ full: false, apiCodes: [], ...fields }) as WorkAccess;

test('a grant of the whole domain does not open operations', () => {
  const holding = (code: string) => canOperations(access({ apiCodes: [code] }), 'view');
  expect(['workbench:access', 'workbench:operations:view'].map(holding)).toEqual([false, true]);
});

// The outcome is a number, null for an empty figure, or a pattern for the error message. Money
// comes out in cents: 20000000 yuan is exactly the limit of 2,000,000,000 cents, and one cent more
// is refused. Leading zeros are accepted, so 007 is 700 cents.
test.each<[string, boolean, number | null | RegExp]>([
  [' ', true, null],
  ['0', false, 0],
  [' 12.5 ', true, 1250],
  ['007', true, 700],
  ['20000000', true, 2_000_000_000],
  ['20000000.01', true, /超出/],
  ['1000001', false, /超出/],
  ['1.', true, /两位小数/],
  ['1.5', false, /整数/],
])('the figure %j (money: %s)', (typed, money, outcome) => {
  // Wrapped in a function, because toThrow has to make the call itself to catch the error.
  const read = () => operationsNumber(typed, money);
  if (outcome instanceof RegExp) expect(read).toThrow(outcome);
  else expect(read()).toBe(outcome);
});

describe('a daily report', () => {
  // Channel 3 and an account are enough for a valid block, since figures may stay empty.
  const block = (account: string, fields = {}) => ({ ...emptyPlatformForm('3'), account, ...fields });
  const form = { ...newReportForm('2024-05-03'), note: '发了两条视频', platforms: [block('主号')] };

  // The second block of the second row lacks both channel and account, and the channel is reported
  // because it is checked first. 主号 with a trailing space is trimmed and so counts as the same
  // account. The empty line between the links is skipped; the ftp address is what fails.
  test.each<[Partial<OperationsReportForm>, string]>([
    [{ date: '2024-02-30' }, '请输入有效日期 YYYY-MM-DD'],
    [{ platforms: [block('主号'), emptyPlatformForm()] }, '第 2 个平台：请选择渠道'],
    [
      { platforms: [block('主号', { spend: '1.234' })] },
      '第 1 个平台的实际花费：金额须为非负数，最多两位小数',
    ],
    [{ platforms: [block('主号'), block('主号 ')] }, '同一渠道的同一个账号只能填一行'],
    [{ evidence: 'https://a.example\n\nftp://b.example' }, '内容链接须为 http/https 地址，最多 20 条'],
  ])('is refused for %j', (fields, fault) => {
    expect(() => operationsReportPayload({ ...form, ...fields })).toThrow(fault);
  });

  test('goes back as it came, with the revisions of what is kept and of what is removed', () => {
    const kept = { id: 1, revision: 2, channelId: 3, account: '主号', spend: 1205, deals: 0 };
    // Spreading the form supplies the date, note and group key, while the evidence must be a list
    // in a reply. No budget is given, so it has to come back as null and not as 0.
    const report = parseOperationsReport({ ...form, evidence: [], platforms: [kept, { ...kept, id: 9 }] });
    // The inner call takes out block 9, which moves to `removed` with its revision. The outer call
    // changes nothing, because block 1 is then the last one.
    const edited = removePlatform(removePlatform(reportToForm(report), 1), 0);
    expect(operationsReportPayload(edited)).toMatchObject({
      groupKey: expect.stringMatching(/^r20240503-[0-9a-z]{12}$/),
      stadiumId: null,
      platforms: [{ ...kept, budget: null }],
      removed: [{ id: 9, revision: 2 }],
    });
    // A figure of 0 is shown and a null one is left out, so 成单 0 appears but the budget does not.
    expect(report.platforms.map(platformLine)[0]).toBe('实际花费 ¥12.05 · 成单 0');
  });
});

test('a target is for a whole month, and shows how much of it is reached', () => {
  const place = {
    date: '2024-05-01',
    stadiumId: '1',
    channelId: '3',
    account: '主号',
    note: '',
    definition: '首单',
  };
  const form = {
    ...place,
    incomingTarget: '3',
    invitationTarget: '',
    newCustomerTarget: '0',
    newCustomerUnit: 'yuan',
  };
  expect(() => operationsPayload('target', { ...form, date: '2024-05-15' })).toThrow('YYYY-MM-01');
  // The payload has no progress, so it is added here as the server would send it. Invitations are
  // left out to test a missing actual.
  const saved = { ...operationsPayload('target', form), progress: { incoming: 2, newCustomer: 5 } };
  const { data, progress } = parseOperationsTarget(saved);
  // 2 of 3 is 66.7 percent. A target that is unset or 0 has no rate, even when something was
  // achieved.
  expect(targetProgressLines(data, progress).map(({ text, rate }) => [text, rate])).toEqual([
    ['2 / 3', 66.7],
    ['— / 未设', null],
    ['5 / 0 元', null],
  ]);
});

// Each row changes parts of a valid request by a store manager to move a customer from locked
// channel 5 to 3. Staying on 5 needs nothing, and a current channel missing from the list is
// expected to be a plain patch. The sales portal, a reason of three characters once trimmed, and
// an operations role without the lead flag are expected to be blocked.
test.each<[Partial<Parameters<typeof customerChannelPlan>[0]>, string]>([
  [{}, 'correct'],
  [{ next: 5 }, 'none'],
  [{ current: 99 }, 'patch'],
  [{ portal: 'sales' }, 'blocked'],
  [{ reason: ' 记错了 ' }, 'blocked'],
  [{ access: access({ baseRole: 'operations' }) }, 'blocked'],
  [{ access: access({ baseRole: 'operations', isLead: true }) }, 'correct'],
])('leaving a locked channel with %j', (fields, kind) => {
  const channels = [{ id: 5, name: '短视频', locked: true }];
  const manager = { access: access({ baseRole: 'manager' }), portal: 'store' } as const;
  const change = { ...manager, current: 5, next: 3, channels, reason: '朋友介绍', ...fields };
  expect(customerChannelPlan(change).kind).toBe(kind);
});

test('the cards that stayed are told by their months', () => {
  // Two of the three cards share a month, so the message must count three cards but name two
  // months, earliest first.
  const lockedCards = ['2024-05', '2024-03', '2024-05'].map((period) => ({ name: '课时卡', period }));
  expect(channelCascadeMessage({ cards: 1, trials: 0, lockedCards })).toBe(
    '已同步 1 张会员卡、0 条体验记录；3 张卡所在月份（2024-03、2024-05）工资已确认，没有改',
  );
});
