/*
 * Takes trial applications from members and shows each member how theirs stands. `apply` files one
 * after checking name, code and duplicates; later `arrange`, reached here through a lever, books a
 * seat under the applicant's number. Nothing is written back to the application: its status is
 * worked out from the trials found by phone and store whenever it is read.
 */
import { PEOPLE, STORE } from '../../core/cast.ts';
import { DAY, isoText, momentOf, now, today } from '../../core/clock.ts';
import { openFileByPhone } from '../../core/memberFiles.ts';
import { refuse } from '../../core/refusal.ts';
import { stores } from '../../core/stores.ts';
import { optionalMember, requireMember } from '../../http/signIn.ts';
import type { Call, Subject } from '../../http/subject.ts';
import { spendCode } from '../../services/session/codes.ts';
import { lessons, type Lesson } from '../course/records.ts';
import { freeOf } from '../signup/places.ts';
import {
  announceTrial,
  fileApplication,
  trialApplications,
  trialFor,
  type TrialApplication,
} from './records.ts';
import { bookTrial } from './trials.ts';

/**
 * Status 2 means that a trial which is not cancelled exists for this phone at this store, 1 that
 * none does. Cancelling the trial thus puts the application back to 1 without any update.
 */
function applicationToWire(application: TrialApplication) {
  const seat = trialFor(application)?.seat;
  return {
    id: application.id,
    status: seat ? 2 : 1,
    trial_name: application.name,
    trial_phone: application.phone,
    preferred_time: application.preferredTime,
    level_text: application.level,
    remark: application.remark,
    created_at: isoText(application.createdAt),
    // Somebody who applied with another person's number cannot open that person's order.
    platform_order_id: seat?.memberId === application.memberId ? seat.orderId : undefined,
  };
}

/** Seats the applicant at the lesson's trial price, to be paid by the time it starts. */
function arrange(application: TrialApplication, lesson: Lesson): void {
  const { name, phone, storeId } = application;
  // Refusing here, before the file is opened, keeps a repeated call from touching member files.
  if (trialFor(application)) refuse('该申请已安排体验课');
  // The seat belongs to the member whose file carries this phone, who need not be the one who
  // applied.
  const { memberId } = openFileByPhone(phone, storeId, { name });
  const fee = { amount: lesson.trialPrice, payBy: lesson.startsAt };
  // `bookTrial` refuses a cancelled lesson, a guest already on its list or a full one, so the
  // announcement goes out only for a seat that exists.
  announceTrial(bookTrial(lesson, { memberId, name, fee }));
}

function apply(call: Call): void {
  const memberId = requireMember(call).id;
  const storeId = stores.need(call.int('stadium_id'), ({ closed }) => !closed).id;
  // A name of spaces alone trims to an empty string and is refused. This comes before the code is
  // spent, so a forgotten name does not use it up.
  const name = call.text('trial_name').trim() || refuse('请填写体验人姓名');
  const phone = call.text('trial_phone');
  // The code comes first: without it, nobody learns whether a number has applied.
  spendCode('login', phone, call.text('sms_code'));
  // One application for each phone and store, whoever filed it and whatever became of it since.
  if (trialApplications.find((earlier) => earlier.storeId === storeId && earlier.phone === phone)) {
    refuse('该手机号已在本门店申请过体验课');
  }
  // Filing also runs the watchers, which is how the staff's side hears of it.
  fileApplication({
    memberId,
    storeId,
    courseId: call.int('course_id'),
    lessonId: call.int('schedule_id'),
    name,
    phone,
    preferredTime: call.text('preferred_time'),
    level: call.text('level_text'),
    remark: call.text('remark'),
    createdAt: now(),
  });
}

export const trial: Subject = {
  seed() {
    const { id, name, phone } = PEOPLE.regular;
    // Added to the table directly, so no watcher hears of it. The time is minute 20 * 60 + 12 of
    // yesterday, which is 20:12.
    trialApplications.add({
      memberId: id,
      storeId: STORE.wangjing,
      courseId: 0,
      lessonId: 0,
      name,
      phone,
      preferredTime: '周末上午',
      level: '零基础',
      remark: '',
      createdAt: momentOf(today(-1), 20 * 60 + 12),
    });
  },
  routes: {
    'POST /v1/platform/trial_application/apply': apply,
    'GET /v1/platform/trial_application/get'(call) {
      const asker = optionalMember(call);
      // A call with 0 for the course or lesson accepts whatever the application holds. A call for
      // course 7 finds only applications for course 7, not those filed with 0. Without a signed-in
      // member the id is undefined and nothing matches.
      const latest = trialApplications
        .where(({ memberId, storeId }) => memberId === asker?.id && storeId === call.int('stadium_id'))
        .filter(({ courseId }) => [0, courseId].includes(call.int('course_id')))
        .findLast(({ lessonId }) => [0, lessonId].includes(call.int('schedule_id')));
      return { trial_application: latest && applicationToWire(latest) };
    },
  },
  levers: {
    'trial-is-arranged': {
      about:
        'The store seats the latest trial applicant `memberId` in its next lesson with room and a fee, a day or more ahead.',
      example: { memberId: PEOPLE.regular.id },
      pull(input) {
        // The application added last wins, even if it is already arranged; `arrange` then refuses
        // it.
        const application =
          trialApplications.where(({ memberId }) => memberId === input.int('memberId')).at(-1) ??
          refuse('体验申请不存在');
        // The start must lie strictly more than a day ahead. The room test matches the one in
        // `checkRoomForTrial`, which would refuse a full lesson, and sorting by start makes the
        // first element the soonest.
        const [next] = lessons
          .ofStore(application.storeId)
          .filter((lesson) => lesson.startsAt > now() + DAY && lesson.trialPrice > 0 && freeOf(lesson) > 0)
          .sort((a, b) => a.startsAt - b.startsAt);
        arrange(application, next ?? refuse('近期没有可安排的课程'));
      },
    },
  },
};
