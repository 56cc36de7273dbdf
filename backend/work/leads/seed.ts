/*
 * Makes up the example leads with their follow-ups, one card sale, and the tags and groups of each
 * business. `seed` first runs `seedLeads`, which lays down a few leads with fixed roles, then
 * whole batches, then some that lapsed or were dropped. They all pass through `seedLead`, which
 * uses the same functions as the real requests, with the clock set back by `onDay`. Days are
 * counted from today, so the data keeps its age whenever it is made. A lead's index picks its
 * name, phone, channel and times, and so must not be used twice.
 */
import { BUSINESS, CHANNEL, PEOPLE, STORE } from '../../core/cast.ts';
import { channelsOf } from '../../core/channels.ts';
import { backdated, momentOf, now, today } from '../../core/clock.ts';
import { payOrder } from '../../core/ledger.ts';
import { inTurn } from '../../core/scatter.ts';
import { staffMembers, staffOf } from '../../core/staff.ts';
import { stores } from '../../core/stores.ts';
import { orderCard } from '../../platform/cards/buying.ts';
import { CARD_TYPE } from '../../platform/cards/cast.ts';
import { cardTypes } from '../../platform/cards/records.ts';
import { LEAD } from './cast.ts';
import { changeLead, dropLead, enterLead, followLead, openFileOfLead } from './following.ts';
import { FOLLOW_STATUS, FOLLOW_TYPE, groups, LEAD_TYPE, tags, type Lead } from './records.ts';

const { toBook, booked, tried, trialCancelled, runningLow, usedUp, idle, expiring } = FOLLOW_STATUS;

/** Within working hours; today, by the present, however early that is. */
const onDay = <T>(daysBack: number, index: number, work: () => T) =>
  backdated(Math.min(now(), momentOf(today(-daysBack), 570 + ((index * 47) % 600))), work);

/**
 * A negative number gives a day gone by, which is how some leads come to be overdue.
 */
const dueIn = (days: number) => momentOf(today(days), 600);

const FAMILY_NAMES = [...'张李杨黄徐胡朱林郭罗谢董萧程潘田姜范石'];

// A man's, a woman's, and so on.
const GIVEN_NAMES =
  '宇航 欣怡 俊杰 雨桐 志强 晓彤 明哲 婉婷 嘉伟 梦洁 博文 丽华 天佑 诗涵 建军 若曦 一帆 佳宁'.split(' ');

const ENQUIRIES: [category: number, content: string][] = [
  [1, '想给 8 岁的孩子报启蒙班，周末上午有空，比较关心教练资历。'],
  [2, '公司同事每周三晚上固定打球，问长期订场有没有折扣。'],
  [1, '成人零基础，住在附近，想先上一节体验课看看。'],
  [3, '刚搬来这边，打了两年球，想找水平相近的球友。'],
  [1, '有一定基础，想请私教改发球，工作日晚上方便。'],
  [4, '社区想合办一场亲子活动，约 30 组家庭，需要方案和报价。'],
  [2, '问周末下午的场地价格和停车，考虑办储值卡。'],
];

/**
 * For leads beyond `toBook`: their later contact speaks of a trial lesson, so the first enquiry
 * should be about lessons too, not about courts or events.
 */
const LESSON_ENQUIRIES = ENQUIRIES.filter(([category]) => category === 1);

/**
 * What was said when the lead reached its status. `toBook` has no entry, which leaves such a lead
 * with its first enquiry alone.
 */
const LATEST_WORD: Record<number, string> = {
  [booked]: '已约好体验课，提醒穿运动鞋，球拍门店提供。',
  [tried]: '体验课反馈不错，在小班和私教之间犹豫，等和家人商量。',
  [trialCancelled]: '临时出差取消了体验课，说回来后再约。',
  [runningLow]: '卡里快用完了，介绍了本月的续费赠课活动。',
  [usedUp]: '上一张卡已用完，想等天气合适再续。',
  [idle]: '最近加班多，一个多月没来，约了周末回来练一次。',
  [expiring]: '卡月底到期，提醒尽快约课，有意向续一年。',
};

/**
 * One of these statuses makes `seedLead` enter a renewal and leave out the first enquiry, since
 * the person is a customer already.
 */
const RENEWALS: number[] = [runningLow, usedUp, idle, expiring];

/**
 * A story may set any field of the lead, and what it sets wins over what the index would give.
 */
interface Story extends Partial<Lead> {
  storeId: number;
  daysBack: number;
  /** Who took the first call of a lead that nobody follows. */
  enteredBy?: number;
}

