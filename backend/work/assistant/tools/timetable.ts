// Lessons, plays and trials of some days.

import { momentOf, monthDay, now, today } from '../../../core/clock.ts';
import { stores } from '../../../core/stores.ts';
import { LESSON_STATUS } from '../../../platform/course/wire.ts';
import { PLAY_STATUS } from '../../../platform/groupplay/storePlays.ts';
import type { planToWire } from '../../plans/wire.ts';
import type { playToWire } from '../../plays/wire.ts';
import { STATUS as TRIAL_STATUS, type trialToWire } from '../../trials/wire.ts';
import type { Desk } from '../Desk.ts';
import { daysFrom, daysIn } from '../../../services/model/when.ts';
import { hoursIn, overlaps, type Hours } from '../hearing.ts';
import type { Tool } from '../records.ts';
import { branchOf, daysText, hoursText, money, paragraphs, storesText, table } from '../writing.ts';

/**
 * What lessons and plays have in common, so that one room check and one seat text serve both.
 */
type Session = Hours & Pick<ReturnType<typeof playToWire>, 'date' | 'stadiumId' | 'useCount' | 'totalCount'>;

/**
 * Words that ask for sessions one can still join; they turn on the hasRoom filter for lessons and
 * plays.
 */
const WITH_ROOM = /[空余]位|位[置子]|名额|没满|未满|[能可]报|没人报|缺人/;

/**
 * Reads days, hours and stores for all three tools, with today as the default. The hours are not
 * part of the query; each tool filters by them after fetching.
 */
function asked(desk: Desk, words: string) {
  const days = daysIn(words) ?? daysFrom(today());
  const hours = hoursIn(words);
  const some = desk.storesIn(words);
  return {
    hours,
    query: { ...days, stadiumId: some.map(({ id }) => id) },
    heading: `${storesText(some)} ${daysText(days)}${hours ? `${hoursText(hours)} ` : ''}`,
    // The date is left out when the heading already names a single day, and trim() removes the
    // space that this leaves in front.
    when: (day: string, time: Hours) =>
      `${days.dateStart === days.dateEnd ? '' : monthDay(day)} ${hoursText(time)}`.trim(),
    // The store is given only when several are being looked at; with one, the heading has named
    // it.
    where: (name: string) => (some.length > 1 ? branchOf({ name }) : undefined),
  };
}

/**
 * Free seats are not enough: the session must also start later than now, so a lesson under way
 * with 3 of 8 seats taken does not count.
 */
const hasRoom = ({ date, startMin, useCount, totalCount }: Session) =>
  useCount < totalCount && momentOf(date, startMin) > now();

/**
 * 8 of 10 reads 「8/10 余 2」; a session at its limit or above it reads as full, so the rest is never
 * shown as negative.
 */
const seatsText = ({ useCount, totalCount }: Session) =>
  useCount < totalCount
    ? `${useCount}/${totalCount} 余 ${totalCount - useCount}`
    : `${useCount}/${totalCount} 已满`;

/**
 * 课 directly followed by 时 does not count, as 课时 is about lesson units and not the timetable.
 */
