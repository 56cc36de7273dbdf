// Hiring requests, and the candidates who answered them.

import { BUSINESS, PEOPLE, STORE } from '../../../core/cast.ts';
import { HOUR, isoText, momentOf, now, today } from '../../../core/clock.ts';
import { staffOf, type Staff } from '../../../core/staff.ts';
import { textPdf } from '../../../platform/esign/pdf.ts';
import { followUp, registerCandidate, type Application, type FollowUp } from '../candidates/following.ts';
import type { Candidate } from '../candidates/records.ts';
import { CANDIDATE, HIRING_REQUEST, REFERRAL_CODE } from '../cast.ts';
import { closeOf } from '../flowPlan.ts';
import { referralCodes } from '../referralCodes.ts';
import { approveAll, decideStep, on } from '../seedSteps.ts';
import { setCapacity } from './capacity.ts';
import type { HiringRequest, HiringRole } from './records.ts';
import { acceptTask, assignRecruiter, hiringFlowOf, requestHiring, type Need } from './requesting.ts';
import { changeResult, submitResult } from './results.ts';

const businessId = BUSINESS.chenguang;
const { chaoyang, haidian, wangjing } = STORE;

/**
 * Store, role and places. Posts not listed, such as the advisor in haidian, get no capacity from
 * this seed.
 */
const CAPACITIES: [number, HiringRole, number][] = [
  [chaoyang, 'coach', 6],
  [chaoyang, 'advisor', 3],
  [chaoyang, 'academic', 2],
  [wangjing, 'coach', 3],
];

/**
 * Partial, so a role without a text, such as other, gets empty duties in ask.
 */
const DUTIES: Partial<Record<HiringRole, string>> = {
  coach: '承担成人及青少年小班课、私教课，课后填写学员成长记录。',
  advisor: '跟进到店与线上客资，安排体验课并完成办卡。',
  academic: '排课、点名与家长沟通，协助前台接待。',
};

/**
 * A function, so the staff record is looked up when a step runs and not while the module loads.
 */
const hr = () => staffOf(PEOPLE.hr);

/**
 * Submits through requestHiring like a real call, so the same checks apply. Since the usual
 * over-capacity reason is empty, a seed asking for more than the remaining places would be
 * refused.
 */
function ask(
  daysAgo: number,
  by: Staff,
  need: Pick<Need, 'id' | 'storeId' | 'role' | 'reason'> & Partial<Need>,
) {
  const usual = {
    businessId,
    headcount: 1,
    urgent: false,
    overCapacityReason: '',
    duties: DUTIES[need.role] ?? '',
  };
  // The need is spread last and overrides the usual values, as the coach request does with
  // headcount 2. The proposed flow is taken as it stands.
  return on(daysAgo, 10, () =>
    requestHiring(by, { ...usual, deadline: today(35), ...need }, hiringFlowOf(by, need.storeId).steps),
  );
}

/**
 * The order is required: assigning needs an approved request, and accepting needs the assignment.
 * Hours 11, 14 and 15 keep the history of that day in sequence.
 */
function startRecruiting(daysAgo: number, request: HiringRequest): void {
  on(daysAgo, 11, () => approveAll(request.chain));
  // Assigned by the owner, who passes the check in assignRecruiter whether or not a lead is named.
  on(daysAgo, 14, () => {
    const task = { recruiterId: hr().id, note: '请尽快发布岗位', dueAt: closeOf(today(30)) };
    assignRecruiter(request, staffOf(PEOPLE.owner), task);
  });
  on(daysAgo, 15, () => acceptTask(request, hr()));
}

function apply(
  daysAgo: number,
  request: HiringRequest,
  who: Pick<Application, 'id' | 'name' | 'phone' | 'resume'> & Partial<Application>,
) {
  // Two positions are enough, as the seeds add candidates only to coach and advisor requests.
  const job = {
    businessId,
    storeId: request.storeId,
    hiringRequestId: request.id,
    position: request.role === 'coach' ? '教练' : '销售',
  };
  // The given details come last, so a seed can replace the default source.
  return on(daysAgo, 9.5, () => registerCandidate(hr(), { ...job, source: '招聘网站', ...who }));
}

/** A PDF can only have come through the web console. */
function fileResume({ name, phone, resume, files }: Candidate): void {
  // The file is carried inside its own URL as base64, so the seed needs no file storage.
  const pdf = Buffer.from(textPdf([`${name}的简历`, phone, resume]));
  files.push({ name: `${name}简历.pdf`, url: `data:application/pdf;base64,${pdf.toString('base64')}` });
}

/**
 * Describes an interview that took place. follow runs its steps at hour 16, so two hours earlier
 * puts the interview at 14.
 */
