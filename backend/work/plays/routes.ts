/*
 * Answers the staff's calls about plays, their enrollments and the waitlist. Each route first
 * settles who is calling and with which right, then looks up the play or enrollment within that
 * person's stores, and only then reads the remaining input and hands over to the code that does
 * the work. Results go out through the wire functions, so no stored record is sent as it is. The
 * routes keep no state of their own.
 */
import { paymentOf } from '../../core/ledger.ts';
import { requireFile } from '../../core/memberFiles.ts';
import { refuse } from '../../core/refusal.ts';
import { storeIdsOf } from '../../core/staff.ts';
import type { Input } from '../../http/Input.ts';
import { listPage } from '../../http/paging.ts';
import { requireRight } from '../../http/rights.ts';
import type { Call, Routes } from '../../http/subject.ts';
import { playTypesOf } from '../../platform/groupplay/playTypes.ts';
import { beginPlay, cancelPlay, finishPlay } from '../../platform/groupplay/running.ts';
import { PLAY_STATUS } from '../../platform/groupplay/storePlays.ts';
import { offerOf } from '../../platform/signup/places.ts';
import { orderOf } from '../../platform/signup/records.ts';
import {
  cancelWait,
  enrollMember,
  offerToWaitlist,
  signMany,
  signOne,
  cancelTransfer,
  type Answer,
} from './enrolling.ts';
import {
  enrollmentsIn,
  playerOf,
  playsAskedFor,
  requireEnrollment,
  requirePlanner,
  requirePlay,
  requireViewer,
  type PlayEnrollment,
} from './finding.ts';
import { enrollmentLogToWire, playLogToWire } from './logs.ts';
import { createPlay, updatePlay } from './planning.ts';
import { enrollmentToWire, playToWire, recordKindOf, SIGN_STATUS, typeToWire, waitToWire } from './wire.ts';

const requireEnroller = (call: Call) => requireRight(call, 'plays.play_enroll', 'play:enroll');
const requireSigner = (call: Call) => requireRight(call, 'plays.play_signin', 'play:signin');

/**
 * A remark of exactly `longest` characters passes. An empty one passes too, so routes that demand
 * a remark add their own refusal.
 */
function remarkIn(call: Call, longest: number): string {
  const remark = call.text('remark').trim();
  return remark.length > longest ? refuse(`备注最多 ${longest} 个字`) : remark;
}

/**
 * Looks the number up backwards in SIGN_STATUS. It takes any input, so it reads a whole call as
 * well as one item of a batch.
 */
const answerIn = (input: Input) =>
  (Object.keys(SIGN_STATUS) as Answer[]).find((answer) => SIGN_STATUS[answer] === input.int('signStatus')) ??
  refuse('签到状态不正确');

/**
 * The keyword must come in trimmed and in lower case. A member without a file has an empty name
 * here and can still be found by nickname, phone or the play's name.
 */
function matches(enrollment: PlayEnrollment, keyword: string): boolean {
  const { memberName, memberNickname, memberPhone } = playerOf(enrollment);
  return [memberName, memberNickname, memberPhone, enrollment.session.name].some((text) =>
    text.toLowerCase().includes(keyword),
  );
}

/**
 * Someone without an order, as on the waitlist, is placed by the moment they enrolled.
 */
const madeAt = (enrollment: PlayEnrollment) => orderOf(enrollment)?.createdAt ?? enrollment.createdAt;

function cardOf(enrollment: PlayEnrollment) {
  const order = orderOf(enrollment);
  return order && paymentOf(order)?.card?.cardId;
}

/**
 * A filter that is left out lets everything through, and those given must all hold. Equal moments
 * are ordered by id so that pages do not shift between calls.
 */
function listRecords(call: Call) {
  const acting = requireViewer(call);
  const typeId = call.int('playTypeId');
  const cardId = call.int('cardId');
  const kinds = call.list('kinds');
  const keyword = call.text('keyword').trim().toLowerCase();
  const onOffer = call.flag('transferring');
  // Asking for one play sets aside the stores and days of the call, but the play must still be in
  // one of the caller's stores.
  const plays = call.has('playId') ? [requirePlay(acting, call.int('playId'))] : playsAskedFor(call);
  const found = plays
    .filter((play) => !typeId || play.typeId === typeId)
    .flatMap(enrollmentsIn)
    .filter(
      (enrollment) =>
        (!onOffer || offerOf(enrollment)) &&
        (!cardId || cardOf(enrollment) === cardId) &&
        (kinds.length === 0 || kinds.includes(recordKindOf(enrollment))) &&
        (!keyword || matches(enrollment, keyword)),
    )
    .sort((a, b) => madeAt(b) - madeAt(a) || b.id - a.id);
  // Without a page the whole list is sent as a plain array.
  return call.has('page') ? listPage(call, found, enrollmentToWire) : found.map(enrollmentToWire);
}