function seedLead(index: number, { daysBack, enteredBy, followStatus = toBook, ...fields }: Story): Lead {
  const { businessId } = stores.need(fields.storeId);
  const [category, enquiry] = inTurn(followStatus === toBook ? ENQUIRIES : LESSON_ENQUIRIES, index);
  const isRenewal = RENEWALS.includes(followStatus);
  // Who writes the follow-ups: the advisor, else whoever took the call, else the operations
  // person.
  const staffId = fields.advisorId ?? enteredBy ?? staffOf(PEOPLE.operations).id;
  // A lead without an advisor has no next contact. The others are spread from yesterday to a week
  // ahead, so that some are overdue and some are due today.
  const nextFollowAt = fields.advisorId ? dueIn(inTurn([2, 0, 5, 1, -1, 3, 7], index)) : null;
  // The order matters: `fields` comes last to override the rest. Gender alternates with the index
  // just as the given names do; their list has 18 entries, and an odd number would set the two at
  // odds once it starts over. The phone number keeps its eight digits after the prefix up to index
  // 94, and the highest in use is 76. A new lead is entered as `toBook` even if its story goes
  // further, because the later contact moves it on.
  const lead = onDay(daysBack, index, () =>
    enterLead({
      businessId,
      name: inTurn(FAMILY_NAMES, index * 7) + inTurn(GIVEN_NAMES, index),
      phone: `${inTurn(['159', '186', '150', '189', '152'], index)}${String(20_468_205 + index * 842_609)}`,
      gender: (index % 2) + 1,
      category,
      intention: inTurn([2, 3, 1, 2, 4, 3], index),
      channelId: inTurn(channelsOf(businessId), index * 5).id,
      leadType: isRenewal ? LEAD_TYPE.renewal : LEAD_TYPE.new,
      followStatus: isRenewal ? followStatus : toBook,
      ...fields,
    }),
  );
  const say = (content: string, followType: number, next: number | null) =>
    followLead(lead, { staffId, content, followType, nextFollowAt: next });
  const latest = LATEST_WORD[followStatus];
  // Halfway between entry and today, rounded up: 21 days back gives 11, 1 gives 1, and 0 stays
  // today.
  const laterDay = Math.ceil(daysBack / 2);
  if (!isRenewal) {
    // If a later contact follows, the enquiry plans it for the very day on which it takes place.
    // Otherwise the enquiry carries the date that is still open.
    const due = latest ? dueIn(-laterDay) : nextFollowAt;
    onDay(daysBack, index, () => say(enquiry, FOLLOW_TYPE.phone, due));
  }
  if (latest) {
    onDay(laterDay, index, () => {
      changeLead(lead, { followStatus });
      say(latest, FOLLOW_TYPE.wechat, nextFollowAt);
    });
  }
  return lead;
}

/**
 * Five contacts, 18, 15, 12, 9 and 6 days ago, each planning the next one three days on. The last
 * therefore asks for a contact three days ago that never came. The lead has to be entered more
 * than 18 days back.
 */
function seedLongHistory(lead: Lead, staffId: number) {
  const { phone, wechat, visit } = FOLLOW_TYPE;
  const contacts = [
    { followType: wechat, content: '加了微信，发了青少年班的课表和教练介绍。' },
    { followType: phone, content: '没接，晚些再打。', call: { direction: 'out', duration: 0 } },
    {
      followType: phone,
      content: '回电问能不能两个孩子一起上，可以安排。',
      call: { direction: 'in', duration: 186 },
    },
    { followType: visit, content: '带孩子来看了场地，对环境很满意。' },
    { followType: wechat, content: '孩子这周有考试，考完再定体验课的时间。' },
  ] as const;
  contacts.forEach((contact, index) => {
    const daysBack = 18 - index * 3;
    const nextFollowAt = dueIn(3 - daysBack);
    onDay(daysBack, index, () => followLead(lead, { ...contact, staffId, nextFollowAt }));
  });
}

/**
 * Takes the way of a real purchase: the file is opened first, as the order needs its member, and
 * the sale is credited to the lead's advisor and channel. Converting the lead is left to the
 * ledger's listener in subject.ts.
 */
function sellCard(lead: Lead) {
  const type = cardTypes.need(CARD_TYPE.courtValue);
  const { memberId } = openFileOfLead(lead, type.storeId);
  const credit = { advisorId: lead.advisorId, channelId: lead.channelId };
  payOrder(orderCard(memberId, type, inTurn(type.items, 0), { credit }).order, { method: 'wechat' });
}

/**
 * Stops the seeding when the name is missing, so that no lead ends up with an advisor who does not
 * exist.
 */
