/*
 * Fills one business with members who already have a past: a few with hand-written histories, then
 * 42 made by a loop. A member starts as a file from enrol, sell turns that file into a paid card,
 * and play spends the card on a court. The helpers take a number of days back and do their dated
 * work inside onDay, so records carry past times. A card must therefore be sold further back than
 * the hours it pays for.
 */
import { BUSINESS, CHANNEL, PEOPLE, STORE } from '../../core/cast.ts';
import { momentOf, now, onPastDay, today } from '../../core/clock.ts';
import { payOrder } from '../../core/ledger.ts';
import { memberFiles, type MemberFile } from '../../core/memberFiles.ts';
import { addMember } from '../../core/people.ts';
import { inTurn } from '../../core/scatter.ts';
import { staffMembers, staffOf } from '../../core/staff.ts';
import { placeCourtOrder } from '../../platform/booking/booking.ts';
import { freeSlots } from '../../platform/booking/cells.ts';
import { orderCard } from '../../platform/cards/buying.ts';
import { CARD_TYPE } from '../../platform/cards/cast.ts';
import { payByCard } from '../../platform/cards/paying.ts';
import { cardTypes, type HeldCard } from '../../platform/cards/records.ts';
import { contractsOf, signContract } from '../../platform/esign/contracts.ts';
import { SCRAWL } from '../../platform/esign/document.ts';
import { FOLLOW_TYPE, followUps, groupsOf, tagsOf } from '../leads/records.ts';
import { MEMBER, PENDING_PHONE_CHANGE } from './cast.ts';
import { logChange } from './editing.ts';
import { changeProfile, phoneChanges, type Profile } from './records.ts';

const { chaoyang, haidian } = STORE;
const { courtValue, courtUses, lessons, playUses, playMonths, gold, withContract, haidianValue } = CARD_TYPE;
const businessId = BUSINESS.chenguang;

/** Within the opening hours of a day that has passed. */
const onDay = <T>(daysBack: number, work: () => T) =>
  onPastDay(daysBack, 600 + ((daysBack * 53) % 560), work);

const groupId = (name: string) => groupsOf(businessId).find((group) => group.name === name)?.id ?? null;

/**
 * The ids come in the order of the business's own tags, not of the names asked for, and a name
 * without a tag is dropped silently.
 */
const tagIds = (...names: string[]) =>
  tagsOf(businessId).flatMap(({ id, name }) => (names.includes(name) ? id : []));

type Entry = Pick<MemberFile, 'name'> & Partial<MemberFile> & { phone: string };

/**
 * The entry is spread after the defaults, so a caller's store, channel or advisor wins over them.
 * The phone is taken out first: it goes to addMember and not into the file.
 */
function enrol(daysBack: number, { phone, ...entry }: Entry, profile: Partial<Profile>): MemberFile {
  const file = onDay(daysBack, () =>
    memberFiles.add({
      businessId,
      memberId: addMember({ phone }).id,
      storeId: chaoyang,
      state: 'normal',
      channelId: CHANNEL.walkIn,
      advisorId: null,
      coachId: null,
      remark: '',
      createdAt: now(),
      ...entry,
    }),
  );
  changeProfile(file, profile);
  return file;
}

/**
 * The sale is credited to the advisor and channel in the file, so both must be set at enrolment.
 * The size is a position among the type's items. Contracts are signed between ordering and paying.
 */
function sell(daysBack: number, { memberId, advisorId, channelId }: MemberFile, typeId: number, size = 0) {
  const type = cardTypes.need(typeId);
  return onDay(daysBack, () => {
    const sale = { opening: 'at-once', credit: { advisorId, channelId } } as const;
    const { order, card } = orderCard(memberId, type, inTurn(type.items, size), sale);
    for (const contract of contractsOf(order)) signContract(contract, SCRAWL);
    payOrder(order, { method: 'wechat' });
    return card;
  });
}

/** Books an afternoon hour for the day after. */
function play(daysBack: number, card: HeldCard): void {
  const { memberId, storeId } = card;
  // Worked out before onDay turns the clock back, so it counts from the real present: 58 days back
  // gives today(-57).
  const day = today(1 - daysBack);
  onDay(daysBack, () => {
    // Cells that start from 14:00 up to, but not at, 15:00. The first free one decides the court
    // and the rest must be on it, so a booking never spans two courts. With nothing free, no order
    // is made.
    const free = freeSlots(storeId, day).filter(({ time }) => time >= 14 * 60 && time < 15 * 60);
    const cells = free.filter(({ court }) => court === free[0]?.court);
    if (cells.length > 0) payByCard(placeCourtOrder({ memberId, storeId, day, cells }), card.id);
  });
}

/**
 * Both day counts start from the present: 6 and 4 mean a talk six days ago and the next one due
 * four days from now at 9:00. Without an advisor, the manager is the one who followed up.
 */
function follow(daysBack: number, file: MemberFile, followType: number, content: string, dueIn?: number) {
  followUps.add({
    leadId: null,
    fileId: file.id,
    staffId: file.advisorId ?? staffOf(PEOPLE.manager).id,
    followType,
    content,
    nextFollowAt: dueIn === undefined ? null : momentOf(today(dueIn), 9 * 60),
    rating: null,
    call: null,
    at: onDay(daysBack, now),
  });
}