const interview = (score: number, result: string): FollowUp => ({
  note: result,
  recruitment: {
    kind: 'interview',
    result,
    score,
    attended: true,
    cost: 6000,
    scheduledAt: isoText(now() - 2 * HOUR),
    interviewerId: staffOf(PEOPLE.manager).id,
  },
});

/**
 * Moves the candidate to the offer stage and records the terms in one follow-up. The start date is
 * seven days on from the day the step runs.
 */
const offer = (position: string, monthlySalary: number): FollowUp => ({
  note: '已通过邮件发出',
  stage: 'offer',
  recruitment: {
    kind: 'offer',
    result: '',
    offer: {
      position,
      monthlySalary,
      expectedStart: today(7),
      sentAt: isoText(now()),
      terms: '试用期两个月，提成另计。',
    },
  },
});

const SCREENING: FollowUp = { stage: 'screening', note: '简历符合要求，已电话沟通' };
const INVITED: FollowUp = { stage: 'interview', note: '已邀请到店面试' };

/** One follow-up a day, the first of them some days ago. */
function follow(candidate: Candidate, daysAgo: number, ...steps: (() => FollowUp)[]): void {
  // The steps are functions so that now and today are read inside on, for the day being seeded.
  // With daysAgo 5 and four steps, they fall 5, 4, 3 and 2 days ago.
  steps.forEach((step, index) => on(daysAgo - index, 16, () => followUp(candidate, hr(), step())));
}

/**
 * Plays a whole successful application, counted back from the day of hiring. For daysAgo 126 the
 * candidate applies 138 days ago, is followed up from 136 to 132 days ago and starts 126 days ago.
 * The request must have been open for longer than that.
 */
function hire(
  daysAgo: number,
  request: HiringRequest,
  staff: Staff,
  more: Pick<Application, 'id' | 'resume' | 'referralCode'>,
) {
  const candidate = apply(daysAgo + 12, request, { name: staff.name, phone: staff.phone, ...more });
  follow(
    candidate,
    daysAgo + 10,
    () => SCREENING,
    () => INVITED,
    () => interview(88, '表达清楚，有会籍销售经验'),
    () => offer('课程顾问', 450_000),
    () => ({ stage: 'accepted', note: '已回复确认' }),
  );
  // Links the candidate to the existing staff record. The hired stage is what hiredCountOf counts,
  // so this has to come before the result is reported as filled.
  follow(candidate, daysAgo, () => ({ stage: 'hired', note: '已到店报到', staffId: staff.id }));
}

/**
 * Submits the filled result with two review steps, the reviewer's and then the owner's, and leaves
 * both undecided.
 */
function reportFilled(daysAgo: number, request: HiringRequest, reviewer: Staff): void {
  // Called inside on, so the due dates of 3 and 4 days are worked out together with the
  // submission.
  const step = (title: string, { id }: Staff, days: number) => ({
    title,
    assigneeId: id,
    dueAt: closeOf(today(days)),
  });
  on(daysAgo, 17, () =>
    submitResult(request, hr(), { type: 'filled', summary: '人员已按期到岗。' }, [
      step('门店负责人复核', reviewer, 3),
      step('企业管理员确认', staffOf(PEOPLE.owner), 4),
    ]),
  );
}

/**
 * Seeds two advisor requests that take the same path but stop at different points: one with its
 * result decided, one with its result still in review.
 */
function seedAdvisors(manager: Staff, wangjingManager: Staff): void {
  const filled = ask(155, wangjingManager, {
    id: HIRING_REQUEST.filled,
    storeId: wangjing,
    role: 'advisor',
    reason: '望京店客资增长，需要专职顾问跟进。',
  });
  startRecruiting(154, filled);
  // The default headcount is 1, so this single hire leaves no place open and the filled result is
  // accepted.
  hire(126, filled, staffOf(PEOPLE.withNotices), {
    id: CANDIDATE.hiredLongAgo,
    referralCode: REFERRAL_CODE,
    resume: '两年健身会籍顾问经验，连续三个季度完成业绩目标。',
  });
  reportFilled(125, filled, wangjingManager);
  // Two decisions, one for each step planned by reportFilled. They go through changeResult so that
  // both appear in the request's history.
  for (const hour of [10, 15]) on(124, hour, () => changeResult(filled, decideStep));

  // Its result is submitted yesterday and not decided, so checkAtWork refuses further work on the
  // request.
  const inReview = ask(20, manager, {
    id: HIRING_REQUEST.resultInReview,
    storeId: haidian,
    role: 'advisor',
    reason: '中关村店目前由朝阳店顾问兼顾，需补一名驻店顾问。',
  });
  startRecruiting(19, inReview);
  hire(2, inReview, staffOf(PEOPLE.storeless), {
    id: CANDIDATE.hired,
    referralCode: REFERRAL_CODE,
    resume: '三年少儿培训课程顾问经验，熟悉家长沟通。',
  });
  reportFilled(1, inReview, manager);
}

