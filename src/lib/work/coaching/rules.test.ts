/*
 * Checks the rules for growth feedback and reviews on raw replies that first pass through the
 * parsers. The defaults for missing fields are therefore tested along with the rules that depend
 * on them.
 */
import { editsSince, growthBody, growthSteps } from './growth';
import { canReplyReview, memberPhoneMode, noMatchTitle, reviewQuery } from './reviews';
import { parseAuthor, parseGrowthRecord, parseLessonReview } from './types';

test('a save sends every field of the template, and nothing else', () => {
  // The results follow this order: a missing text or radar is sent as '', a missing multiselect or
  // image as []. The slider's 0 must survive although it is falsy, and 'gone' is dropped because
  // no template field has that key.
  const types = ['text', 'radar', 'multiselect', 'image', 'slider'];
  const { templateFields, values } = parseGrowthRecord({
    templateFields: types.map((type) => ({ fieldKey: type, fieldType: type })),
    body: [
      { fieldKey: 'slider', fieldValue: 0 },
      { fieldKey: 'gone', fieldValue: 'x' },
    ],
  });
  expect(growthBody(templateFields, values).map(({ fieldValue }) => fieldValue)).toEqual(['', '', [], [], 0]);
});

// `a` went out unchanged and is done with; `b` grew from '1' to '12' meanwhile, and `c` is new.
test('what is typed during a save stays unsaved', () =>
  expect(editsSince({ a: '1', b: '1' }, { a: '1', b: '12', c: '3' })).toEqual({ b: '12', c: '3' }));

// The numbers are the codes of `GROWTH`: a returned feedback (4) can only be submitted again (2),
// and an unknown status leads nowhere.
test.each([
  [4, true, [2]],
  [2, false, [3]],
  [2, true, [4, 3]],
  [3, true, [2]],
  [-1, false, []],
])('a feedback in status %d, reviewing %s, may go to %j', (status, reviewing, targets) =>
  expect(growthSteps(parseGrowthRecord({ status }), reviewing).map(({ to }) => to)).toEqual(targets),
);

// Without a `status` a review counts as open. The third case shows that an overall mark of 0 is
// kept and not replaced by `rating`.
test.each([
  ['coach', { collectivitySatisfaction: '5' }, true],
  ['coach', { rating: 5 }, true],
  ['coach', { collectivitySatisfaction: 0, rating: 5 }, false],
  ['coach', { collectivitySatisfaction: 4.5 }, false],
  ['sales', { collectivitySatisfaction: 1 }, true],
  ['store', { collectivitySatisfaction: 5, status: 2 }, false],
] as const)('the %s portal may answer %j: %s', (portal, raw, may) =>
  expect(canReplyReview(portal, parseLessonReview(raw), true)).toBe(may),
);

test.each([
  [{ memberPhone: '13800000001', memberPhoneFull: true }, 'full'],
  [{ memberPhone: '138****0001', memberPhoneFull: true }, 'masked'],
  [{ memberPhone: '13800000001' }, 'masked'],
  [{ memberPhone: '13800000001', memberPhoneFull: true, anonymous: true }, 'none'],
])('the number of %j is %s', (raw, mode) => expect(memberPhoneMode(parseAuthor(raw))).toBe(mode));

test('reviews are asked for by the filters that the portal shows', () => {
  const choice = {
    range: null,
    stadiumIds: [1],
    coachIds: [2],
    statuses: [4, 1],
    stars: [3, 5],
    keyword: '林',
  };
  // The portal does not affect these two. The statuses come out in table order, the stars in the
  // order chosen.
  const always = { rating: '3,5', handleStatus: '1,4' };
  // `toEqual` ignores keys that are undefined, so the filters left out need not be named.
  expect(reviewQuery('store', choice)).toEqual({ ...always, coachId: 2, keyword: '林' });
  expect(reviewQuery('coach', choice)).toEqual({ ...always, stadiumId: 1 });
});

test.each([
  [{ range: null, statuses: [], keyword: '' }, '暂无评价'],
  [{ range: { start: '2024-05-01', end: '2024-05-02' }, statuses: [] }, '该时间段没有评价'],
  [{ range: { start: '2024-05-01', end: '2024-05-02' }, statuses: [1] }, '没有匹配的评价'],
])('an empty list under %j says %s', (choice, title) => expect(noMatchTitle('评价', choice)).toBe(title));
