/*
 * Checks the rules of leads without a screen or a server: filters, follow-ups, new leads, edits,
 * selection, distribution and tag names. Raw records go through the real parsers first, so the
 * cases also cover how absent fields are read. Request bodies are mostly compared after a trip
 * through JSON, and dates are built in local time, as the code under test does.
 */
import type { Raw } from '@/lib/read/fields';

import { dayText, quickFollowDate } from './dates';
import { editBody, editFormOf } from './editForm';
import { activeFilterCount, applyFilters, filterQuery } from './filters';
import { followBody, followFormDefaults, validateFollow } from './followForm';
import { duplicateDecision, newCustomerBody, newCustomerDefaults, validateNewCustomer } from './newForm';
import {
  customerActions,
  nextFollowLine,
  toggleSelected,
  validateDistribute,
  validateTagName,
} from './rules';
import { parseCustomer, parseCustomerLookup } from './types';

/**
 * Leaves what a JSON request would hold: undefined fields disappear.
 */
const sent = (body: object): unknown => JSON.parse(JSON.stringify(body));
/**
 * Months count from 0, so this is 3 May at 10:00 local time, the hour at which follow-ups fall
 * due.
 */
const may3 = new Date(2024, 4, 3, 10).getTime();

test('everything is offered while there is no access record', () => {
  expect(Object.values(customerActions(null))).toEqual([true, true, true, true]);
});

test('filters count and are sent only as far as the place allows', () => {
  // `applyFilters` replaces status 1 with 7, the first status of renewals, which is why 7 is
  // expected below.
  const filters = applyFilters({
    leadType: 2,
    followStatus: 1,
    intention: [1, 3],
    channel: [],
    advisorId: 5,
    stadiumId: -1,
    lastFollowStart: '2024-05-01',
  });
  // The empty channel list is not sent, and the range with only a start gets that day as its end
  // too.
  const always = {
    leadType: 2,
    followStatus: 7,
    intention: '1,3',
    lastFollowStart: '2024-05-01',
    lastFollowEnd: '2024-05-01',
  };
  const query = (scope: 'all' | 'public', canPick: boolean) =>
    sent(filterQuery(filters, { scope, canPickAdvisor: canPick, canPickStadium: canPick }));

  // The four are the store, the advisor, the intentions and the last follow-up. Store -1 counts
  // because it is not 0; the empty channel list and the status do not.
  expect(activeFilterCount(filters)).toBe(4);
  expect(query('all', true)).toEqual({ ...always, scope: 'all', advisorId: 5, stadiumId: -1 });
  // Public leads are not filtered by advisor, even where one may be picked.
  expect(query('public', true)).toEqual({ ...always, scope: 'public', stadiumId: -1 });
  expect(query('all', false)).toEqual({ ...always, scope: 'all' });
});

test('a twenty-first lead is not selected', () => {
  const twenty = Array.from({ length: 20 }, (_, index) => index + 1);
  // Adding 21 would exceed the limit, so the selection stays at 20; 20 is already in it, so
  // toggling takes it out and leaves 19.
  expect([toggleSelected(twenty, 21).length, toggleSelected(twenty, 20).length]).toEqual([20, 19]);
});

test.each<[Raw, number, string | undefined]>([
  [{}, 1, undefined],
  [{ nextFollowAt: may3 }, -1, '下次跟进 2024-05-03'],
  [{ nextFollowAt: '2024-05-03 10:00:00', overdueDays: 3 }, 1, '已逾期 3 天 · 原定 2024-05-03'],
  [{ nextFollowAt: may3, todoType: 'overdue' }, -1, '已逾期 · 原定 2024-05-03'],
  [{ nextFollowAt: may3, status: 3 }, 1, '下次跟进 2024-05-03'],
])('the next follow-up of %j, %i ms after its time', (raw, late, line) => {
  expect(nextFollowLine(parseCustomer(raw), may3 + late)?.text).toBe(line);
});

test('days roll over, and what is no time has no text', () => {
  // 25 + 14 = 39, which is 8 days past the end of December.
  expect(quickFollowDate(14, new Date(2024, 11, 25))).toBe('2025-01-08');
  expect(['', '不是日期', null].map(dayText)).toEqual(['', '', '']);
});

