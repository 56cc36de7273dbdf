/*
 * Builds trial lessons from twelve days and more back up to tomorrow, and fills them from one
 * table of guests. `seed` places a lesson for each day in use, `book` opens the guest's member
 * file and places the trial, and `play` carries the guest to the end given in their row. Lesson
 * ids follow the order of the days, so today and tomorrow must come first to match `TRIAL_LESSON`.
 * The steps run under backdated clocks, which gives records and log entries moments that fit the
 * story.
 */
import { CHANNEL, PEOPLE, STORE } from '../../core/cast.ts';
import { backdated, HOUR, MINUTE, momentOf, now, today } from '../../core/clock.ts';
import { payOrder } from '../../core/ledger.ts';
import { logOperation } from '../../core/log.ts';
import { openFileByPhone } from '../../core/memberFiles.ts';
import { staffMembers, staffOf } from '../../core/staff.ts';
import { orderCard } from '../../platform/cards/buying.ts';
import { CARD_TYPE } from '../../platform/cards/cast.ts';
import { cardTypes, type CardItem } from '../../platform/cards/records.ts';
import { COURSE } from '../../platform/course/cast.ts';
import { completeLesson, placeLesson } from '../../platform/course/planning.ts';
import { courses, type Lesson } from '../../platform/course/records.ts';
import { orderOf } from '../../platform/signup/records.ts';
import { periodOn } from '../../platform/signup/seeding.ts';
import { callRoll, cancelEnrollment } from '../../platform/signup/signups.ts';
import { writeFeedback } from '../../platform/training/records.ts';
import { placeTrial, type Trial, type TrialDraft } from '../../platform/trial/trials.ts';
import { TRIAL, TRIAL_LESSON } from './cast.ts';

const storeId = STORE.chaoyang;
const FEE = 9900;
/**
 * Handed out in turn by row: rows 0 and 4 both get the first.
 */
const CHANNELS = [CHANNEL.reviewSite, CHANNEL.referral, CHANNEL.shortVideo, CHANNEL.street];

/**
 * The member id is missing because `book` finds it by opening the guest's file.
 */
interface Guest extends Omit<TrialDraft, 'memberId'> {
  /** Of the lesson, counted from today. */
  day: number;
  /**
   * Without an end the trial stays booked with any fee paid; 'unpaid' also stays booked but leaves
   * the order open. 'bought' includes having been present.
   */
  end?: 'unpaid' | 'cancelled' | 'absent' | 'present' | 'bought';
  feedback?: string;
  internal?: string;
}

// prettier-ignore
const guestsOf = (colleagueId?: number): Guest[] => [
  { ...TRIAL.booked, day: 0, remark: '零基础，需要借拍' },
  { ...TRIAL.paid, day: 0, fee: { amount: 4900 }, place: { segment: 'second' }, remark: '送完孩子过来，只上后半节' },
  { ...TRIAL.unpaid, day: 1, fee: { amount: FEE }, end: 'unpaid', remark: '说到店前付' },
  { ...TRIAL.completed, day: -1, end: 'present', mode: 'external', voucher: { platform: '其他', code: 'GH20481637' }, remark: '公司工会发的体验券' },
  { ...TRIAL.converted, day: -12, fee: { amount: FEE }, end: 'bought', feedback: '球感很好，正手十分钟就能连续过网。建议从入门班开始，每周两次。', internal: '当场问了课时卡，想和同事一起报。' },
  { ...TRIAL.failed, day: -5, end: 'absent', remark: '电话没接，短信已发' },
  { ...TRIAL.canceled, day: -1, end: 'cancelled', remark: '临时出差' },
  { ...TRIAL.colleagues, day: 0, advisorId: colleagueId, remark: '老学员介绍' },
  { name: '方知远', day: -5, fee: { amount: FEE }, end: 'present', feedback: '有羽毛球底子，步伐快，手腕动作偏多，需要先固定拍面。', internal: '在比较另一家的价格，周末再联系。' },
  { name: '白若琳', day: -5, end: 'present', advisorId: colleagueId, feedback: '协调性不错，体能稍弱，适合小班慢节奏。' },
  { name: '谭一鸣', day: -12, end: 'bought', advisorId: colleagueId, feedback: '大学打过一年，恢复很快，可以直接进进阶班。' },
  { name: '毛佳怡', day: -12, end: 'present', feedback: '第一次拿拍，学得认真，下次重点练击球点。' },
  { name: '骆子安', day: -40, fee: { amount: FEE }, end: 'present', feedback: '力量足，控制还不够。', internal: '住得远，暂时不考虑办卡。' },
];