export const lessons: Tool = {
  key: 'list_schedules',
  label: '查询教学计划',
  kind: 'read',
  hears: /课(?!时)|教学计划/,
  suggestion: '明天哪些课还有空位',
  run(desk, words) {
    const { query, hours, heading, when, where } = asked(desk, words);
    const wantsRoom = WITH_ROOM.test(words);
    // Asks for lessons that have not started, full ones included; that is a wider question than
    // the one for free seats, and the two can be combined.
    const stillToCome = /还有(?:几节|多少节?)?课|下一?节|接下来/.test(words);
    const coaches = desk.colleaguesIn(words).map(({ name }) => name);
    // Cancelled lessons are dropped whatever is asked. A coach matches when the name occurs
    // anywhere in coachName, and with several coaches named, one match is enough.
    const found = desk
      .get<ReturnType<typeof planToWire>[]>('/api/schedules', query)
      .filter((plan) => plan.status !== LESSON_STATUS.cancelled && overlaps(plan, hours))
      .filter((plan) => coaches.length === 0 || coaches.some((name) => plan.coachName.includes(name)))
      .filter((plan) => !stillToCome || momentOf(plan.date, plan.startMin) > now())
      .filter((plan) => !wantsRoom || hasRoom(plan));
    // In the coach portal the lessons are called the asker's own, even if the words name a
    // colleague.
    const whose = desk.acting.portal === 'coach' ? '你的' : coaches.map((name) => `${name}的`).join('');
    // 还 is left out of the opening when free seats are asked about, because that sentence already
    // ends in 还有空位.
    return {
      navigate: '/schedules',
      text: paragraphs(
        `${heading}${stillToCome && !wantsRoom ? '还' : ''}有 **${found.length}** 节${whose}课${wantsRoom ? '还有空位' : ''}。`,
        table(
          found.map((plan) => ({
            时间: when(plan.date, plan),
            课程: plan.name,
            报名: seatsText(plan),
            教练: plan.coachName,
            门店: where(stores.need(plan.stadiumId).name),
          })),
        ),
      ),
    };
  },
};

/**
 * 畅打 followed by 次卡 or 时段卡 means a card rather than a play, so the lookahead passes over it.
 */
export const plays: Tool = {
  key: 'list_plays',
  label: '查询约球',
  kind: 'read',
  hears: /约球|畅打(?!次卡|时段卡)/,
  suggestion: '明天的约球报名怎么样',
  run(desk, words) {
    const { query, hours, heading, when, where } = asked(desk, words);
    const wantsRoom = WITH_ROOM.test(words);
    // Full plays and those already begun stay in the list unless the words ask for free places.
    const found = desk
      .get<ReturnType<typeof playToWire>[]>('/api/plays', query)
      .filter((play) => play.status !== PLAY_STATUS.cancelled && overlaps(play, hours))
      .filter((play) => !wantsRoom || hasRoom(play));
    return {
      navigate: '/plays',
      text: paragraphs(
        `${heading}有 **${found.length}** 场约球${wantsRoom ? '还有空位' : ''}。`,
        table(
          found.map((play) => ({
            时间: when(play.date, play),
            约球: play.name,
            报名: seatsText(play),
            价格: money(play.price),
            门店: where(stores.need(play.stadiumId).name),
          })),
        ),
      ),
    };
  },
};

/**
 * Keyed by the trial's lifecycle, which is a separate field from the status that the filter below
 * checks.
 */
const TRIAL_STATES = {
  booked: '已预约',
  completed: '体验完成',
  converted: '已成单',
  failed: '体验失败',
  canceled: '已取消',
};

/**
 * Unlike lessons and plays, trials have no check for free seats; only the days, hours and stores
 * narrow them.
 */
export const trials: Tool = {
  key: 'list_trials',
  label: '查询体验预约',
  kind: 'read',
  hears: /体验/,
  suggestion: '本周有哪些体验课',
  run(desk, words) {
    const { query, hours, heading, when, where } = asked(desk, words);
    // Fetched as one page of up to 9999, sorted by time, and then turned round, so the rows stand
    // in the reverse of the order in which they arrive.
    const found = desk
      .get<{ list: ReturnType<typeof trialToWire>[] }>('/api/trials', {
        ...query,
        sort: 'time',
        pageSize: 9999,
      })
      .list.filter((trial) => trial.status !== TRIAL_STATUS.canceled && overlaps(trial, hours))
      .toReversed();
    return {
      navigate: '/trials',
      text: paragraphs(
        `${heading}有 **${found.length}** 个体验预约。`,
        table(
          found.map((trial) => ({
            时间: when(trial.scheduleDate, trial),
            学员: trial.trialNickname,
            状态: TRIAL_STATES[trial.lifecycle],
            课程: trial.scheduleName,
            门店: where(trial.stadiumName),
          })),
        ),
      ),
    };
  },
};
