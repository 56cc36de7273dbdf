// Whose sale it is, where the customer came from, and which contract they sign.
import { CARD_CATEGORY } from '@/lib/work/cards/labels';
import type { CardItem } from '@/lib/work/cards/types';
import { optionName, type NamedOption } from '@/lib/work/kit/options';
import type { Member } from '@/lib/work/members/types';

import type { CardContractTemplate } from '../types';

export const MEMBER_TYPE: Record<number, string> = {
  1: '非会员',
  10: '在籍',
  11: '已过期',
  12: '待续',
  15: '不续',
};

/**
 * Maps a card category to the member field that holds the type for it; the `Extract` type admits
 * only `Member` keys ending in MemberType. Categories 9 and 10 share one field.
 */
const TYPE_FIELD: Record<number, Extract<keyof Member, `${string}MemberType`>> = {
  1: 'eduMemberType',
  2: 'spaceMemberType',
  3: 'playMemberType',
  9: 'commonMemberType',
  10: 'commonMemberType',
};

/**
 * Gives null for an unlisted category, for no member and for a stored 0 alike, so callers have one
 * case for "unknown".
 */
export function memberTypeInCategory(member: Member | null, category: number): number | null {
  const field = TYPE_FIELD[category];
  return (field && member?.[field]) || null;
}

/** "培训：在籍" */
export function memberTypeLine(member: Member | null, category: number): string {
  const type = memberTypeInCategory(member, category);
  // The category label loses its 卡 before the colon. A type code missing from `MEMBER_TYPE` reads
  // as 非会员.
  return type === null
    ? ''
    : `${CARD_CATEGORY[category]?.replace('卡', '')}：${MEMBER_TYPE[type] ?? '非会员'}`;
}

/** Staff who are advisors themselves are the default seller. */
export const defaultSellStaff = (staffId: number | null | undefined, advisors: readonly { id: number }[]) =>
  staffId && advisors.some(({ id }) => id === staffId) ? staffId : null;

interface Seller {
  staffId?: number;
  effectiveRole?: string;
}

const leads = ({ effectiveRole }: Seller) => effectiveRole === 'owner' || effectiveRole === 'manager';

/** Whom the backend credits when no advisor is named. */
export function defaultAdvisorText(seller: Seller, membersAdvisor: string): string {
  // Owners and managers are tested first, so the member's own advisor is not mentioned to them.
  if (leads(seller)) return '本人（办卡人）';
  return membersAdvisor ? `按会员的责任销售（${membersAdvisor}）` : '按会员的责任销售';
}

/**
 * Being the chosen advisor outranks the role: an owner who picks themselves reads 本人, and 代充卡
 * appears only when they pick someone else.
 */
export function advisorText(seller: Seller, advisors: readonly NamedOption[], advisorId: number): string {
  const name = optionName(advisors, advisorId) || '已选销售';
  if (advisorId === seller.staffId) return `${name}（本人）`;
  return leads(seller) ? `${name}（代充卡）` : name;
}

export function coachText(
  coaches: readonly NamedOption[],
  coachId: number,
  trial: { coachId: number; coachName: string } | null,
  isPicked: boolean,
): string {
  // Without a trial this compares with undefined and is false. The trial's coach name helps out
  // when the coach is not in the list, and the 体验带出 mark is dropped once staff have picked the
  // coach themselves.
  const isOfTrial = coachId === trial?.coachId;
  const name = optionName(coaches, coachId) || (isOfTrial && trial.coachName) || '已选教练';
  return isOfTrial && !isPicked ? `${name}（体验带出）` : name;
}

const ENABLED = 1;

/**
 * A template without a store fits every store. With a null `stadiumId` only such templates are
 * left.
 */
export const sellableTemplates = (templates: readonly CardContractTemplate[], stadiumId: number | null) =>
  templates.filter(
    (template) =>
      template.status === ENABLED &&
      template.signerType === 'member' &&
      (!template.stadiumId || template.stadiumId === stadiumId),
  );

/** The contract that applies when staff choose none; empty without one. */
export function defaultContractText(
  { esignTplId, esignFallbackTplId }: CardItem,
  templates: readonly NamedOption[],
): string {
  // The item's own template wins over the fallback. If its name is not in the list, a general
  // wording is shown, because a contract still applies.
  if (esignTplId) return optionName(templates, esignTplId) || '卡项绑定的合同';
  return esignFallbackTplId ? optionName(templates, esignFallbackTplId) || '默认会籍协议' : '';
}
