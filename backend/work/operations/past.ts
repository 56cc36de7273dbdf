// The channels' seeded reports and targets, written from the leads, trials and cards that the past really had.

import { BUSINESS, CHANNEL, PEOPLE } from '../../core/cast.ts';
import { backdated, dayOf, momentOf, thisMonth, today } from '../../core/clock.ts';
import { scatter } from '../../core/scatter.ts';
import { staffOf } from '../../core/staff.ts';
import { storesOf, type Store } from '../../core/stores.ts';
import { totalOf } from '../../core/sums.ts';
import { PRESENT } from '../../history/day.ts';
import { stateOf } from '../../platform/trial/trials.ts';
import { sampleOf } from '../targets/past.ts';
import type { Question } from './access.ts';
import { progressOf } from './channelTargets.ts';
import { cardsSold, leadsEntered, trialsBy } from './funnel.ts';
import { blocks, channelTargets, dailyReports, firstVersion, type DailyFigures } from './records.ts';

const businessId = BUSINESS.chenguang;
/**
 * The loop in `pastReports` runs down to 0, so this makes 63 reports, today's among them.
 */
const REPORTED_DAYS = 62;
/**
 * The current month is one of the three.
 */
const MONTHS = 3;

/** `budget` is in cents a day. */
// prettier-ignore
const ACCOUNTS = [
  { channelId: CHANNEL.shortVideo, account: '晨光体育官方号', budget: 8000, unit: 'people', definition: '短视频私信和表单留下电话的新客，当月首次办卡的人数' },
  { channelId: CHANNEL.reviewSite, account: '晨光门店团购页', budget: 4000, unit: 'orders', definition: '从点评咨询或买体验券到店的新客，当月首次办卡的单数' },
  { channelId: CHANNEL.referral, account: '会员社群', budget: 0, unit: 'yuan', definition: '老会员介绍来的新客，当月首次办卡的实收金额' },
] as const;

const WORK = [
  '拍了一条正手入门的教学短片，回复私信并把留资转给门店销售。',
  '更新团购页的体验课头图，逐条回复了新评价。',
  '在会员群发了老带新活动，整理报名名单交给门店。',
  '复盘近一周的投放，停掉点击低的两条素材，预算挪到教学类。',
  '跟拍晚间小班课，剪出学员前后对比的素材。',
  '回访买了体验券还没预约的客人，同步给销售跟进。',
  '和教练对了下周的选题，写好三条脚本。',
];

const ISSUES = [
  '周末体验课名额偏少，客人要等到下周。',
  '晚上的私信回复不及时，想排一个轮班。',
  '',
  '',
  '',
  '',
  '',
];

const author = () => ({ actorId: staffOf(PEOPLE.operations).id, sourceName: '每日工作登记' });

/** Answers an account's figures of a day. Not everyone who asked left a number, so more came in than became leads. */
function diaryOf({ channelId, budget }: (typeof ACCOUNTS)[number]) {
  const storeIds = storesOf(businessId).map(({ id }) => id);
  // One question covers the whole span. Its results are grouped by day here, so the function
  // returned below just looks a day up.
  const asked: Question = {
    businessId,
    storeIds,
    from: today(-REPORTED_DAYS),
    to: today(),
    channelIds: [channelId],
  };
  const leads = Map.groupBy(leadsEntered(asked), ({ createdAt }) => dayOf(createdAt));
  const booked = Map.groupBy(trialsBy('booking', asked), ({ createdAt }) => dayOf(createdAt));
  // Trials count as experiences on the day of their lesson and only once completed, while
  // invitations go by the day of booking.
  const completed = trialsBy('lesson', asked).filter((trial) => stateOf(trial) === 'completed');
  const tried = Map.groupBy(completed, ({ seat }) => dayOf(seat.session.startsAt));
  const sold = Map.groupBy(cardsSold(asked), ({ day }) => day);

  return (day: string, ago: number): DailyFigures => {
    // The day, the channel and the stream all go into the seed, so the three made-up figures of a
    // block do not move together.
    const luck = (stream: number) => scatter(ago * 3.1 + channelId * 17 + stream);
    const contacts = leads.get(day)?.length ?? 0;
    const sales = sold.get(day) ?? [];
    // Today's is begun: nothing has been posted or paid for yet.
    const isWhole = ago > 0;
    // Nulls stand for figures left blank: an account without a budget, or a day without a sale.
    // With a budget of 8000 and a luck of 0.5, the spend is 8000 * 0.85 = 6800. `incoming` starts
    // from `contacts` and only adds to it.
    return {
      publishedContent: isWhole ? Math.floor(luck(1) * 3) : null,
      budget: budget || null,
      spend: isWhole && budget ? Math.round(budget * (0.7 + 0.3 * luck(2))) : null,
      incoming: contacts + (isWhole ? Math.floor(luck(3) * 4) : 0),
      contacts,
      invitations: booked.get(day)?.length ?? 0,
      experiences: tried.get(day)?.length ?? 0,
      deals: sales.length || null,
      dealAmount: totalOf(sales) || null,
    };
  };
}