function staffIdOf(name: string): number {
  const staff = staffMembers.find((candidate) => candidate.name === name);
  if (!staff) throw new Error(`Nobody is called ${name}`);
  return staff.id;
}

function seedLeads() {
  const { chaoyang: storeId, haidian, wangjing, fengtai } = STORE;
  const advisorId = staffOf(PEOPLE.advisor).id;
  const senior = staffIdOf('刘思远');
  const left = staffIdOf('邓超群');
  const atFeiyu = staffIdOf('叶可欣');
  const own = { storeId, advisorId };

  const overdue = seedLead(0, {
    ...LEAD.overdue,
    ...own,
    daysBack: 21,
    gender: 2,
    channelId: CHANNEL.referral,
    inviterId: staffOf(PEOPLE.academic).id,
    otherPhones: ['13611084925'],
    remark: '双胞胎男孩，妈妈做决定。',
  });
  seedLongHistory(overdue, advisorId);
  seedLead(2, {
    ...LEAD.locked,
    ...own,
    daysBack: 1,
    channelId: CHANNEL.shortVideo,
    source: '秋季体验课视频',
  });
  const buyer = seedLead(1, { ...LEAD.converted, ...own, daysBack: 16 });
  // Five days ago, well after the lead was entered 16 days ago.
  onDay(5, 1, () => sellCard(buyer));
  seedLead(4, { ...LEAD.inPool, storeId, daysBack: 1 });
  seedLead(3, { ...LEAD.colleagues, storeId, advisorId: senior, daysBack: 3 });

  const mixed = [
    toBook,
    booked,
    toBook,
    tried,
    runningLow,
    toBook,
    trialCancelled,
    toBook,
    usedUp,
    toBook,
    expiring,
    idle,
  ];
  // `daysBack` is left out of the type because the loop works it out for each lead.
  const batches: [count: number, story: Omit<Story, 'daysBack'>][] = [
    [24, own],
    [8, { storeId, advisorId: senior }],
    [6, { storeId: haidian, advisorId: senior }],
    [4, { storeId, advisorId: staffOf(PEOPLE.manager).id }],
    [4, { storeId, advisorId: left, followStatus: tried }],
    [6, { storeId: wangjing, advisorId: staffOf(PEOPLE.withNotices).id }],
    [5, { storeId, followStatus: toBook }],
    [3, { storeId: haidian, followStatus: toBook }],
    [5, { storeId: fengtai, advisorId: atFeiyu }],
    [2, { storeId: fengtai, followStatus: toBook, enteredBy: atFeiyu }],
  ];
  // The leads above have used 0 to 4. The index runs on across the batches, so the first takes 5
  // to 28 and the second starts at 29.
  let index = 5;
  for (const [count, story] of batches) {
    for (const end = index + count; index < end; index += 1) {
      // The last two in each store's pool came in today.
      const daysBack = !story.advisorId && index >= end - 2 ? 0 : 2 + ((index * 5) % 23);
      // `story` is spread last, so a batch that names a status keeps it for all its leads, while
      // the others go through `mixed`.
      seedLead(index, { followStatus: inTurn(mixed, index), daysBack, ...story });
    }
  }

  const lapsed = { storeId, enteredBy: senior, daysBack: 70 };
  seedLead(index + 1, { ...lapsed, poolReason: 'no_trial' });
  seedLead(index + 2, { ...lapsed, poolReason: 'no_deal', followStatus: tried });
  seedLead(index + 3, { ...lapsed, poolReason: 'card_used', followStatus: usedUp });
  const dropped = seedLead(index + 4, { storeId, advisorId: senior, daysBack: 14 });
  onDay(6, index, () => dropLead(dropped, senior, '已经在别家报了名，暂时不考虑。'));
}

// prettier-ignore
const TAGS: [name: string, categoryType: number, groupName: string][] = [
  ['青少年', 1, '学员类型'], ['成人零基础', 1, '学员类型'], ['私教意向', 1, '学员类型'],
  ['固定场', 2, '订场习惯'], ['工作日晚场', 2, '订场习惯'], ['双打常客', 3, ''], ['企业客户', 4, ''],
];

export function seed(): void {
  seedLeads();
  for (const businessId of Object.values(BUSINESS)) {
    TAGS.forEach(([name, categoryType, groupName], index) => {
      // Seven tags, nine days apart, from 120 to 66 days ago. The list of tags sorts by this time,
      // so different values give it a fixed order.
      const createdAt = momentOf(today(index * 9 - 120), 600 + index * 37);
      tags.add({ businessId, name, categoryType, groupName, createdAt });
    });
    for (const name of ['青少年学员', '成人学员', '订场会员', '企业客户']) groups.add({ businessId, name });
  }
}
