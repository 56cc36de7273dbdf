/*
 * Checks the pure rules around a member as tables of cases: the form's patch and faults, ages,
 * follow-up dates, list filters and the rights to operations. No server is involved; members and
 * access records are made by the real parsers from a few fields.
 */
import { parseAccess } from '@/lib/workSession/types';

import { memberFilterCount, memberFiltersInitial, memberListQuery, type MemberFilters } from './filters';
import { followDateText } from './follows';
import { memberFormInitial, memberFormPatch, type MemberForm } from './form';
import { canReviewMemberOp, visibleMemberOpGroups } from './operations';
import { ageFromBirthday } from './profile';
import { parseMember } from './types';

const member = parseMember({
  nickname: '小雨',
  status: 2,
  stadiumId: 1,
  groupId: 3,
  height: 167,
  manualAge: 30,
});
/**
 * Starts from the stored member and the same tags, so whatever ends up in the patch comes from
 * `changes`.
 */
const edited = (changes: Partial<MemberForm>) =>
  memberFormPatch({ ...memberFormInitial(member, [1, 2]), ...changes }, member, [1, 2]);

// The first case changes nothing that may be sent: the name is trimmed, the tags are sorted, an
// emptied height is skipped, -1 can't be set and the store may not be cleared.
it.each<[Partial<MemberForm>, object]>([
  [{ nickname: ' 小雨 ', tagIds: [2, 1], height: '', status: -1, stadiumId: null }, {}],
  [
    { groupId: null, status: 1, weight: '54' },
    { groupId: null, status: 1, weight: 54 },
  ],
  [{ age: '' }, { age: null }],
  [{ age: '151', birthday: '2010-06-15' }, { birthday: '2010-06-15' }],
  [{ parentPhone: '12345' }, {}],
  [
    { isStudent: 1, school: ' 实验小学' },
    { isStudent: 1, school: '实验小学' },
  ],
])('the edit %j sends %j', (changes, patch) =>
  expect(edited(changes)).toEqual({ ok: true, patch, tagIds: null }),
);

// The first case has two faults and expects the earlier one, on tab 0.
it.each<[Partial<MemberForm>, string, number]>([
  [{ nickname: ' ', age: 'x' }, '请输入会员姓名', 0],
  [{ age: '151' }, '年龄请填 0–150 的整数', 1],
  [{ weight: '1.5' }, '体重请填整数', 1],
  [{ isStudent: 1, parentPhone: '12345' }, '请输入正确的监护人手机', 2],
  [{ parentIdCard: '1'.repeat(21) }, '监护人身份证最多 20 位', 2],
])('the edit %j is refused', (changes, message, tab) =>
  expect(edited(changes)).toEqual({ ok: false, message, tab }),
);

// Months count from 0, so today is 14 June 2026: a birthday on the 15th is still to come and gives
// 15, one on the 14th gives 16.
it.each([
  ['2010-06-15', '15'],
  ['2010-06-14 08:00:00', '16'],
  ['1876-01-01', ''],
  ['', ''],
])('born on %j is %j years old', (birthday, age) =>
  expect(ageFromBirthday(birthday, new Date(2026, 5, 14))).toBe(age),
);

it('reads the next follow-up in any of its forms', () => {
  const ms = new Date(2026, 4, 3, 9).getTime();
  // One moment in milliseconds and in seconds, then as local text with and without a time.
  const forms = [ms, ms / 1000, '2026-05-03T09:00:00', '2026-05-03'];
  expect(new Set(forms.map(followDateText))).toEqual(new Set(['2026-05-03']));
  expect([null, '', '明天'].map(followDateText)).toEqual(['', '', '']);
});

// A business other than the default counts by itself, though it is sent only with a member type:
// hence an empty query with a count of 1, then 2 with both.
it.each<[Partial<MemberFilters>, 'sales' | 'store', object, number]>([
  [{ businessType: 2 }, 'store', {}, 1],
  [{ businessType: 2, memberType: 10 }, 'store', { businessType: 2, memberType: 10 }, 2],
  [{ advisorId: [1, 2], keyword: ' 林 ' }, 'store', { advisorId: '1,2', keyword: '林' }, 1],
  [{ advisorId: [1], groupId: [1], channelId: [1] }, 'sales', {}, 0],
  [{ dateStart: '2026-05-01' }, 'sales', { dateStart: '2026-05-01', dateEnd: '2026-05-01' }, 1],
])('the filter %j in the %s portal', (fields, portal, query, count) => {
  const filters = { ...memberFiltersInitial(), ...fields };
  expect([memberListQuery(filters, portal), memberFilterCount(filters, portal)]).toEqual([query, count]);
});

// There are 11 operations, 9 of them on cards. `card_operations.create` opens 8, since stopping a
// card has a key of its own. No operation lists `card:access`, yet it opens all 9, so
// `holdsAnyCode` must take it to cover the card codes.
it.each([
  [{ full: true }, 'coach', 0, false],
  [{ full: true }, 'sales', 11, false],
  [{ effectiveRole: 'manager' }, 'store', 11, true],
  [{ permissionKeys: ['card_operations.create'] }, 'store', 8, false],
  [{ apiCodes: ['card:access'] }, 'hq', 9, false],
  [{ permissionMode: 'configured', apiCodes: ['member:profile:edit'] }, 'store', 2, false],
] as const)('%j in the %s portal may start %i operations', (fields, portal, count, reviews) => {
  const access = parseAccess(fields);
  expect(visibleMemberOpGroups(access, portal).flat()).toHaveLength(count);
  expect(canReviewMemberOp(access, portal)).toBe(reviews);
});
