// Leads of the seeded past. Each is called, some come for a trial, and some of those buy; the rest go to the pool.

import type { Store } from '../../core/stores.ts';
import { tradeOf } from '../../history/clubs.ts';
import { meetStranger, takeOn, type Habit } from '../../history/customers.ts';
import { duringDay, later, Luck, pastDayOf, PRESENT, type PastDay } from '../../history/day.ts';
import { daysBetween } from '../../platform/cards/standing.ts';
import { sellPastCard } from '../cards/past.ts';
import { changeLead, dropLead, enterLead, followLead } from './following.ts';
import { FOLLOW_STATUS, FOLLOW_TYPE } from './records.ts';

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

function story(store: Store, day: PastDay, luck: Luck): void {
  const stranger = meetStranger(store, day, luck);
  const { name, phone, gender, habit, advisorId: staffId, channelId } = stranger;
  const [comes, buys] = [luck.chance(0.7), luck.chance(0.6)];
  const lead = enterLead({
    businessId: store.businessId,
    storeId: store.id,
    name,
    phone,
    gender,
    channelId,
    advisorId: staffId,
    category: CATEGORY_OF[habit],
    intention: luck.pick(comes ? [1, 2, 2, 3] : [3, 4, 4, 5]),
  });
  const say = (followStatus: number, followType: number, content: string, nextFollowAt: number) =>
    followLead(changeLead(lead, { followStatus }), { staffId, followType, content, nextFollowAt });
  const inDays = (days: number) => luck.moment(day, 10, 19, days);
  const [bookedAt, triedAt, soldAt, givenUpAt] = [
    inDays(1),
    inDays(3),
    inDays(4 + luck.count(luck.next() * 3)),
    inDays(12),
  ];

  say(FOLLOW_STATUS.toBook, FOLLOW_TYPE.phone, luck.pick(ENQUIRIES[habit]), comes ? bookedAt : givenUpAt);
  if (comes) {
    later(bookedAt, () =>
      say(FOLLOW_STATUS.booked, FOLLOW_TYPE.wechat, '已约好到店体验的时间，发了定位和停车指引。', triedAt),
    );
    later(triedAt, () =>
      say(FOLLOW_STATUS.tried, FOLLOW_TYPE.visit, luck.pick(AFTER_TRIAL), buys ? soldAt : givenUpAt),
    );
  }
  if (comes && buys) {
    const dayOfSale = pastDayOf(daysBetween(soldAt, PRESENT));
    later(soldAt, () => sellPastCard(store, dayOfSale, takeOn(store, stranger), luck));
  } else {
    later(givenUpAt, () => dropLead(lead, staffId, luck.pick(REFUSALS)));
  }
}

export function pastDay(store: Store, day: PastDay): void {
  const luck = new Luck(store, day, 3);
  for (let left = luck.count(tradeOf(store).leads * day.growth); left > 0; left -= 1) {
    const own = new Luck(store, day, 100 + left * 71);
    duringDay(day, own, () => story(store, day, own));
  }
}
