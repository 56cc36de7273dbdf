/*
 * Turns a stored member into editable form values, and an edited form back into the smallest patch
 * for the server. `memberFormPatch` first looks for a fault, then builds a fresh base from the
 * member with the function that filled the form, and sends only what differs from it. Because both
 * sides are normalised alike, an untouched field never shows up as a change. Tags travel beside
 * the patch, as a set of their own.
 */
import { MEMBER_RELATION_KEYS, type MemberRelation } from './labels';
import type { Member } from './types';

export const MEMBER_AGE_MAX = 150;

/**
 * The messages in `faultOf` spell out the 20, so they have to change along with it.
 */
const LONGEST_ID_CARD = 20;
/**
 * Deleted (-1) is not among them: a form with that status sends no status at all.
 */
const SETTABLE_STATUSES = [1, 2, -2];
const OWN_TEXTS = ['nickname', 'remark', 'realName', 'idCard'] as const;
const GUARDIAN_TEXTS = ['parentRelation', 'parentName', 'parentPhone', 'parentIdCard', 'school'] as const;

export type MemberText = (typeof OWN_TEXTS | typeof GUARDIAN_TEXTS)[number];

export type MemberForm = ReturnType<typeof memberFormInitial>;

/**
 * Null clears a relation or the age. Height and weight have no such value, so they can be replaced
 * but not emptied.
 */
export type MemberPatch = Partial<
  Record<MemberText | 'birthday', string> &
    Record<MemberRelation | 'age', number | null> &
    Record<'status' | 'gender' | 'height' | 'weight' | 'isStudent', number>
>;

export interface MemberChange {
  patch: MemberPatch;
  /** The whole new set; null when it is as it was. */
  tagIds: number[] | null;
}

interface Fault {
  message: string;
  /** Where in `MEMBER_FORM_TABS` the field stands. */
  tab: number;
}

/**
 * Copies first, since `sort` works in place, and compares as numbers, since the default order
 * would put 10 before 9.
 */
const ascending = (ids: readonly number[]) => [...ids].sort((a, b) => a - b);

/**
 * An age of 0 stays '0', while a height or weight of 0 counts as not recorded and becomes an empty
 * text.
 */
export const memberFormInitial = (member: Member, tagIds: readonly number[] = []) => ({
  nickname: member.nickname,
  status: member.status,
  channelId: member.channelId,
  groupId: member.groupId,
  stadiumId: member.stadiumId,
  advisorId: member.advisorId,
  coachId: member.coachId,
  tagIds: ascending(tagIds),
  remark: member.remark,
  realName: member.realName,
  idCard: member.idCard,
  gender: [1, 2].includes(member.gender) ? member.gender : 0,
  age: String(member.manualAge ?? ''),
  birthday: member.birthday.slice(0, 10),
  height: String(member.height || ''),
  weight: String(member.weight || ''),
  isStudent: Number(member.isStudent === 1),
  parentRelation: member.parentRelation,
  parentName: member.parentName,
  parentPhone: member.parentPhone,
  parentIdCard: member.parentIdCard,
  school: member.school,
});

const isEmptyOrWhole = (typed: string) => /^\d{0,3}$/.test(typed.trim());

/**
 * The first fault wins, and the checks follow the order of the tabs, so the user is led to the
 * earliest one.
 */
function faultOf(form: MemberForm): Fault | undefined {
  const { birthday, age } = form;
  if (!form.nickname.trim()) return { message: '请输入会员姓名', tab: 0 };
  if (form.idCard.trim().length > LONGEST_ID_CARD) return { message: '身份证号码最多 20 位', tab: 1 };
  if (birthday && !/^\d{4}-\d{2}-\d{2}$/.test(birthday)) return { message: '请选择正确的生日', tab: 1 };
  // The age counts only without a birthday: '151' is refused alone but passes beside a birthday,
  // as it is then not sent.
  if (!birthday && (!isEmptyOrWhole(age) || Number(age) > MEMBER_AGE_MAX)) {
    return { message: `年龄请填 0–${MEMBER_AGE_MAX} 的整数`, tab: 1 };
  }
  if (!isEmptyOrWhole(form.height)) return { message: '身高请填整数', tab: 1 };
  if (!isEmptyOrWhole(form.weight)) return { message: '体重请填整数', tab: 1 };
  // Empty passes. Otherwise a digit must be followed by 5 to 19 digits, spaces or hyphens, so
  // '12345' is one character short.
  if (form.isStudent === 1 && !/^(\+?\d[\d -]{5,19})?$/.test(form.parentPhone.trim())) {
    return { message: '请输入正确的监护人手机', tab: 2 };
  }
  if (form.parentIdCard.trim().length > LONGEST_ID_CARD) return { message: '监护人身份证最多 20 位', tab: 2 };
  return undefined;
}

/**
 * Expects a form that `faultOf` has passed, since `Number` would turn other text into NaN.
 */
function changesOf(form: MemberForm, base: MemberForm, canClearStadium: boolean): MemberPatch {
  const patch: MemberPatch = {};
  for (const key of [...OWN_TEXTS, ...(form.isStudent === 1 ? GUARDIAN_TEXTS : [])]) {
    if (form[key].trim() !== base[key].trim()) patch[key] = form[key].trim();
  }
  for (const key of MEMBER_RELATION_KEYS) {
    // Only emptying the store needs `canClearStadium`; without it the change is dropped silently,
    // while a move to another store goes through.
    const isBarred = key === 'stadiumId' && form[key] === null && !canClearStadium;
    if (form[key] !== base[key] && !isBarred) patch[key] = form[key];
  }
  for (const key of ['gender', 'isStudent'] as const) {
    if (form[key] !== base[key]) patch[key] = form[key];
  }
  for (const key of ['height', 'weight'] as const) {
    if (form[key].trim() && form[key].trim() !== base[key]) patch[key] = Number(form[key]);
  }
  if (form.status !== base.status && SETTABLE_STATUSES.includes(form.status)) patch.status = form.status;
  if (form.birthday !== base.birthday) patch.birthday = form.birthday;
  const age = form.age.trim();
  if (!form.birthday && age !== base.age) patch.age = age ? Number(age) : null;
  return patch;
}

/** What differs from the stored member, or the form's first fault. */
export function memberFormPatch(
  form: MemberForm,
  member: Member,
  tagIds: readonly number[] = [],
  { canClearStadium = false } = {},
): ({ ok: true } & MemberChange) | ({ ok: false } & Fault) {
  const fault = faultOf(form);
  if (fault) return { ok: false, ...fault };
  const base = memberFormInitial(member, tagIds);
  // Order doesn't matter: [2, 1] against a stored [1, 2] gives '1,2' on both sides.
  const sameTags = ascending(form.tagIds).join() === base.tagIds.join();
  return {
    ok: true,
    patch: changesOf(form, base, canClearStadium),
    tagIds: sameTags ? null : [...form.tagIds],
  };
}

/**
 * Says nothing of the tags: an edit that touches them alone answers false.
 */
export const changesFields = ({ patch }: MemberChange) => Object.keys(patch).length > 0;
