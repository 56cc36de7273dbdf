/*
 * Checks whom a complaint is about, which complaints the filters keep, and how a search text is
 * sent, using parsed complaints where one is needed.
 */
import { complaintTargetText } from './labels';
import { filterComplaints, memberSearchQuery, shownCriteria } from './rules';
import { parseComplaint } from './types';

test.each([
  [{ coachId: 3, coachName: '甲', advisorId: 4 }, '教练：甲'],
  [{ coachId: 0, advisorId: 4, advisorName: '乙', stadiumId: 1 }, '销售：乙'],
  [{ type: 'coach' }, '教练：-'],
  [{ type: 'other', stadiumId: 1 }, '公司'],
])('%j is about %s', (raw, target) => expect(complaintTargetText(parseComplaint(raw))).toBe(target));

// Both filters apply in the hq portal, which leaves complaint 2. The coach portal has no coach
// filter, so the chosen id is ignored and status 1 alone keeps 1 and 2.
test.each([
  ['hq', [2]],
  ['coach', [1, 2]],
] as const)('a chosen coach and status keep in the %s portal %j', (portal, kept) => {
  const all = [
    { id: 1, status: 1 },
    { id: 2, status: 1, coachId: 3 },
    { id: 3, status: 2, coachId: 3 },
  ].map(parseComplaint);
  const criteria = shownCriteria(portal, { statuses: [1], coachIds: [3], advisorIds: [], stadiumIds: [] });
  expect(filterComplaints(all, criteria).map(({ id }) => id)).toEqual(kept);
});

test.each([
  [' 138 ', { phone: '138' }],
  ['138a', { memberName: '138a' }],
  ['  ', {}],
])('a search for "%s" sends %j', (typed, query) => expect(memberSearchQuery(typed)).toEqual(query));
