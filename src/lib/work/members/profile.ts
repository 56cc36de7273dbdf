// The texts about a member.
import { yesOrNo } from '@/lib/format/text';
import { CUSTOMER_CATEGORY, GENDER, INTENTION } from '@/lib/work/leads/labels';

import { INVALID_BUSINESS_OPTIONS, memberTypeText } from './labels';
import { memberLabel } from './memberSearch';
import type { ListedMember, Member } from './types';

/**
 * The codes found in the four member type fields of a listed member.
 */
const MEMBER_TYPE = { current: 10, expired: 11, toRenew: 12 } as const;
const OLDEST = 149;
/**
 * Tied to the start only, so a time after the day does no harm.
 */
const BEGINS_WITH_DAY = /^(\d{4})-(\d{2})-(\d{2})/;

/** Empty for the placeholder that a deleted member keeps. */
export function memberPhoneText(phone: string | null | undefined): string {
  // Trimmed before the prefix is checked, so spaces in front cannot let the placeholder through.
  // Null and undefined give the same empty text.
  const number = (phone ?? '').trim();
  return number.startsWith('dl_') ? '' : number;
}

/**
 * The phone is cleaned before the label is made, so the placeholder never reaches it. If the label
 * comes out empty, the id stands in: "客户 7".
 */
export const memberName = (member: ListedMember) =>
  memberLabel({ ...member, phone: memberPhoneText(member.phone) }) || `客户 ${member.id}`;

export const isCurrentType = (type: number) => type === MEMBER_TYPE.current;

/**
 * 2 reads the space type and 3 the play type; any other number, not just 1, falls to the edu type.
 */
export function memberTypeOfBusiness(member: ListedMember, businessType: number): number {
  if (businessType === 2) return member.spaceMemberType;
  return businessType === 3 ? member.playMemberType : member.eduMemberType;
}

/** In training, courts and plays: "场地 在籍会员". The type is 0 where the member has none. */
export const memberStandings = (member: ListedMember) =>
  INVALID_BUSINESS_OPTIONS.slice(0, 3).map(({ value, label }) => {
    const type = memberTypeOfBusiness(member, value);
    return { type, text: `${label} ${memberTypeText(type)}` };
  });

/** The businesses in which staff may give up on a renewal. */
export const invalidBusinessTypes = (member: ListedMember) =>
  [member.eduMemberType, member.spaceMemberType, member.playMemberType, member.commonMemberType].flatMap(
    (type, index) => (type === MEMBER_TYPE.expired || type === MEMBER_TYPE.toRenew ? index + 1 : []),
  );

/**
 * Whole years at the local date of now. For a birthday of 2010-05-20, on 2024-05-19 the test is
 * 519 < 520, so the age is 2024 - 2010 - 1 = 13; a day later it is 14. Days still to come and ages
 * above OLDEST give an empty text.
 */
export function ageFromBirthday(birthday: string, now: Date): string {
  // Without a match the year is NaN, which fails both comparisons at the end and so gives an empty
  // text.
  const [, year = NaN, month = 0, day = 0] = BEGINS_WITH_DAY.exec(birthday)?.map(Number) ?? [];
  // Month times 100 plus day puts the days of a year in order. getMonth counts from 0, hence the
  // 1.
  const isToCome = (now.getMonth() + 1) * 100 + now.getDate() < month * 100 + day;
  const age = now.getFullYear() - year - Number(isToCome);
  return age >= 0 && age <= OLDEST ? String(age) : '';
}

/**
 * An empty age is passed on as it is, so the unit never stands alone.
 */
export function ageFieldText(birthday: string, now: Date): string {
  const age = ageFromBirthday(birthday, now);
  return age && `${age} 岁`;
}

/**
 * A birthday that begins with a day wins over the age typed by hand, even when it yields no age.
 * The typed age counts from 0 up, so 0 is shown and null is not.
 */
export function memberAgeText({ birthday, manualAge }: Member, now: Date): string {
  if (BEGINS_WITH_DAY.test(birthday)) return ageFromBirthday(birthday, now);
  return manualAge !== null && manualAge >= 0 ? String(manualAge) : '';
}

export interface ProfileRow {
  label: string;
  value: string;
}

/**
 * The member holds only ids for these, so the caller looks up the names. One that is not found may
 * be left out.
 */
interface MemberNames extends Partial<Record<'channel' | 'group' | 'advisor' | 'coach', string>> {
  tags: readonly string[];
}

/**
 * The keys serve as labels, and the rows keep the order in which they are written. Missing or
 * blank values become "-".
 */
const rowsOf = (values: Record<string, string | undefined>): ProfileRow[] =>
  Object.entries(values).map(([label, value]) => ({ label, value: value?.trim() || '-' }));

/**
 * Height and weight of 0 mean not filled in, and end as "-" instead of "0 cm". A missing group
 * reads as the default group, while the other names fall back to "-".
 */
export const memberDetailSections = (member: Member, names: MemberNames, now: Date) =>
  [
    {
      title: '内部信息',
      rows: rowsOf({
        来源渠道: names.channel,
        会员分组: names.group || '默认分组',
        销售顾问: names.advisor,
        '教练/老师': names.coach,
        会员标签: names.tags.join(';'),
        备注: member.remark,
      }),
    },
    {
      title: '详细信息',
      rows: rowsOf({
        实名姓名: member.realName,
        身份证号: member.idCard,
        性别: GENDER[member.gender] ?? '未知',
        年龄: memberAgeText(member, now),
        生日: member.birthday,
        身高: member.height ? `${member.height} cm` : '',
        体重: member.weight ? `${member.weight} kg` : '',
      }),
    },
    {
      title: '家长信息',
      rows: rowsOf({
        是否为学生: yesOrNo(member.isStudent === 1),
        所在学校: member.school,
        监护人关系: member.parentRelation,
        家长姓名: member.parentName,
        家长手机: member.parentPhone,
        家长身份证: member.parentIdCard,
      }),
    },
  ] as const;

/**
 * A member without a lead gets no rows at all, not rows of "-".
 */
export const memberLeadRows = (lead: Member['lead']) =>
  lead
    ? rowsOf({
        类别: CUSTOMER_CATEGORY[lead.category],
        意向: INTENTION[lead.intention],
        客资内容: lead.content,
      })
    : [];