function seedCast(advisorId: number, seniorId: number): void {
  const keen = enrol(
    210,
    {
      ...MEMBER.keen,
      advisorId,
      coachId: staffOf(PEOPLE.coach).id,
      channelId: CHANNEL.referral,
      remark: '工作日下午有空，偏好室内场；右肩有旧伤。',
    },
    {
      realName: MEMBER.keen.name,
      gender: 2,
      birthday: '1991-04-18',
      height: 167,
      weight: 54,
      groupId: groupId('成人学员'),
      tagIds: tagIds('私教意向', '双打常客'),
    },
  );
  // The same day count as the enrolment gives the same minute: 210 * 53 % 560 is 490, and 600 +
  // 490 is 1090, or 18:10.
  sell(210, keen, playMonths);
  const stored = sell(150, keen, courtValue, 1);
  sell(96, keen, withContract);
  const uses = sell(62, keen, courtUses);
  for (const daysBack of [58, 44, 30]) play(daysBack, stored);
  for (const daysBack of [23, 16]) play(daysBack, uses);
  onDay(149, () => logChange(keen, advisorId, '修改分组、备注、详细资料'));
  follow(64, keen, FOLLOW_TYPE.visit, '到店打球时聊到想固定打室内场，推荐了场次卡。');
  follow(6, keen, FOLLOW_TYPE.wechat, '想提高发球，介绍了马骁教练的私教课，等她排好下月的时间。', 4);

  sell(35, enrol(35, { ...MEMBER.double, channelId: CHANNEL.reviewSite }, { gender: 2 }), playUses);

  const lapsed = enrol(240, { ...MEMBER.lapsed, advisorId }, { gender: 1, manualAge: 42 });
  sell(240, lapsed, lessons);
  follow(12, lapsed, FOLLOW_TYPE.phone, '调去了外地分公司，短期内不回北京，暂不续卡。');

  enrol(9, { ...MEMBER.cardless, channelId: CHANNEL.street }, { gender: 1 });

  const colleagues = enrol(80, { ...MEMBER.colleagues, advisorId: seniorId }, { gender: 1 });
  sell(80, colleagues, gold);
  phoneChanges.add({
    ...PENDING_PHONE_CHANGE,
    businessId,
    fileId: colleagues.id,
    oldPhone: MEMBER.colleagues.phone,
    remark: '原号码已停用',
    state: 'pending',
    appliedBy: seniorId,
    createdAt: onDay(1, now),
    review: null,
  });
}

const FAMILY_NAMES = [...'钱尹魏薛侯邵孔白邱秦江史龙万段雷汤'];

// A man's, a woman's, and so on.
const GIVEN_NAMES = '子墨 静怡 承泽 海燕 景行 书瑶 振东 可心 睿阳 慧敏 立群 语嫣'.split(' ');

const BUYS: [typeId: number, group: string, tag: string][] = [
  [lessons, '成人学员', '成人零基础'],
  [courtValue, '订场会员', '工作日晚场'],
  [playMonths, '订场会员', '双打常客'],
  [lessons, '成人学员', '私教意向'],
  [courtUses, '订场会员', '固定场'],
  [gold, '企业客户', '企业客户'],
  [playUses, '订场会员', '双打常客'],
];

/**
 * Keyed by the loop's index in seedOthers, not by a file's id.
 */
const STATES: Record<number, MemberFile['state']> = { 23: 'disabled', 30: 'blacklisted', 37: 'deleted' };

function seedOthers(advisorId: number, seniorId: number): void {
  for (let index = 0; index < 42; index += 1) {
    const daysBack = 3 + index * 7;
    const [typeId, group, tag] = inTurn(BUYS, index);
    const inHaidian = index % 8 === 5;
    // Steps of 3 through 17 family names and of 1 through 12 given names repeat no full name
    // within 42 members. As 12 is even, odd and even indexes still match the gender when the given
    // names start over.
    const name = inTurn(FAMILY_NAMES, index * 3) + inTurn(GIVEN_NAMES, index);
    // The number after the prefix runs from 10236571 to 81183750, so it keeps eight digits and
    // differs for each member.
    const file = enrol(
      daysBack,
      {
        name,
        phone: `${inTurn(['139', '136', '188', '158'], index)}${String(10_236_571 + index * 1_730_419)}`,
        storeId: inHaidian ? haidian : chaoyang,
        advisorId: inHaidian || index % 3 === 1 ? seniorId : advisorId,
        channelId: inTurn(Object.values(CHANNEL), index * 5),
      },
      { realName: name, gender: (index % 2) + 1, groupId: groupId(group), tagIds: tagIds(tag) },
    );
    sell(daysBack, file, inHaidian ? haidianValue : typeId);
    // Set after the sale, so the disabled, blacklisted and deleted members own a card too.
    memberFiles.update(file, { state: STATES[index] ?? 'normal' });
  }
}

export function seed(): void {
  const advisorId = staffOf(PEOPLE.advisor).id;
  // Checked before either group is seeded, so a missing lead does not leave half of the members
  // behind.
  const senior = staffMembers.find((staff) => staff.role === 'advisor' && staff.isLead);
  if (!senior) throw new Error('The seed has no senior advisor');
  seedCast(advisorId, senior.id);
  seedOthers(advisorId, senior.id);
}
