/*
 * Checks the rules for HR's cases, candidates, hiring requests and items, and for the recruitment
 * board. Viewers and records are parsed from sparse raw data, so the tests also fix what a missing
 * field means. Drafts start from the forms' own defaults and take a few typed fields, and the
 * resulting body or error is compared. Offers are flags, which `offered` turns into a string of
 * names. Time comes from a fixed `NOW` or from the data, so no result depends on the day of the
 * run.
 */
import type { Raw } from '@/lib/read/fields';
import { parseAccess } from '@/lib/workSession/types';

import { attendanceBadge, interviewOutcome, monthRange, parseAgendaEntry } from './board';
import { capacityBody, creationBody, newCreationDraft, type CreationDraft } from './creation';
import {
  followUpBody,
  newFollowUp,
  newRecruitmentDetails,
  type FollowUpDraft,
  type RecruitmentDetails,
} from './followUp';
import { newResultDraft, resultBody, resultGap, resultOffers, successors } from './hiringResult';
import { hrListFilters, recordCard, STATUS_LABELS } from './list';
import { movementBody } from './movement';
import { recordedOffers, typedTags } from './profile';
import { caseOffers, hiringOffers, mayCreate, takesNote } from './rules';
import { hrSectionCan, type HrSection } from './sections';
import { parseCandidate, parseCase, parseHiringRequest } from './types';

/**
 * 23:30 UTC on 6 May is already 07:30 on 7 May in China, so a day worked out in UTC would be one
 * behind.
 */
const NOW = new Date('2024-05-06T23:30:00Z');
const ME = 7;
const viewer = (baseRole: string, more: Raw = {}) => parseAccess({ baseRole, staffId: ME, ...more });
/**
 * In this mode the listed keys decide instead of the role's defaults: HR with only `hr_items.view`
 * cannot view cases.
 */
const configured = (baseRole: string, ...permissionKeys: string[]) =>
  viewer(baseRole, { permissionMode: 'configured', permissionKeys });
const asSent = (body: object) => JSON.parse(JSON.stringify(body));
/**
 * Takes only values that are exactly true, so lists such as `tasks` are passed over. Names come in
 * the order of the object's keys, which the expected strings rely on.
 */
const offered = (offers: object) =>
  Object.entries(offers)
    .flatMap(([name, on]) => (on === true ? name : []))
    .join(' ');

// The two flags are viewing and opening. Full access and a manager's role let one view but not
// open, and for finance even the create key does not suffice to open a case.
test.each([
  ['nobody', null, false, false],
  ['full access', viewer('coach', { full: true }), true, false],
  ['HR', viewer('hr'), true, true],
  ['a manager', viewer('manager'), true, false],
  ['finance', viewer('finance'), false, false],
  ['configured HR with other keys', configured('hr', 'hr_items.view'), false, false],
  [
    'configured finance with the keys',
    configured('finance', 'hr_lifecycle.view', 'hr_lifecycle.create'),
    true,
    false,
  ],
])('%s: viewing and opening cases', (_, access, views, opens) => {
  expect([hrSectionCan(access, 'cases', 'view'), mayCreate(access, 'cases')]).toEqual([views, opens]);
});

// A status is kept only if the section has it, and `mine` only works for cases here. 'constructor'
// is a name every plain object inherits, so a careless lookup among the labels would accept it.
test.each<[HrSection, string, string, boolean]>([
  ['cases', 'review', 'review', true],
  ['candidates', 'review', '', false],
  ['hiring', '5', '5', false],
  ['hiring', 'seal', '', false],
  ['items', 'constructor', '', false],
])('a link to %s with the status %s', (section, linked, status, mine) => {
  expect(hrListFilters({ status: linked, mine: 'true' }, section)).toEqual({ status, mine, overdue: false });
});

// An unknown status 9 still gets a badge and an unknown type a general title; a missing store
// reads as the whole company. Only the keys listed are compared.
test.each([
  [
    parseHiringRequest({ id: 3, status: 9 }),
    { title: '招聘需求', subtitle: '全公司', badge: '进行中', footer: '需求 #3' },
  ],
  [
    parseCase({ staffId: 7, type: 'x', status: 'rejected' }),
    { title: '员工流程 · 员工 #7', tone: 'red', line: '生效日期 待确认' },
  ],
  [parseCandidate({ stage: 'hired', position: '教练' }), { badge: '已入职', tone: 'green', line: '教练' }],
])('a card fills what its record lacks: %#', (record, card) => {
  expect(recordCard(record, STATUS_LABELS[record.section])).toMatchObject(card);
});

