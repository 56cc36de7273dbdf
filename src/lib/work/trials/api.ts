/*
 * Wraps the backend's trial endpoints, so that callers pass ids, queries and bodies and mostly get
 * parsed objects back. Plain reads hand their parser to `workHttp`; edits, bookings and voucher
 * previews receive a raw reply first, narrow it with `record` and then parse it. The module holds
 * no state of its own. Booking is the one call here that draws a request key.
 */
import { workHttp } from '@/lib/http/workClient';
import { parseNamed, record, strictFlag } from '@/lib/read/fields';
import { uploadWorkImage } from '@/lib/upload/workApi';
import type { PageQuery, RangeQuery } from '@/lib/work/core/queries';
import { randomKey } from '@/lib/work/core/randomKey';
import { seenOn } from '@/lib/work/core/seenOn';
import { parseMemberOption } from '@/lib/work/members/types';

import {
  parseBookedTrial,
  parseCashier,
  parsePaymentOptions,
  parseTrial,
  parseVoucherPreview,
  paymentQrText,
  type TrialPatch,
  type TrialSegment,
  type TrialSettlement,
} from './types';

/**
 * Staff filters come in two forms: `coachId` or `advisorId` for one person, `coachIds` or
 * `advisorIds` for a list in one string. `trialListQuery` fills one form per role, not both.
 */
export interface TrialQuery extends PageQuery, RangeQuery {
  lifecycle?: string;
  payState?: string;
  todo?: 'feedback';
  keyword?: string;
  scheduleId?: number;
  coachId?: number;
  coachIds?: string;
  advisorId?: number;
  advisorIds?: string;
  sort?: 'time';
}

export interface TrialBooking {
  /** Left out for a customer who gets a member file only with this booking. */
  memberId?: number;
  trialPhone: string;
  trialNickname?: string;
  scheduleId: number;
  attachments: string[];
  referralType: 2;
  trialSegment: TrialSegment;
  isSecond: 0 | 1;
  remark?: string;
  experiencePrice: number;
  settlement: TrialSettlement;
  coachId?: number | null;
  coachName?: string;
  advisorId?: number;
  occupySeat?: boolean;
}

/**
 * The page size stands before the spread, so a query with its own `pageSize` overrides the 30.
 */
export const trials = (query: TrialQuery) =>
  workHttp.getList('/api/trials', parseTrial, { pageSize: 30, ...query });

export const trial = (id: number) => workHttp.getOne(`/api/trials/${id}`, parseTrial);

/**
 * The reply is kept as a record because two things are read from it: the trial itself and the
 * separate `markedFailed` flag, which `lifecycleAfterEdit` can take as its third argument.
 */
export async function updateTrial(id: number, patch: TrialPatch) {
  const reply = record(await workHttp.patch(`/api/trials/${id}`, patch));
  return { ...parseTrial(reply), markedFailed: strictFlag(reply.markedFailed) };
}

export const trialMemberOptions = (scheduleId: number, keyword: string) =>
  workHttp.getAll('/api/trials/member-options', parseMemberOption, { scheduleId, keyword });

export const trialPaymentOptions = (stadiumId: number) =>
  workHttp.getOne('/api/trials/payment-options', parsePaymentOptions, { stadiumId });

export const previewVoucher = async (body: { scheduleId: number; platform: string; code: string }) =>
  parseVoucherPreview(record(await workHttp.ask('/api/trials/voucher-preview', body)));

export const bookTrial = async (body: TrialBooking) =>
  parseBookedTrial(
    record(
      await workHttp.post('/api/trials/book', body, {
        // The key belongs inside `settlement`, not at the top level of the body. Both levels are
        // copied, so the caller's booking object stays unchanged.
        withKey: (requestKey) => ({ ...body, settlement: { ...body.settlement, requestKey } }),
        drawKey: () => randomKey(32),
        ...seenOn('trials'),
      }),
    ),
  );

export const trialCourses = () => workHttp.getAll('/api/courses', parseNamed, { status: 1, lite: 1 });

/**
 * No field parser is applied here: callers get the bare record and must read and check its fields
 * themselves.
 */
export const trialStudent = (id: number) => workHttp.getOne(`/api/trials/${id}/student`, record);

export const trialCashier = (id: number) => workHttp.getOne(`/api/trials/${id}/payment`, parseCashier);

/** Answers the text of the code to scan, empty when the reply has none. */
export const createTrialPayment = async (id: number, paymentTypeId: number) =>
  paymentQrText(await workHttp.ask(`/api/trials/${id}/payment`, { paymentTypeId }));

/**
 * The payment is named by its own id, so the call targets one payment rather than whichever the
 * trial has now.
 */
export const closeTrialPayment = (id: number, paymentId: number) =>
  workHttp.post(`/api/trials/${id}/payment-close`, { paymentId }, { repeatable: true });

export const uploadTrialImage = (scheduleId: number, localUri: string, name: string) =>
  uploadWorkImage(localUri, name, `/api/trials/attachments?scheduleId=${scheduleId}`);
