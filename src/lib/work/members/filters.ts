/*
 * Turns the filter state of the member list into a server query, and counts the filters in force.
 * The count is taken from the query itself, so an advisor, group or channel that the portal
 * doesn't offer is neither sent nor counted, even if the state still holds one.
 */
import type { Portal } from '@/lib/workSession/workspaces';

const TRAINING = 1;

export interface MemberFilters {
  keyword: string;
  advisorId: number[];
  statuses: number[];
  /** The business in which `memberType` holds, and whose type the rows show. */
  businessType: number;
  /**
   * Null sets no limit, and then `businessType` is not sent either.
   */
  memberType: number | null;
  groupId: number[];
  channelId: number[];
  dateStart: string;
  dateEnd: string;
}

export type MemberListQuery = Partial<
  Record<'keyword' | 'advisorId' | 'statuses' | 'groupId' | 'channelId' | 'dateStart' | 'dateEnd', string> &
    Record<'memberType' | 'businessType', number>
>;

export const memberFiltersInitial = (): MemberFilters => ({
  keyword: '',
  advisorId: [],
  statuses: [],
  businessType: TRAINING,
  memberType: null,
  groupId: [],
  channelId: [],
  dateStart: '',
  dateEnd: '',
});

const EVERYONES_KEYS = ['statuses', 'businessType', 'memberType', 'dateStart'] as const;

export const memberFilterKeys = (portal: Portal | null): readonly (keyof MemberFilters)[] =>
  portal === 'sales' ? EVERYONES_KEYS : ['advisorId', ...EVERYONES_KEYS, 'groupId', 'channelId'];

export function memberListQuery(filters: MemberFilters, portal: Portal | null): MemberListQuery {
  const { memberType, businessType, dateStart, dateEnd } = filters;
  const keyword = filters.keyword.trim();
  // Answers false for an empty or unavailable list, and spreading false adds no key. The ids [1,
  // 2] become '1,2'.
  const listed = (key: 'advisorId' | 'statuses' | 'groupId' | 'channelId') =>
    filters[key].length > 0 && memberFilterKeys(portal).includes(key) && { [key]: filters[key].join() };
  // A start without an end means that single day, so the start is sent as both.
  return {
    ...(keyword && { keyword }),
    ...listed('advisorId'),
    ...listed('statuses'),
    ...(memberType && { memberType, businessType }),
    ...listed('groupId'),
    ...listed('channelId'),
    ...(dateStart && { dateStart }),
    ...((dateStart || dateEnd) && { dateEnd: dateEnd || dateStart }),
  };
}

/**
 * The business is counted apart because the query may lack it, and a date range counts once, by
 * its start.
 */
const UNCOUNTED = new Set(['keyword', 'businessType', 'dateEnd']);

export const memberFilterCount = (filters: MemberFilters, portal: Portal | null) =>
  Object.keys(memberListQuery(filters, portal)).filter((key) => !UNCOUNTED.has(key)).length +
  Number(filters.businessType !== TRAINING);

export const rangeText = (start: string, end: string) =>
  start && end && end !== start ? `${start} ~ ${end}` : start;