export const routes: Routes = {
  'GET /api/plays/types'(call) {
    const { business, staff } = requireViewer(call);
    // Leaves out retired types and those of stores the caller does not work in; a type without a
    // store belongs to all of them.
    return playTypesOf(business.id)
      .filter(({ enabled, storeId }) => enabled && (storeId === null || storeIdsOf(staff).includes(storeId)))
      .map(typeToWire);
  },
  'GET /api/plays'(call) {
    requireViewer(call);
    return playsAskedFor(call).map(playToWire);
  },
  'GET /api/plays/records': listRecords,
  'GET /api/plays/waitlist'(call) {
    // Asks for the waitlist right itself, so the right to plan plays is not enough here as it is
    // for the other lists.
    requireRight(call, 'play_waitlist.view', 'play:record:view');
    // Whoever has waited stays in this list, also after getting a place, because the wait is kept
    // on the enrollment.
    return playsAskedFor(call)
      .flatMap(enrollmentsIn)
      .filter(({ wait }) => wait)
      .map(waitToWire);
  },
  'GET /api/plays/:id/orders': (call) =>
    enrollmentsIn(requirePlay(requireViewer(call), call.int('id'))).map(enrollmentToWire),
  'GET /api/plays/:id/logs': (call) => playLogToWire(requirePlay(requireViewer(call), call.int('id'))),
  'GET /api/plays/orders/:id/logs': (call) =>
    enrollmentLogToWire(requireEnrollment(requireViewer(call), call.int('id'))),

  'POST /api/plays': (call) => playToWire(createPlay(requirePlanner(call, 'create'), call.body)),
  'PATCH /api/plays/:id'(call) {
    const acting = requirePlanner(call, 'edit');
    updatePlay(acting, requirePlay(acting, call.int('id')), call.body);
  },
  'POST /api/plays/:id/status'(call) {
    const acting = requirePlanner(call, 'edit');
    const play = requirePlay(acting, call.int('id'));
    // Only beginning and finishing can be asked for by status. Calling a play off has a route of
    // its own, with another right and a required remark.
    if (call.int('status') === PLAY_STATUS.running) beginPlay(play, acting.staff.id);
    else if (call.int('status') === PLAY_STATUS.completed) finishPlay(play, acting.staff.id);
    else refuse('约球状态不正确');
  },
  'POST /api/plays/:id/cancel'(call) {
    const acting = requirePlanner(call, 'delete');
    const play = requirePlay(acting, call.int('id'));
    // A blank remark is empty after trimming and so is refused before anything is cancelled.
    return { pendingRefunds: cancelPlay(play, remarkIn(call, 255) || refuse('请输入备注'), acting.staff.id) };
  },

  'POST /api/plays/:id/enroll'(call) {
    const acting = requireEnroller(call);
    const play = requirePlay(acting, call.int('id'));
    const file = requireFile(call.int('memberId'), acting.business.id);
    // An enrollment without an order means that the member went to the waitlist, and the answer is
    // built on that. In the sales portal the caller is recorded as the advisor; elsewhere it is
    // the one on the member's file.
    const order = orderOf(
      enrollMember(play, file, {
        staffId: acting.staff.id,
        advisorId: acting.portal === 'sales' ? acting.staff.id : file.advisorId,
        allowWaitlist: call.flag('allowWaitlist'),
        remark: remarkIn(call, 255),
      }),
    );
    return { waitlist: !order, paid: order?.state === 'paid', order: order && { id: order.id } };
  },
  'POST /api/plays/waitlist/:id/cancel'(call) {
    const acting = requireRight(call, 'play_waitlist.play_cancel', 'play:cancel');
    const waiter = requireEnrollment(acting, call.int('id'));
    cancelWait(waiter, acting.staff.id, remarkIn(call, 200) || refuse('请输入备注'));
  },
  'POST /api/plays/orders/:id/sign'(call) {
    const acting = requireSigner(call);
    signOne(requireEnrollment(acting, call.int('id')), answerIn(call), acting.staff.id);
  },
  'POST /api/plays/:id/batch-sign'(call) {
    const acting = requireSigner(call);
    const play = requirePlay(acting, call.int('id'));
    // Every item is checked before the first is signed, so one bad item refuses the whole batch.
    // Each enrollment must belong to this very play. If one is sent twice, the map keeps the later
    // answer.
    const marks = call.records('items').map((item) => {
      const enrollment = requireEnrollment(acting, item.int('enrollmentId'));
      return enrollment.session === play
        ? ([enrollment, answerIn(item)] as const)
        : refuse('报名记录不属于该约球');
    });
    signMany(play, new Map(marks), acting.staff.id);
  },
  'POST /api/plays/orders/:id/transfer'(call) {
    // Offering a place and taking the offer back need the right to enroll, not the right to plan.
    const acting = requireEnroller(call);
    offerToWaitlist(requireEnrollment(acting, call.int('id')), acting.staff.id);
  },
  'POST /api/plays/orders/:id/transfer-cancel'(call) {
    const acting = requireEnroller(call);
    cancelTransfer(requireEnrollment(acting, call.int('id')), acting.staff.id);
  },
};