test('a follow-up is due at ten on its day; without a day it gives the lead up', () => {
  const rated = { category: 1, intention: 2 };
  // Without a next time on the lead, the form starts with `noFollow` set.
  const form = followFormDefaults(
    parseCustomer({ ...rated, lastFollowContent: ` ${'长'.repeat(300)}` }),
    new Date(),
  );
  // The leading blank is trimmed before the cut, so the reason is 255 full characters out of 300.
  expect(followBody(form)).toEqual({ ...rated, close: true, closeReason: '长'.repeat(255) });
  expect(validateFollow({ ...form, noFollow: false })).toBe('请选择下次跟进');
  expect(followBody({ ...form, content: '再约 ', noFollow: false, nextDate: '2024-05-03' })).toEqual({
    ...rated,
    content: '再约',
    followType: 1,
    nextFollowAt: may3,
  });
});

test.each([
  [2, '2024-05-03'],
  [3, ''],
  [9, ''],
])('the planned day is proposed again only while it is to come: on May %i', (day, proposed) => {
  // The lead has a next time on each of these days, so `noFollow` stays false even when no day is
  // proposed.
  const lead = parseCustomer({ nextFollowAt: may3 });
  expect(followFormDefaults(lead, new Date(2024, 4, day))).toMatchObject({
    nextDate: proposed,
    noFollow: false,
  });
});

describe('a new lead', () => {
  const codes = { category: 1, intention: 2, channel: 3 };
  const form = {
    ...newCustomerDefaults(4),
    ...codes,
    phone: ' 13800001111 ',
    name: '钱多多',
    content: '来电',
  };

  // Each row overrides a valid form. The second and fourth leave two fields wrong, to fix which
  // one is reported first.
  test.each([
    [{}, undefined],
    [{ phone: '', name: '' }, '请输入手机号码'],
    [{ phone: '23800001111' }, '请输入正确的手机号码'],
    [{ stadiumId: undefined, channel: undefined }, '请选择所属门店'],
    [{ content: ' ' }, '请填写咨询内容'],
  ])('with %j', (fields, fault) => expect(validateNewCustomer({ ...form, ...fields })).toBe(fault));

  test('sends nothing that was left empty', () => {
    // The empty day and remark become undefined and vanish, as do the gender and inviter that were
    // never set.
    expect(sent(newCustomerBody(form))).toEqual({
      ...codes,
      phone: '13800001111',
      name: '钱多多',
      stadiumId: 4,
      leadType: 1,
      followStatus: 1,
      initialFollowContent: '来电',
    });
  });

  // The staff member is 5 throughout. Only the listed fields are compared, so the messages are not
  // checked here.
  test.each<[Raw, boolean, object]>([
    [{}, true, { kind: 'none' }],
    [{ member: { id: 1 } }, true, { kind: 'hint' }],
    [{ activeCustomer: { id: 7 } }, true, { kind: 'view', scope: 'public', customerId: 7 }],
    [{ activeCustomer: { id: 7, advisorId: 5 } }, true, { kind: 'view', scope: 'mine' }],
    [{ activeCustomer: { id: 7, advisorId: 6 } }, true, { kind: 'blocked' }],
    [{ activeCustomer: { id: 7, advisorId: 6 } }, false, { kind: 'view', scope: 'all' }],
  ])('whose number finds %j (sales: %s)', (reply, isSales, decision) => {
    expect(duplicateDecision(parseCustomerLookup(reply), { staffId: 5, isSales })).toMatchObject(decision);
  });
});

test('an edit keeps an emptied name, clears an emptied remark, and leaves a corrected channel out', () => {
  const lead = parseCustomer({ name: '钱多多', remark: '旧', followStatus: 2, channel: 5 });
  // The lead has no gender, which counts as 0, so choosing 0 is no change and is not sent.
  const form = { ...editFormOf(lead), name: ' ', remark: '', gender: 0, channel: 3 };
  // Only a plan of kind 'patch' puts the channel into the body.
  const body = editBody(form, lead, { kind: 'correct', channel: 3, reason: '朋友介绍' });
  expect(sent(body)).toEqual({ followStatus: 2, remark: '' });
});

// Exactly 200 still passes; the limit is inclusive.
test.each([
  [{ total: 200 }, undefined],
  [{ total: 1234 }, '共 1,234 条，一次最多分配 200 条，请先选门店缩小范围'],
  [{ total: 0 }, '没有可分配的客资'],
  [{ total: null }, '正在统计客资数量，请稍候'],
  [{ total: 1, fromAdvisorId: 5 }, '原跟进人和跟进人不能是同一个人'],
])('a distribution of %j', (fields, fault) => {
  expect(validateDistribute({ fromAdvisorId: null, toAdvisorId: 5, ...fields })).toBe(fault);
});

test('blanks do not count in the name of a tag', () => {
  // Inner blanks go too: ' a b ' becomes 'ab', which has the two characters needed.
  expect([' a b ', ' a ', '   '].map(validateTagName)).toEqual([
    undefined,
    '不能少于2个字符',
    '请输入标签名称',
  ]);
});
