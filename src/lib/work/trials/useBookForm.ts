/*
 * Holds the state of the trial booking form and turns it into a request. The user's choices lie in
 * one partial draft, and on each render they are laid over defaults computed from the plan, the
 * staff lists, the member's file and the payment options. The fee comes from that result, and the
 * default way to settle comes from the fee. Sales staff pick a member or have one looked up by
 * phone, while a coach types an entry. Call `fault` first and `body` only when it finds nothing,
 * as `body` checks nothing itself.
 */
import { useState } from 'react';

import { useLoad } from '@/lib/load/useLoad';
import { offlineSellerId } from '@/lib/work/checkout/sellers';
import * as coachApi from '@/lib/work/facades/coachApi';
import * as salesApi from '@/lib/work/facades/salesApi';
import { optionName } from '@/lib/work/kit/options';
import { memberLabel } from '@/lib/work/members/memberSearch';
import { parseMemberOption, type MemberOption } from '@/lib/work/members/types';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useWorkStore } from '@/lib/workSession/workStore';

import type { TrialBooking } from './api';
import {
  canCollectTrialFee,
  coachTrialPhoneError,
  defaultSettleMode,
  lessonCoachOptions,
  trialBookDefaults,
  trialBookFields,
  trialBookPriceCents,
  trialChargeCents,
  trialSettlement,
  trialVoucherUnavailable,
  validateTrialBook,
  type VoucherPlatform,
} from './bookRules';
import type { SettleMode, TrialSegment } from './types';
import { useTrialStaff } from './useTrialStaff';

/** Whom a coach books for. `member` is undefined until it is known whether the number has one. */
export interface CoachEntry {
  phone: string;
  name: string;
  member?: MemberOption | null;
}

/** Whom the trial is for. */
interface Student {
  member: MemberOption | null;
  /** The member was found by the number that the screen was opened with. */
  isFound: boolean;
  entry: CoachEntry;
}

/**
 * `priceText` stays as typed. The fee in cents is worked out from it on each render.
 */
interface Draft {
  priceText: string;
  coachId: number | null;
  advisorId: number | null;
  isSecond: boolean;
  occupySeat: boolean;
  segment: TrialSegment;
  remark: string;
  attachments: string[];
  mode: SettleMode;
  paymentTypeId: number | null;
  sellerId: number | null;
  platform: VoucherPlatform;
  externalCode: string;
}

/**
 * The entry has no `member`, so a coach's form starts as "not looked up yet" and `entryFault`
 * holds it back.
 */
const NOBODY: Student = { member: null, isFound: false, entry: { phone: '', name: '' } };

/**
 * `mode` is left out because its default depends on the fee, which is known only after these
 * values are merged.
 */
const BLANK = {
  segment: 'full',
  remark: '',
  attachments: [],
  paymentTypeId: null,
  sellerId: null,
  platform: '抖音',
  externalCode: '',
} satisfies Partial<Draft>;

/** All else was agreed with the student. */
const LESSON_FIELDS = ['coachId', 'segment', 'remark'];

/**
 * With a coach, a price and a remark chosen, the coach and the remark stay and the price returns
 * to its default.
 */
const ofLesson = (chosen: Partial<Draft>): Partial<Draft> =>
  Object.fromEntries(Object.entries(chosen).filter(([field]) => LESSON_FIELDS.includes(field)));

export type BookForm = ReturnType<typeof useBookForm>;

/**
 * Undefined and null differ here. Undefined means the search is still open, so the form must wait.
 * Null means the number has no member, so a name has to be typed.
 */
function entryFault({ phone, name, member }: CoachEntry): string | null {
  const phoneFault = coachTrialPhoneError(phone);
  if (phoneFault) return phoneFault;
  if (member === undefined) return '正在查找会员，请稍等一下再提交';
  return member || name.trim() ? null : '请输入学员姓名';
}

function usePaymentOptions(stadiumId: number) {
  const query = useWorkQuery(salesApi.trialPaymentOptions, [stadiumId], {
    enabled: stadiumId > 0,
  });
  const { data, error, refreshing, refresh } = query;
  // A failure counts as an answer too. During a refresh the old answer does not count, so
  // `readiness` goes back to null until the new one arrives.
  const isAnswered = (data !== null || error !== '') && !refreshing;
  const flags = { douyinReady: !!data?.douyinReady, meituanReady: !!data?.meituanReady };
  return {
    data,
    error,
    reload: refresh,
    readiness: isAnswered ? { stadiumId, ...flags, error: error !== '' } : null,
  };
}

/** The only member with this number, else the lead, who may have no member file yet. */
async function findStudent(phone: string, customerId: number): Promise<MemberOption | null> {
  const found = await salesApi.memberOptions(phone);
  // The second match is taken out only to see whether there is one. If two members share the
  // number, neither is picked and the search goes on to the lead.
  const [member, another] = found.filter(
    (one) => one.phone === phone && !one.outOfScope && !one.outOfOwnership,
  );
  if (member && !another) return member;
  if (!customerId) return null;
  const lead = await salesApi.customerDetail(customerId, phone);
  if (!lead) return null;
  const { name, advisorId } = lead;
  // No id is passed in, since the lead may have no member file. `customerId` is what lets `book`
  // in useBooking.ts prepare that file before the booking.
  return { ...parseMemberOption({ phone: lead.phone, nickname: name }), customerId, advisorId };
}

/**
 * A booking on one plan. Only the user's own choices are stored, so that all other fields follow their defaults as
 * things load.
 */