export function pastReports(): void {
  // Each diary is built once, before the loop, as building it goes through all leads, trials and
  // sales of the span.
  const diaries = ACCOUNTS.map((account) => ({ ...account, figuresOn: diaryOf(account) }));
  const by = author();
  // From the oldest day to today, so that later days are added later.
  for (let ago = REPORTED_DAYS; ago >= 0; ago -= 1) {
    const date = today(-ago);
    // A report row holds no time of its own, so it is added outside `backdated`. Its group key
    // ends in `ago` padded to twelve digits, such as `000000000005` for five days ago.
    const { id: reportId } = dailyReports.add({
      businessId,
      groupKey: `r${date.replaceAll('-', '')}-${String(ago).padStart(12, '0')}`,
      date,
      storeId: null,
      createdBy: by.actorId,
      note: ago > 0 ? (WORK[ago % WORK.length] ?? '') : '排好今天的发布和投放，其余数字下班前补齐。',
      issues: ago > 0 ? (ISSUES[Math.floor(scatter(ago) * ISSUES.length)] ?? '') : '',
      evidence: ago % WORK.length === 0 && ago > 0 ? [`https://video.example.com/chenguang/${date}`] : [],
    });
    // Filed between 21:30 and 21:49: 25 days ago gives 25 % 20 = 5, so 21:35. The minimum keeps
    // today's report from being dated after the present.
    backdated(Math.min(PRESENT, momentOf(date, 21 * 60 + 30 + (ago % 20))), () => {
      for (const { channelId, account, figuresOn } of diaries) {
        // `firstVersion` stamps the version with `now()`, so it has to be called inside the
        // callback.
        blocks.add({ businessId, reportId, channelId, account, ...firstVersion(figuresOn(date, ago), by) });
      }
    });
  }
}

/**
 * Runs for one store at a time and passes over those of other businesses.
 */
export function afterHistory(store: Store): void {
  if (store.businessId !== businessId) return;
  const by = author();
  for (let back = 0; back < MONTHS; back += 1) {
    const date = `${thisMonth(-back)}-01`;
    for (const { channelId, account, unit, definition } of ACCOUNTS) {
      // The unit decides what `newCustomer` measures, so the target below is compared with
      // progress of the same kind.
      const reached = progressOf({ ...sampleOf(store.id, back), businessId, channelIds: [channelId] }, unit);
      // With fewer than two leads there is no target for this account and month.
      if (reached.incoming < 2) continue;
      // Sets the aim around what was reached. If `scatter` gives 0.5 the factor is 1: 10 becomes
      // 11, and 30000 in steps of 2000 becomes (15 + 1) * 2000 = 32000. The added step keeps an
      // aim above zero even where nothing was reached.
      const aim = (value: number, step = 1) =>
        (Math.round((value * (0.7 + 0.6 * scatter(value + channelId + back))) / step) + 1) * step;
      const data = {
        incomingTarget: aim(reached.incoming),
        invitationTarget: aim(reached.invitations),
        newCustomerTarget: aim(reached.newCustomer, unit === 'yuan' ? 2000 : 1),
        newCustomerUnit: unit,
        definition,
        note: '',
      };
      // Written at 10:00 on the first of the month, or at the present if that hour has not come
      // yet.
      backdated(Math.min(PRESENT, momentOf(date, 10 * 60)), () =>
        channelTargets.add({
          businessId,
          storeId: store.id,
          channelId,
          account,
          date,
          ...firstVersion(data, by),
        }),
      );
    }
  }
}