/**
 * Seeds one open request with candidates at different stages. None of them is hired, so both
 * places remain open.
 */
function seedCoaches(manager: Staff): void {
  const request = ask(24, manager, {
    id: HIRING_REQUEST.recruiting,
    storeId: chaoyang,
    role: 'coach',
    headcount: 2,
    urgent: true,
    reason: '青少年班报名增加，周末课时已排满。',
  });
  startRecruiting(23, request);

  const archived = apply(16, request, {
    id: CANDIDATE.archived,
    name: '贺子轩',
    phone: '13700000103',
    source: '校园招聘',
    resume: '体育学院应届毕业生，网球专项。',
  });
  // The last step adds a stage to an interview, so the score of 68 and the rejection are recorded
  // in the same follow-up.
  follow(
    archived,
    15,
    () => SCREENING,
    () => INVITED,
    () => ({ ...interview(68, '技术扎实，带课经验不足'), stage: 'rejected' }),
  );
  // Set after the follow-ups, directly on the record.
  archived.profile = {
    education: '本科',
    experience: '校队助教一年',
    tags: ['应届', '可做助教'],
    archived: true,
  };

  const offered = apply(7, request, {
    id: CANDIDATE.offered,
    name: '梁嘉禾',
    phone: '13700000104',
    source: '行业社群',
    resume: '执教 5 年，持社会体育指导员（网球）中级证书，带过青少年竞训队。',
  });
  fileResume(offered);
  // Ends with the offer 2 days ago and no answer, so the candidate stays at the offer stage.
  follow(
    offered,
    5,
    () => SCREENING,
    () => INVITED,
    () => interview(92, '试课节奏好，学员反馈积极'),
    () => offer('网球教练', 600_000),
  );

  const interviewing = apply(3, request, {
    id: CANDIDATE.interviewing,
    name: '孟思琪',
    phone: '13700000105',
    resume: '国家二级运动员，执教 3 年，擅长儿童启蒙。',
  });
  fileResume(interviewing);
  // Hour 14 of tomorrow. It is read outside on, so it counts from the day of seeding and not from
  // that of the follow-up.
  const scheduledAt = isoText(momentOf(today(1)) + 14 * HOUR);
  // The invitation carries an interview without score or attendance, as it is still to be held.
  follow(
    interviewing,
    2,
    () => SCREENING,
    () => ({
      ...INVITED,
      recruitment: { kind: 'interview', result: '', scheduledAt, interviewerId: manager.id },
    }),
  );

  // No follow-up, so this candidate stays as registered.
  apply(1, request, {
    id: CANDIDATE.applied,
    name: '袁博',
    phone: '13700000106',
    source: '门店自荐',
    resume: '业余 4.5 水平，有两年陪练经验，可全职。',
  });
}

/**
 * Capacities come first, because each request takes its snapshot and its limit check from them at
 * submission. The referral code is added before the advisor requests, whose hired candidates quote
 * it.
 */
export function seedHiring(): void {
  const manager = staffOf(PEOPLE.manager);
  // The business is passed as well, to get this person's staff record in that business.
  const wangjingManager = staffOf(PEOPLE.twoBusinesses, businessId);
  for (const [storeId, role, places] of CAPACITIES) {
    setCapacity({ businessId, storeId, role }, places, '年度编制');
  }
  referralCodes.add({ id: staffOf(PEOPLE.coach).id, code: REFERRAL_CODE });

  seedAdvisors(manager, wangjingManager);
  seedCoaches(manager);

  const rejected = ask(40, manager, {
    id: HIRING_REQUEST.rejected,
    storeId: haidian,
    role: 'other',
    reason: '希望增加一名专职穿线师。',
  });
  // The first decision is a refusal, given the day after submission with its reason.
  on(39, 11, () => decideStep(rejected.chain, '穿线量还不够一个全职，先由教练兼任', false));

  const unassigned = ask(3, wangjingManager, {
    id: HIRING_REQUEST.unassigned,
    storeId: wangjing,
    role: 'coach',
    reason: '计划新开工作日晚间成人班。',
  });
  // Approved but given to nobody, so its status is waiting and it can be used to try out
  // assigning.
  on(2, 15, () => approveAll(unassigned.chain));

  // No decision follows, so the request stays in review.
  ask(1, manager, {
    id: HIRING_REQUEST.inReview,
    storeId: chaoyang,
    role: 'academic',
    reason: '班级增多，一名教务顾不过来周末的排课和点名。',
  });
}
