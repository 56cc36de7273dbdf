/*
 * Decides what may be done with leads and what is said about them. Status tests such as `isInPool`
 * and `isRenewal` feed the texts and choices further down; access and portal decide which actions
 * and filters are offered. The validators return the first fault as text, or undefined when there
 * is none, and nothing here keeps state.
 */
import { formatNumber } from '@/lib/format/number';
import { toggleValue } from '@/lib/format/toggleValue';
import { canWorkAction, type MaybeAccess } from '@/lib/work/core/permissions';
import type { Portal } from '@/lib/workSession/workspaces';

import { dayText } from './dates';
import { FOLLOW_STATUS, NEW_FOLLOW_KEYS, optionsOf, POOL_REASON, RENEW_FOLLOW_KEYS } from './labels';
import type { Customer, LeadScope } from './types';

const NOT_FOLLOWED = -1;

const MOST_SELECTED = 20;
export const DISTRIBUTE_LIMIT = 200;

export const isInPool = ({ status }: Customer) => status === 1;
export const isFollowed = ({ status }: Customer) => status === 2;
export const isConverted = ({ status }: Customer) => status === 3;
export const isRenewal = (leadType: number | null) => leadType === 2;

/**
 * A missing or unknown value falls back to 'mine'.
 */
export const scopeFrom = (param: string | undefined): LeadScope =>
  param === 'public' || param === 'all' ? param : 'mine';

/** Without an access record, as after a failed read, all are offered: the backend decides. */
export const customerActions = (access: MaybeAccess) => ({
  add: !access || canWorkAction(access, 'customers.crm_customer_create', ['crm:customer:create']),
  follow: !access || canWorkAction(access, 'customers.crm_follow_create', ['crm:follow:create']),
  edit: !access || canWorkAction(access, 'customers.crm_customer_edit', ['crm:customer:edit']),
  claim: !access || canWorkAction(access, 'public_customers.crm_pool_claim', ['crm:pool:claim']),
});

/**
 * A null portal is none of those excluded, so it gets all three abilities.
 */
export const portalAbilities = (portal: Portal | null) => ({
  canPickAdvisor: portal !== 'sales',
  canPickStadium: portal !== 'store',
  canTransfer: portal !== 'sales' && portal !== 'coach',
});

/** The statuses that a form offers. Two are missing: a lead is given up by a follow-up, and won only by a paid card. */
export const statusOptions = (leadType: number | null) =>
  optionsOf(
    FOLLOW_STATUS,
    (isRenewal(leadType) ? RENEW_FOLLOW_KEYS : NEW_FOLLOW_KEYS).filter((status) => status !== NOT_FOLLOWED),
  );

/**
 * A reason without a label is shown as its raw code.
 */
export const poolReasonText = (lead: Customer) =>
  isInPool(lead) ? (POOL_REASON[lead.poolReason] ?? lead.poolReason) : '';

/**
 * Without a name, id 7 gives '#7'; null and 0 give `none`.
 */
export const nameOrId = (name: string | undefined, id: number | null, none: string) =>
  name || (id ? `#${id}` : none);

export function nextFollowLine(lead: Customer, now: number): { text: string; overdue: boolean } | null {
  if (lead.nextFollowAt === null) return null;
  const day = dayText(lead.nextFollowAt);
  const overdue = lead.todoType === 'overdue' || (lead.nextFollowAt < now && !isConverted(lead));
  // 0 days leaves the number out, so the text reads just '已逾期'.
  const days = lead.overdueDays ? ` ${formatNumber(lead.overdueDays)} 天` : '';
  return { overdue, text: overdue ? `已逾期${days} · 原定 ${day}` : `下次跟进 ${day}` };
}

export function toggleSelected(selected: number[], id: number): number[] {
  const toggled = toggleValue(selected, id);
  // Over the limit the same array comes back, so nothing changes; removing from a full selection
  // of 20 still works.
  return toggled.length > MOST_SELECTED ? selected : toggled;
}

/**
 * Removes blanks inside the name as well as around it.
 */
export const normalizeTagName = (name: string) => name.replace(/\s/g, '');

export function validateTagName(name: string): string | undefined {
  const { length } = normalizeTagName(name);
  if (length === 0) return '请输入标签名称';
  return length < 2 ? '不能少于2个字符' : undefined;
}

export const NARROW_BY_STORE = `一次最多分配 ${formatNumber(DISTRIBUTE_LIMIT)} 条，请先选门店缩小范围`;

interface Distribution {
  fromAdvisorId: number | null;
  toAdvisorId: number | null;
  /** Null while it is being counted. */
  total: number | null;
}

export function validateDistribute({ fromAdvisorId, toAdvisorId, total }: Distribution): string | undefined {
  if (!toAdvisorId) return '请选择跟进人';
  // No source advisor is allowed: null cannot equal the target, which is set by now.
  if (fromAdvisorId === toAdvisorId) return '原跟进人和跟进人不能是同一个人';
  // Must come before the next check: in JavaScript `null <= 0` is true, so a pending count would
  // read as having no leads.
  if (total === null) return '正在统计客资数量，请稍候';
  if (total <= 0) return '没有可分配的客资';
  // 200 passes and 201 does not.
  return total > DISTRIBUTE_LIMIT ? `共 ${formatNumber(total)} 条，${NARROW_BY_STORE}` : undefined;
}
