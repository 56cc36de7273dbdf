import { idsParam } from '@/lib/work/kit/options';

import { NEW_STATUS_TABS, RENEW_STATUS_TABS } from './labels';
import { isRenewal } from './rules';
import type { LeadScope } from './types';

/** As an advisor or a store in a filter: the leads that have none. */
export const UNASSIGNED = -1;

/** The ranges of the last follow-up, of the next one and of the entry. */
export type RangeName = 'lastFollow' | 'nextFollow' | 'date';

type Ranges = Partial<Record<`${RangeName}${'Start' | 'End'}`, string>>;

export interface LeadFilters extends Ranges {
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

/** For a change of any other filter. It sets the status back to the first one of the list. */
export const applyFilters = (filters: LeadFilters) => pickStatus(filters, defaultStatus(filters.leadType));

export const defaultFilters = () => applyFilters({ leadType: 1 });

export const otherLeadType = (leadType: number) => (isRenewal(leadType) ? 1 : 2);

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
  leadType: filters.leadType,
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