test("the board's month is China's", () => {
  // Midnight on 1 December in China is 16:00 UTC on 30 November. The end is the first instant of
  // January, so the range also crosses the year.
  expect(monthRange('2025-12')).toEqual({
    start: '2025-11-30T16:00:00.000Z',
    end: '2025-12-31T16:00:00.000Z',
  });
});

// Missing and null both mean that attendance is still open; only false means absent. A score of 0
// is a score and is shown.
test.each([
  [{}, '待确认到场', ''],
  [{ attended: null, result: '待定' }, '待确认到场', '待定'],
  [{ attended: false, score: 0 }, '未到场', '面试评分 0'],
])('the interview %j', (raw, badge, outcome) => {
  const entry = parseAgendaEntry(raw);
  expect([attendanceBadge(entry).text, interviewOutcome(entry)]).toEqual([badge, outcome]);
});

describe('a new record', () => {
  // Store 1 is filled in so that rows need not repeat it; `typed` comes later, so a row can still
  // empty it.
  const bodyOf = (section: HrSection, typed: Partial<CreationDraft>) =>
    asSent(creationBody(section, { ...newCreationDraft(NOW), stadiumId: '1', ...typed }, [], NOW));

  // The last column lists the fields to compare, where undefined means not sent. A referral code
  // overrides the typed source and is trimmed and put in capitals, a seal is returnable whatever
  // was typed, and a blank minimum is 0. A transfer leaves out the probation date still in the
  // draft.
  test.each<[HrSection, Partial<CreationDraft>, Raw]>([
    [
      'candidates',
      { position: '教练', source: '网站', referralCode: ' ab1 ' },
      { source: '员工内推', referralCode: 'AB1', hiringRequestId: undefined },
    ],
    ['items', { category: 'seal', returnable: 'false', minimum: ' ' }, { returnable: true, minimum: 0 }],
    ['hiring', {}, { headcount: 1, deadline: undefined, overCapacityReason: undefined }],
    ['cases', { type: 'transfer', probationEnd: '2024-07-01' }, { changes: {}, probationEnd: undefined }],
    [
      'cases',
      { type: 'salary', salaryTemplateId: '4', enableTax: 'true' },
      { changes: { salaryTemplateId: 4, enableTax: true } },
    ],
  ])('%s: %j', (section, typed, fields) => {
    const body = bodyOf(section, typed);
    expect(Object.fromEntries(Object.keys(fields).map((name) => [name, body[name]]))).toEqual(fields);
  });

  // A salary change without a choice on insurance is refused, not sent as false.
  test.each<[HrSection, Partial<CreationDraft>, string]>([
    ['candidates', {}, '请选择应聘岗位'],
    ['hiring', { stadiumId: '' }, '请选择门店'],
    ['hiring', { headcount: '2人' }, '招聘人数请填写数字'],
    ['cases', { type: 'salary', salaryTemplateId: '4' }, '请选择五险一金'],
  ])('%s: %j is not sent', (section, typed, fault) => {
    expect(() => bodyOf(section, typed)).toThrow(fault);
  });

  test('a mistyped capacity does not lift the limit', () => {
    // '5人' must throw: passed on as no number, it would read as no limit.
    expect(() => capacityBody(newCreationDraft(NOW), '5人', '扩编')).toThrow('岗位编制人数');
  });
});

