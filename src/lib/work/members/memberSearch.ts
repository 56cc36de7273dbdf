/*
 * Holds the rules of the member picker: when a keyword is worth searching, how members and leads
 * merge into one list, and what to tell staff when somebody can't be picked or nobody is found.
 * The functions are pure and fetch nothing; `findMembers` does the requests and passes the results
 * through `mergePickerOptions` and `memberLookupNotice`.
 */
import { formatNumber } from '@/lib/format/number';
import type { MaybeAccess } from '@/lib/work/core/permissions';
import { pickedNames, type NamedOption } from '@/lib/work/kit/options';
import { PHONE_RULE } from '@/lib/work/leads/phone';
import type { Portal } from '@/lib/workSession/workspaces';

import { MEMBER_STATUS_NORMAL } from './labels';
import { parseMemberOption, type MemberOption } from './types';

/** The status in a lead's row is that of the lead, and excludes nobody. */
export const isUsable = ({ customerId, status }: MemberOption) =>
  !!customerId || status === MEMBER_STATUS_NORMAL;

type Named = Partial<Record<'realName' | 'nickname' | 'name' | 'phone', string>>;

/**
 * Empty strings fall through to the next name as missing ones do, down to the phone.
 */
export const memberLabel = (member?: Named | null) =>
  member?.realName || member?.nickname || member?.name || member?.phone || '';

/**
 * Digits need one character more than other text: '13' is too short, while '138' and '小雨' will do.
 */
export const isSearchable = (keyword: string) => keyword.length >= (/^\d+$/.test(keyword) ? 3 : 2);

export const isWholePhone = (keyword: string) => PHONE_RULE.test(keyword);

interface LeadOption extends Pick<MemberOption, 'phone' | 'nickname' | 'status'> {
  /**
   * The id of the lead itself, whereas `memberId` is that of the member it is linked to, if any.
   */
  customerId: number;
  memberId: number | null;
}

/** The members, then the leads that are not among them. */
export function mergePickerOptions(
  members: readonly MemberOption[],
  leads: readonly LeadOption[],
  portal: Portal | null,
): MemberOption[] {
  const rows = [...members];
  for (const { customerId, memberId, ...lead } of leads) {
    // Looks at the growing list, so a lead is also dropped when an earlier lead has its phone.
    const isListed = rows.some(({ id, phone }) => phone === lead.phone || id === memberId);
    // A lead linked to a member who isn't listed is offered in the sales portal alone.
    if (isListed || (memberId && portal !== 'sales')) continue;
    rows.push({ ...parseMemberOption(lead), customerId, ...(memberId && { linkedMemberId: memberId }) });
  }
  return rows;
}

/**
 * The order decides: a member who can be claimed comes before a named advisor, and the store is
 * blamed only when neither applies.
 */
function whoseMember({ canLinkCustomer, advisorName, outOfScope }: MemberOption): string {
  if (canLinkCustomer) {
    return '，目前没有归属销售。请先到「公海客资」搜索这个手机号认领；公海里没有的，用「录入客资」登记到自己名下，再回来办理。';
  }
  if (advisorName) return `，归属销售：${advisorName}。无需重复建档，请联系负责人把会员改派给您后再办理。`;
  return outOfScope
    ? '，但会员所在门店不在您当前工作台的门店范围内。请切换到负责该门店的工作台办理，或联系负责人处理。'
    : '，会员不在您的归属范围，请联系负责人确认或分配归属。';
}

/** Why a member who was found by their phone cannot be picked here; null when they can. */
export function memberLookupNotice(member: MemberOption, { transaction = false } = {}): string | null {
  // Ownership is tested first and holds for transactions too; `transaction` lifts only the limit
  // to the current stores.
  if (member.outOfOwnership) {
    const name = member.realName || member.nickname;
    return `该手机号已注册${name && `（${name}）`}${whoseMember(member)}`;
  }
  if (!isUsable(member)) return '该手机号已注册，但会员已停用，请联系负责人处理。';
  return member.outOfScope && !transaction ? '该手机号已注册，会员不在当前门店范围。' : null;
}

const OWN_MEMBERS_ONLY: Partial<Record<Portal, string>> = {
  sales: '销售工作台只能搜到归属自己的会员和客资',
  coach: '教练工作台只能搜到自己名下的会员',
};

export function emptySearchText(portal: Portal | null, transaction: boolean, keyword: string): string {
  const none = transaction ? '没有匹配的会员或客资' : '没有匹配的会员';
  // Claims that the number is unregistered, so it suits only a search whose lookup by phone found
  // nobody.
  if (isWholePhone(keyword.trim())) return `${none}，该手机号未在本商户注册`;
  const limit = portal && OWN_MEMBERS_ONLY[portal];
  return limit ? `${none}。${limit}；输入完整的 11 位手机号，可以查这个号码是否已经注册。` : none;
}

/** Tells an advisor which stores a list of `noun` covers. It is `empty` when they have none. */
export function salesScopeNote(
  portal: Portal | null,
  access: MaybeAccess,
  stores: readonly NamedOption[],
  noun: string,
): { empty: boolean; text: string } | null {
  if (portal !== 'sales' || !access?.stadiumIds) return null;
  // Ids of 0 or below are no stores, so [0] is treated like an empty list.
  const ids = access.stadiumIds.filter((id) => id > 0);
  if (ids.length === 0) {
    return {
      empty: true,
      text: `您的销售岗位还没有分配门店，所以这里看不到${noun}。请联系企业管理员在电脑端「员工与权限」里为您的销售岗位添加门店。`,
    };
  }
  const names = pickedNames(stores, ids);
  // Names are listed only if every id has one; with 3 ids and 2 names the text gives the number 3
  // instead.
  const own = names.length === ids.length ? names.join('、') : `${formatNumber(ids.length)} 家门店`;
  return {
    empty: false,
    text: `这里只显示归属您本人、且在您销售门店内的${noun}。您的销售门店：${own}。其他门店的看不到，如需调整请联系企业管理员。`,
  };
}