export function seed(): void {
  const advisorId = staffOf(PEOPLE.advisor).id;
  const coachId = staffOf(PEOPLE.coach).id;
  // Rows that carry this id override the default advisor, even when nobody is found and it is
  // undefined.
  const guests = guestsOf(staffMembers.find(({ name }) => name === '刘思远')?.id);
  // The set keeps the order of first appearance: 0, 1, -1, -12, -5, -40. With the index added,
  // today becomes 47001, tomorrow 47002 and yesterday 47003. The leading 0 and 1 hold the first
  // two in place however the rows are sorted.
  const days = [...new Set([0, 1, ...guests.map(({ day }) => day)])];

  days.forEach((day, index) => {
    const period = periodOn(day, [8, 9]);
    // Two days before the lesson, or before today for one still to come: day -5 gives -7, day 1
    // gives -2.
    const bookedOn = today(Math.min(day, 0) - 2);
    // Placed at 9:20, ahead of the earliest booking at 10:00.
    const lesson = backdated(momentOf(bookedOn, 9 * 60 + 20), () =>
      placeLesson({
        ...period,
        id: TRIAL_LESSON.today + index,
        course: courses.need(COURSE.beginners),
        name: '新手网球体验专场',
        storeId,
        places: 6,
        trialPrice: FEE,
        hidden: true,
        coachIds: [coachId],
        typedPlace: '教学练习场',
        createdBy: staffOf(PEOPLE.academic).id,
      }),
    );
    // `number` is the row in the whole table, not within the day. It spaces the bookings 37
    // minutes apart, so row 0 books at 10:00 and row 2 at 11:14, and it numbers the guests that
    // `TRIAL` does not name from 7009 on.
    guests.forEach((guest, number) => {
      if (guest.day !== day) return;
      // The guest is spread last so that an id or advisor of their own wins over the defaults.
      const draft = { id: TRIAL.booked.id + number, coachId, advisorId, ...guest };
      // Tomorrow's guest booked today.
      const bookedAt = Math.min(now(), momentOf(day > 0 ? today() : bookedOn, 10 * 60 + number * 37));
      play(
        backdated(bookedAt, () => book(lesson, draft, number)),
        guest,
      );
    });
    // Comes after the loop over the guests, so their roll is called before the lesson is
    // completed. Lessons of today and tomorrow stay open.
    if (day < 0) backdated(lesson.endsAt + 5 * MINUTE, () => completeLesson(lesson, coachId));
  });
}

function book(lesson: Lesson, guest: Guest, number: number): Trial {
  // Takes the fields of the story out of the draft, so that `placeTrial` gets only what belongs to
  // a trial.
  const { day: _day, end, feedback: _feedback, internal: _internal, fee, ...draft } = guest;
  const { name, advisorId } = draft;
  const entries = { name, advisorId, channelId: CHANNELS[number % CHANNELS.length] };
  // Each row's file is a day older than the one before, from 150 days back. The number grows with
  // the row, so no two guests share one; it keeps its length up to row 21.
  const { memberId } = backdated(momentOf(today(-150 - number), 15 * 60), () =>
    openFileByPhone(`158${10_627_394 + number * 4_173_829}`, storeId, entries),
  );
  // A fee may be paid until the lesson starts, which keeps tomorrow's unpaid trial open until
  // then. A row without a fee passes undefined.
  const trial = placeTrial(lesson, {
    ...draft,
    memberId,
    bookedBy: advisorId,
    fee: fee && { ...fee, payBy: lesson.startsAt, channelId: entries.channelId },
  });
  const order = orderOf(trial.seat);
  // The clock stands at the booking here, so a guest who booked at 10:00 pays at 10:02.
  if (order && end !== 'unpaid') backdated(now() + 2 * MINUTE, () => payOrder(order, { method: 'wechat' }));
  return trial;
}

function play(trial: Trial, { end, feedback, internal }: Guest): void {
  const { seat, coachId, advisorId } = trial;
  const { startsAt, endsAt } = seat.session;
  if (!end || end === 'unpaid') return;
  // Returns before the roll call: a seat given up 14 hours ahead is neither present nor absent.
  if (end === 'cancelled') {
    const cause = { staffId: advisorId ?? undefined, remark: '名额已释放' };
    return backdated(startsAt - 14 * HOUR, () => cancelEnrollment(seat, cause));
  }
  backdated(startsAt + 3 * MINUTE, () =>
    callRoll(seat, end === 'absent' ? end : 'present', coachId ?? undefined),
  );
  // A guest who was present but has no feedback in their row is left for the coach's list of
  // feedback to write.
  backdated(endsAt + 20 * MINUTE, () => {
    if (!feedback) return;
    writeFeedback(seat, { content: feedback, images: [] });
    trial.feedbackAt = now();
    logOperation('trial', trial.id, 'trial.coachFeedback', { staffId: coachId });
  });
  // Forty minutes after the coach's feedback, so the log reads in that order. The card is ordered
  // and paid at the same moment, which turns the trial into a converted one.
  backdated(endsAt + HOUR, () => {
    if (internal) {
      trial.internalFeedback = internal;
      logOperation('trial', trial.id, 'trial.internalFeedback', { staffId: advisorId });
    }
    if (end !== 'bought') return;
    const type = cardTypes.need(CARD_TYPE.lessons);
    const { order } = orderCard(seat.memberId, type, type.items[0] as CardItem, { opening: 'at-once' });
    payOrder(order, { method: 'wechat' });
  });
}