describe('a follow-up', () => {
  // `details` is merged on its own, so a row can set one of its fields and keep the defaults of
  // the rest.
  const bodyOf = (typed: Partial<FollowUpDraft>, details: Partial<RecruitmentDetails> = {}) =>
    asSent(
      followUpBody({ ...newFollowUp(), ...typed, details: { ...newRecruitmentDetails(), ...details } }, '好'),
    );
  const scored = { detailed: 'true', dimensions: [{ dimension: '专业', score: '80' }] };
  // `sentAt` is in China's clock: 00:30 on 2 May is 16:30 UTC on 1 May, the instant expected
  // below.
  const offer = {
    position: '教练',
    monthlySalary: '6000',
    expectedStart: '2024-06-01',
    sentAt: '2024-05-02 00:30',
  };

  // Without a kind, nothing about recruitment is sent, and the unreadable time 'x' does no harm.
  // `detailed` decides between the single score and the dimensions, though both are filled in.
  // Money goes in cents: 19.99 must give 1999, although 19.99 * 100 falls just short of it in
  // floating point. An offer leaves out the interviewer.
  test.each<[Partial<FollowUpDraft>, Partial<RecruitmentDetails>, Raw | undefined]>([
    [{ time: 'x', result: '好' }, { cost: '9' }, undefined],
    [
      { kind: 'interview', score: '90' },
      { ...scored, detailed: 'false', cost: '19.99' },
      { score: 90, cost: 1999 },
    ],
    [{ kind: 'interview', score: '90' }, scored, { evaluation: [{ dimension: '专业', score: 80 }] }],
    [
      { kind: 'offer', interviewerId: '3' },
      offer,
      { offer: { ...offer, monthlySalary: 600_000, sentAt: '2024-05-01T16:30:00.000Z', terms: '' } },
    ],
  ])('sends only what its form shows: %j', (typed, details, sent) => {
    // An undefined `sent` stays undefined here and so expects no `recruitment`; the other rows
    // gain their kind and an empty result.
    expect(bodyOf(typed, details).recruitment).toEqual(sent && { kind: typed.kind, result: '', ...sent });
  });

  // Each row has one gap or mistyped field, and the message must name that one.
  test.each<[Partial<FollowUpDraft>, Partial<RecruitmentDetails>, string]>([
    [{ stage: 'hired' }, {}, '请选择关联的已开通员工'],
    [{ kind: 'interview', time: '明天' }, {}, '时间格式应为'],
    [{ kind: 'interview' }, { detailed: 'true' }, '请完整填写四个评分维度及分数'],
    [{ kind: 'offer' }, { ...offer, sentAt: '' }, '请完整填写 Offer'],
    [{ kind: 'offer' }, { ...offer, monthlySalary: '6千' }, '税前月薪请填写数字'],
  ])('%j with %j is not sent', (typed, details, fault) => {
    expect(() => bodyOf(typed, details)).toThrow(fault);
  });
});

test('tags are split at both commas, and an offer is found by its place among all events', () => {
  // The text splits into five pieces; trimming, dropping the empty one and removing repeats leave
  // two, in the order of first appearance.
  expect(typedTags('网球， 网球,少儿,, 少儿')).toEqual(['网球', '少儿']);
  // The first event has no offer but still takes place 0, so the offer is version 1.
  const events = [{}, { recruitment: { offer: { sentAt: '2024-05-01T16:30:00Z' } } }];
  expect(recordedOffers(parseCandidate({ events }))).toEqual([
    { version: 1, title: '分享 Offer · 2024-05-01 · 记录 2' },
  ]);
});

// The draft still holds person 9, who has left. They can bring something back but not be issued
// anything, and a count involves no person.
test.each([
  ['return', 9],
  ['issue', undefined],
  ['count', undefined],
])('a leaver chosen earlier goes with %s as %s', (action, sent) => {
  const people = [{ id: 9, name: '邓', left: true, disabled: false, approver: false }];
  expect(movementBody({ action, quantity: '1', staffId: '9' }, people, '').staffId).toBe(sent);
});

/**
 * Step 1 is approved and the second is undecided, so it is the viewer's turn.
 */
const myStep = { steps: [{ assigneeId: 1, decision: 'approved' }, { assigneeId: ME }] };

// Finance with only the viewing key sees its step but cannot decide it. The applicant can withdraw
// at status 5 and no longer at 1, and a result under review leaves even an owner who is the
// recruiter without actions here.
test.each([
  [viewer('manager'), { status: 5, ...myStep }, 'myStep decide'],
  [configured('finance', 'hiring_requests.view'), { status: 5, ...myStep }, 'myStep'],
  [viewer('manager'), { status: 5, requestedBy: ME }, 'withdraw'],
  [viewer('manager'), { status: 1, requestedBy: ME }, ''],
  [viewer('hr'), { status: 1, recruiterId: ME }, 'assignRecruiter terminate accept'],
  [
    viewer('hr', { isLead: true }),
    { status: 2, recruitmentLeadId: 1, resultReviewRequired: true },
    'assignLead',
  ],
  [viewer('owner'), { status: 2, recruiterId: ME, result: { state: 'review' } }, ''],
])('what a hiring request offers: %#', (access, raw, names) => {
  expect(offered(hiringOffers(access, parseHiringRequest(raw)))).toBe(names);
});

