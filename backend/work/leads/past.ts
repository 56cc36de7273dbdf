// Leads of the seeded past. Each is called, some come for a trial, and some of those buy; the rest go to the pool.

import { MINUTE, now } from '../../core/clock.ts';
import type { Store } from '../../core/stores.ts';
import { tradeOf } from '../../history/clubs.ts';
import { meetStranger, takeOn, type Habit } from '../../history/customers.ts';
import { duringDay, later, Luck, pastDayOf, PRESENT, type PastDay } from '../../history/day.ts';
import { daysBetween } from '../../platform/cards/standing.ts';
import type { Trial } from '../../platform/trial/trials.ts';
import { placeCall, withLead } from '../calls/seed.ts';
import { sellPastCard } from '../cards/past.ts';
import { expectGuest } from '../trials/past.ts';
import { changeLead, dropLead, enterLead, followLead } from './following.ts';
import { FOLLOW_STATUS, FOLLOW_TYPE } from './records.ts';

/**
 * Each habit has one fixed category, so a lead's category agrees with the enquiry picked for it
 * below.
 */
const CATEGORY_OF: Record<Habit, number> = { lessons: 1, courts: 2, plays: 3 };

const ENQUIRIES: Record<Habit, string[]> = {
  lessons: [
    '零基础，想每周固定上两次课，问了小班的价格。',
    '大学时打过，想系统纠正动作，只有晚上有空。',
    '朋友在这里上课，推荐过来的，想先试一节。',
    '想运动减脂，问有没有适合初学者的班。',
  ],
  courts: [
    '和同事每周打一次，问晚场好不好订。',
    '刚搬到附近，想了解储值卡的折扣。',
    '想订周末上午的固定场，问能不能长期保留。',
  ],
  plays: ['一个人想找球友，问畅打局的水平和人数。', '下班后想来打，问月卡每周能来几次。'],
};

const AFTER_TRIAL = [
  '体验完觉得教练讲得清楚，回去看一下时间安排。',
  '对场地很满意，觉得价格略高，介绍了本月的活动。',
  '体验不错，想约朋友一起报名。',
];

const REFUSALS = [
  '离家太远，选了别的场馆。',
  '多次联系未回复。',
  '预算不够，暂时不考虑。',
  '最近出差多，时间排不开。',
];

/**
 * Plays one lead from first call to sale or drop. What lies ahead is scheduled with `later` or
 * left to `onBooked`, so the function returns long before the story ends.
 */
function story(store: Store, day: PastDay, luck: Luck): void {
  // Followed by today's advisors: only the leads in `cast.ts` belong to one who has left.
  const stranger = meetStranger(store, pastDayOf(0), luck);
  const { name, phone, gender, habit, advisorId: staffId, channelId } = stranger;
  const tries = luck.chance(0.72);
  // Drawn for everybody, but it counts only for those who try and turn up: 0.72 × 0.64 makes about
  // 46 buyers in 100 at most.
  const buys = luck.chance(0.64);
  const lead = enterLead({
    businessId: store.businessId,
    storeId: store.id,
    name,
    phone,
    gender,
    channelId,
    advisorId: staffId,
    category: CATEGORY_OF[habit],
    intention: luck.pick(tries ? [1, 2, 2, 3] : [3, 4, 4, 5]),
  });
  // The status is changed first because `followLead` copies the lead's rating into the history;
  // the other way round, each entry would show the previous status.
  const say = (followStatus: number, followType: number, content: string, nextFollowAt: number) =>
    followLead(changeLead(lead, { followStatus }), { staffId, followType, content, nextFollowAt });
  const giveUp = (moment: number) => later(moment, () => dropLead(lead, staffId, luck.pick(REFUSALS)));
  const bookedAt = luck.moment(day, 10, 19, 1);
  const givenUpAt = luck.moment(day, 10, 19, 12);

  const talkSeconds = 60 + luck.count(luck.next() * 200);
  placeCall({ ...withLead(lead), direction: 'out', startedAt: now() - 6 * MINUTE, talkSeconds });
  // The next contact is set to the moment when the story goes on: the booking, or the day of
  // giving up.
  say(FOLLOW_STATUS.toBook, FOLLOW_TYPE.phone, luck.pick(ENQUIRIES[habit]), tries ? bookedAt : givenUpAt);
  if (!tries) return giveUp(givenUpAt);

  // Runs once the trial is booked; `comes` tells whether the guest will turn up.
  function onBooked({ seat: { session }, coachId }: Trial, comes: boolean): void {
    const dayOfTrial = pastDayOf(daysBetween(session.startsAt, PRESENT));
    // Days from trial to decision: a few for a buyer, 9 for a no-show or somebody who does not
    // buy.
    const wait = comes && buys ? 1 + luck.count(luck.next() * 3) : 9;
    const decidedAt = luck.moment(dayOfTrial, 10, 19, wait);
    const next = comes ? session.endsAt : decidedAt;
    say(FOLLOW_STATUS.booked, FOLLOW_TYPE.wechat, '已约好体验课，发了定位和停车指引。', next);
    if (comes) {
      later(session.endsAt + 10 * MINUTE, () =>
        say(FOLLOW_STATUS.tried, FOLLOW_TYPE.visit, luck.pick(AFTER_TRIAL), decidedAt),
      );
    }
    if (!comes || !buys) return giveUp(decidedAt);
    // `ago` counts backwards, so waiting is subtracted: a trial 20 days ago and a wait of 2 give a
    // sale 18 days ago.
    const dayOfSale = pastDayOf(dayOfTrial.ago - wait);
    // The stranger becomes a member only when this runs, not at booking.
    later(decidedAt, () =>
      sellPastCard(store, dayOfSale, takeOn(store, stranger), luck, coachId ?? undefined),
    );
  }
  expectGuest(store, { stranger, bookedAt, onBooked });
}

export function pastDay(store: Store, day: PastDay): void {
  const luck = new Luck(store, day, 3);
  for (let left = luck.count(tradeOf(store).leads * day.growth); left > 0; left -= 1) {
    // Every lead draws from its own `Luck`, with 171 for the last and 242 for the one before, so a
    // longer story does not shift the draws of the next.
    const own = new Luck(store, day, 100 + left * 71);
    duringDay(day, own, () => story(store, day, own));
  }
}
