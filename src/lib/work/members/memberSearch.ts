import type { Portal } from '@/lib/workSession/workspaces';

import type { MemberOption } from './types';

const NORMAL = 1;

export const isUsable = (member: MemberOption) => member.status === NORMAL;

export const memberLabel = ({ realName, nickname, phone }: MemberOption) => realName || nickname || phone;

export const isSearchable = (keyword: string) => keyword.length >= (/^\d+$/.test(keyword) ? 3 : 2);

export const isWholePhone = (keyword: string) => /^1\d{10}$/.test(keyword);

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
export function memberLookupNotice(member: MemberOption): string | null {
  if (member.outOfOwnership) {
    const name = member.realName || member.nickname;
    return `该手机号已注册${name && `（${name}）`}${whoseMember(member)}`;
  }
  if (!isUsable(member)) return '该手机号已注册，但会员已停用，请联系负责人处理。';
  return member.outOfScope ? '该手机号已注册，会员不在当前门店范围。' : null;
}

const OWN_MEMBERS_ONLY: Partial<Record<Portal, string>> = {
  sales: '销售工作台只能搜到归属自己的会员和客资',
  coach: '教练工作台只能搜到自己名下的会员',
};

export function emptySearchText(portal: Portal | null, keyword: string): string {
  if (isWholePhone(keyword)) return '没有匹配的会员，该手机号未在本商户注册';
  const limit = portal && OWN_MEMBERS_ONLY[portal];
  return limit
    ? `没有匹配的会员。${limit}；输入完整的 11 位手机号，可以查这个号码是否已经注册。`
    : '没有匹配的会员';
}