// The right to create is enough for a note on one's own open request; status 3 ends it for the
// owner too.
test.each([
  ['an applicant who may only file them', configured('coach', 'hiring_requests.create'), { status: 5 }, true],
  ['anybody, once the request is closed', viewer('owner'), { status: 3 }, false],
])('a note on a hiring request, for %s', (_, access, raw, shown) => {
  expect(takesNote(access, parseHiringRequest({ ...raw, requestedBy: ME }))).toBe(shown);
});

const tasks = [
  { key: 'mine', assigneeId: ME },
  { key: 'theirs', assigneeId: 1 },
];

// The number counts the open tasks offered: HR gets its own, the owner both. A salary case cannot
// be passed on. The creator can withdraw before the changes are applied; once they are and no task
// is open, completing takes its place.
test.each([
  [viewer('manager'), { status: 'review', ...myStep }, 'decide passOn', 0],
  [viewer('manager'), { status: 'review', type: 'salary', ...myStep }, 'decide', 0],
  [viewer('hr'), { status: 'execution', tasks, createdBy: ME }, 'execute withdraw', 1],
  [viewer('owner'), { status: 'execution', tasks, appliedAt: 'x' }, 'execute', 2],
  [
    viewer('hr'),
    { status: 'execution', tasks: [{ completedAt: 'x' }], appliedAt: 'x', createdBy: ME },
    'execute complete',
    0,
  ],
])('what a case offers: %#', (access, raw, names, openTasks) => {
  const offers = caseOffers(access, parseCase(raw));
  // `tasks` is a list, not a flag, so it is missing from the names and counted separately.
  expect([offered(offers), offers.tasks.length]).toEqual([names, openTasks]);
});

describe('a hiring result', () => {
  // Submitted by 2, approved by 1 and waiting for the viewer.
  const result = { state: 'review', submittedBy: 2, ...myStep };

  // A rejected result can be submitted again, but not by HR when someone else is the recruiter.
  // Its submitter can withdraw it, the owner whose step is open decides or reassigns, and status 3
  // closes all of this.
  test.each([
    [viewer('hr'), { status: 2, result: { state: 'rejected' } }, 'submit'],
    [viewer('hr'), { status: 2, recruiterId: 1 }, ''],
    [viewer('hr'), { status: 2, result: { state: 'review', submittedBy: ME } }, 'review withdraw'],
    [viewer('owner'), { status: 2, result }, 'review decide reassign'],
    [viewer('owner'), { status: 3, result }, ''],
  ])('what it offers: %#', (access, raw, names) => {
    expect(offered(resultOffers(access, parseHiringRequest(raw)))).toBe(names);
  });

  test("it is filled only when everyone came, and falls due on China's tomorrow", () => {
    const fresh = newResultDraft(NOW.getTime());
    const draft = { ...fresh, summary: '结束', rows: fresh.rows.map((row) => ({ ...row, assigneeId: '3' })) };
    const short = parseHiringRequest({ headcount: 3, hiredCount: 2 });
    // With 2 of 3 hired, a result of the default type has a gap; ending the search early, as
    // `terminated`, has none.
    expect(resultGap(draft, short)).toContain('2/3');
    expect(resultGap({ ...draft, type: 'terminated' }, short)).toBe('');
    // It is 7 May in China at `NOW`, so tomorrow is 8 May, and 18:00 there is 10:00 UTC.
    expect(resultBody(draft).steps[0]?.dueAt).toBe('2024-05-08T10:00:00.000Z');
  });

  test('it is handed on to neither its submitter nor the holder of another step', () => {
    // Of 1, 2, 3 and 7, the first has already approved a step and the second submitted the result,
    // which leaves 3 and 7.
    const reviewers = [1, 2, 3, ME].map((id) => ({ id, name: '' }));
    const inReview = parseHiringRequest({ result }).result;
    expect(inReview && successors(inReview, reviewers).map(({ id }) => id)).toEqual([3, ME]);
  });
});