export function useBookForm(scheduleId: number, phone: string, customerId: number) {
  const portal = useWorkStore((state) => state.portal);
  const access = useWorkStore((state) => state.access);
  const isCoach = portal === 'coach';
  const fields = trialBookFields(portal);
  const [student, setStudent] = useState(NOBODY);
  const { entry } = student;
  const member = isCoach ? entry.member : student.member;
  const choose = (changes: Partial<Student>) => setStudent((earlier) => ({ ...earlier, ...changes }));
  const [chosen, setChosen] = useState<Partial<Draft>>({});
  const change = (changes: Partial<Draft>) => setChosen((earlier) => ({ ...earlier, ...changes }));

  function pick(member: MemberOption) {
    // Choices made before anyone was picked are kept. They are cut down only when one student
    // replaces another with a different phone, so one student's price or voucher code does not
    // pass to the next.
    if (student.member && student.member.phone !== member.phone) setChosen(ofLesson);
    choose({ member });
  }

  const planQuery = useWorkQuery(coachApi.schedule, [scheduleId], { enabled: scheduleId > 0, cached: true });
  const plan = planQuery.data;
  const staff = useTrialStaff(fields);
  // 0 stands for "no file to load", and the query below is then disabled.
  const fileId = student.member?.id ?? 0;
  const file = useWorkQuery(salesApi.member, [fileId], { enabled: fields.advisor && fileId > 0 });
  const options = usePaymentOptions(plan?.stadiumId ?? 0);
  useLoad(() => findStudent(phone, customerId), [phone, customerId], {
    enabled: !isCoach && !coachTrialPhoneError(phone),
    reloadOnFocus: false,
    // The search may end after the user has picked someone, so a member who is already there is
    // not replaced.
    onLoaded: (found) =>
      found &&
      setStudent((earlier) => (earlier.member ? earlier : { ...earlier, member: found, isFound: true })),
  });

  const advisorIds = staff.advisors.map(({ id }) => id);
  // The loaded file's advisor goes before the one in the search result, which may be all there is
  // for a lead.
  const { price, ...defaults } = trialBookDefaults(plan, {
    ownerId: file.data?.advisorId ?? student.member?.advisorId,
    // Nobody takes the place of an advisor who is not known yet.
    selfId: fileId && !file.data ? null : access?.staffId,
    advisorIds,
  });
  // Later spreads win. If the user chose coach 7 and the plan then loads with coach 5 as its
  // default, 7 stays. A choice of null also beats the default.
  const filled = { ...BLANK, ...defaults, priceText: price, ...chosen };
  const fee = trialBookPriceCents({ ...filled, schedule: plan });
  // Null until the plan is there, and possibly after that. `draft` then shows "free" merely as a
  // filler, and `isModeKnown` stays false so that `fault` refuses to send it. A mode chosen by the
  // user overrides both.
  const defaultMode = plan && defaultSettleMode(fee, access, options.data?.wechatReady);
  const draft: Draft = { mode: defaultMode ?? 'free', ...filled };
  const isModeKnown = defaultMode !== null || chosen.mode !== undefined;

  const { mode, coachId, advisorId } = draft;
  const name = memberLabel(member) || (isCoach ? entry.name.trim() || entry.phone : '');
  const coachOptions = lessonCoachOptions(plan, staff.coaches);
  const paymentType = options.data?.paymentTypes.find(({ id }) => id === draft.paymentTypeId);
  const voucherFault = trialVoucherUnavailable(draft.platform, plan?.stadiumId ?? 0, options.readiness);

  // The first fault found is the one shown. The checks for data still loading come before the
  // general validation, which would otherwise report a missing advisor that is about to appear.
  // `memberChosen` is true for a coach because `entryFault` has already checked the entry.
  const fault = () =>
    (!isModeKnown && '请选择体验费怎么收') ||
    (mode === 'external' && voucherFault) ||
    (isCoach && entryFault(entry)) ||
    (!advisorId && (staff.loadsAdvisors || file.loading) && '正在读取销售顾问，请稍等一下再提交') ||
    validateTrialBook(
      { ...draft, memberChosen: isCoach || !!member },
      { fields, advisorCount: advisorIds.length, schedule: plan },
    );

  // Spreading false adds nothing, so fields that the portal does not offer are absent from the
  // request instead of null. Blank texts become undefined for the same reason.
  const body = (): TrialBooking => ({
    memberId: member?.id,
    trialPhone: isCoach ? entry.phone : (member?.phone ?? ''),
    trialNickname: name || undefined,
    scheduleId,
    attachments: draft.attachments,
    referralType: 2,
    trialSegment: draft.segment,
    isSecond: draft.isSecond ? 1 : 0,
    remark: draft.remark.trim() || undefined,
    experiencePrice: trialChargeCents(mode, fee),
    settlement: trialSettlement(mode, {
      ...draft,
      sellerId: offlineSellerId(paymentType?.channel, draft.sellerId),
      code: draft.externalCode,
    }),
    ...(fields.coach && { coachId, coachName: optionName(coachOptions, coachId) || undefined }),
    ...(fields.advisor && advisorId !== null && { advisorId }),
    ...(fields.occupySeat && { occupySeat: draft.occupySeat }),
  });

  return {
    planQuery,
    plan,
    isCoach,
    fields,
    staff,
    coachOptions,
    options,
    paymentType,
    voucherFault,
    mayCollect: canCollectTrialFee(access),
    isModeKnown,
    fee,
    name,
    student,
    choose,
    pick,
    draft,
    change,
    fault,
    body,
  };
}
