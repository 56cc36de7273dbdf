import { idsParam } from '@/lib/work/kit/options';

import { LEAD_TYPE_OPTIONS, NEW_STATUS_TABS, RENEW_STATUS_TABS } from './labels';
import { isRenewal } from './rules';
import type { LeadScope } from './types';

/** As an advisor or a store in a filter: the leads that have none. */
export const UNASSIGNED = -1;

/** The ranges of the last follow-up, of the next one and of the entry. */
export type RangeName = 'lastFollow' | 'nextFollow' | 'date';

type Ranges = Partial<Record<`${RangeName}${'Start' | 'End'}`, string>>;

export interface LeadFilters extends Ranges {
  /** What is searched for. A search has filters of its own, and begins without any. */
  keyword?: string;
  /** 0 for all, which only a search covers. */
  leadType: number;
  followStatus?: number;
  category?: number[];
  intention?: number[];
  channel?: number[];
  advisorId?: number;
  stadiumId?: number;
}

export const defaultStatus = (leadType: number) => (isRenewal(leadType) ? 7 : 1);

export const statusTabs = (leadType: number) => (isRenewal(leadType) ? RENEW_STATUS_TABS : NEW_STATUS_TABS);

/** Without a status, the leads of every status. */
export const pickStatus = (filters: LeadFilters, followStatus?: number): LeadFilters => ({
  ...filters,
  followStatus,
});

/** For a change of any other filter. It sets the status back to the first one of the list, in a search to all. */
export const applyFilters = (filters: LeadFilters) =>
  pickStatus(filters, filters.keyword ? undefined : defaultStatus(filters.leadType));

export const noFilters = (keyword?: string): LeadFilters => ({ keyword, leadType: keyword ? 0 : 1 });

export const defaultFilters = (keyword?: string) => applyFilters(noFilters(keyword));

export const leadTypeOptions = ({ keyword }: LeadFilters) =>
  keyword ? [{ value: 0, label: '全部客资' }, ...LEAD_TYPE_OPTIONS] : LEAD_TYPE_OPTIONS;

export const activeFilterCount = (filters: LeadFilters) =>
  [
    filters.stadiumId,
    filters.advisorId,
    filters.category?.length,
    filters.intention?.length,
    filters.channel?.length,
    filters.lastFollowStart || filters.lastFollowEnd,
    filters.nextFollowStart || filters.nextFollowEnd,
    filters.dateStart || filters.dateEnd,
  ].filter(Boolean).length;

interface Reach {
  scope: LeadScope;
  canPickAdvisor: boolean;
  canPickStadium: boolean;
}

/** A range with only its start covers that one day. */
export const filterQuery = (filters: LeadFilters, { scope, canPickAdvisor, canPickStadium }: Reach) => ({
  scope,
  keyword: filters.keyword,
  leadType: filters.leadType || undefined,
  followStatus: filters.followStatus,
  category: idsParam(filters.category),
  intention: idsParam(filters.intention),
  channel: idsParam(filters.channel),
  advisorId: canPickAdvisor && scope !== 'public' ? filters.advisorId : undefined,
  stadiumId: canPickStadium ? filters.stadiumId : undefined,
  lastFollowStart: filters.lastFollowStart,
  lastFollowEnd: filters.lastFollowEnd || filters.lastFollowStart,
  nextFollowStart: filters.nextFollowStart,
  nextFollowEnd: filters.nextFollowEnd || filters.nextFollowStart,
  dateStart: filters.dateStart,
  dateEnd: filters.dateEnd || filters.dateStart,
});

export type LeadQuery = Partial<ReturnType<typeof filterQuery>>;
