/*
 * Holds the filters of a card list and turns them into the query for it. The filters start from
 * cardFiltersInitial and go through cardListQuery, which leaves out whatever is unset or not open
 * to the portal. The count of active filters is taken from the keys of that same query, so a key
 * added there is counted too unless cardFilterCount names it as uncounted. Changes are made on a
 * copy: pickCardPackage returns new filters and leaves the old ones as they were.
 */
import type { Portal } from '@/lib/workSession/workspaces';

import { CARD_FILTER_STATUS_OPTIONS, CARD_STATE, type CardFilterStatus } from './labels';
import type { CardItem } from './types';

export interface CardFilters {
  keyword: string;
  memberId: number | null;
  category: number | null;
  advisorId: number | null;
  coachId: number | null;
  /** None is every status, the cancelled too. */
  statuses: CardFilterStatus[];
  channelIds: number[];
  buyStart: string;
  buyEnd: string;
  expireStart: string;
  expireEnd: string;
  packageId: number | null;
  cardTypeId: number | null;
}

export type CardListQuery = Partial<
  Record<'memberId' | 'category' | 'advisorId' | 'coachId' | 'packageId' | 'cardTypeId', number> &
    Record<'keyword' | 'status' | 'pendingStates' | 'salesOrigin', string> &
    Record<'dateStart' | 'dateEnd' | 'expireStart' | 'expireEnd', string>
>;

/**
 * The voided status stays among the defaults; only the cancelled one is taken out.
 */
export const DEFAULT_CARD_STATUSES: readonly CardFilterStatus[] = CARD_FILTER_STATUS_OPTIONS.map(
  ({ value }) => value,
).filter((status) => status !== CARD_STATE.cancelled);

/**
 * Compares as text, since the options mix numbers and words. A status that is no option, such as
 * '1', gives undefined, and the caller then falls back to the defaults.
 */
const openedFor = (status: string) => {
  const found = CARD_FILTER_STATUS_OPTIONS.find(({ value }) => String(value) === status);
  return found && [found.value];
};

/** `status` is the one that the screen was opened with. */
export const cardFiltersInitial = (memberId: number | null = null, status = ''): CardFilters => ({
  keyword: '',
  memberId,
  category: null,
  advisorId: null,
  coachId: null,
  statuses: openedFor(status) ?? [...DEFAULT_CARD_STATUSES],
  channelIds: [],
  buyStart: '',
  buyEnd: '',
  expireStart: '',
  expireEnd: '',
  packageId: null,
  cardTypeId: null,
});

/**
 * Sales staff get no advisor or coach filter here, in step with cardListQuery, which drops both
 * for them.
 */
export const cardFilterKeys = (portal: Portal | null): (keyof CardFilters)[] => [
  'category',
  ...(portal === 'sales' ? [] : (['advisorId', 'coachId'] as const)),
  'statuses',
  'channelIds',
  'buyStart',
  'expireStart',
  'cardTypeId',
];

/**
 * Must equal the number of words in CardFilterStatus, or choosing all of them would no longer read
 * as all pending cards.
 */
const PENDING_STATES = 3;

/**
 * Each word becomes the pending code, and the set keeps that code single: ['unpaid', 2] gives
 * status '1,2' with pendingStates 'unpaid', while all three words give just '1'.
 */
function statusQuery(statuses: readonly CardFilterStatus[]): CardListQuery {
  if (statuses.length === 0) return {};
  const codes = new Set(statuses.map((status) => (typeof status === 'string' ? CARD_STATE.pending : status)));
  const states = statuses.filter((status) => typeof status === 'string');
  // The plain pending code already asks for every pending card, so words beside it must not narrow
  // the query.
  const narrows =
    states.length > 0 && states.length < PENDING_STATES && !statuses.includes(CARD_STATE.pending);
  return { status: [...codes].join(), ...(narrows && { pendingStates: states.join() }) };
}

/**
 * A chosen member wins over the keyword. A range with only a start covers that one day, and an end
 * without a start is ignored.
 */
export function cardListQuery(filters: CardFilters, portal: Portal | null): CardListQuery {
  const { memberId, category, advisorId, coachId, channelIds, packageId, cardTypeId } = filters;
  const { buyStart, buyEnd, expireStart, expireEnd } = filters;
  const keyword = filters.keyword.trim();
  const seesColleagues = portal !== 'sales';
  return {
    ...(memberId ? { memberId } : keyword && { keyword }),
    ...(category && { category }),
    ...(seesColleagues && advisorId && { advisorId }),
    ...(seesColleagues && coachId && { coachId }),
    ...statusQuery(filters.statuses),
    ...(channelIds.length > 0 && { salesOrigin: channelIds.join() }),
    ...(buyStart && { dateStart: buyStart, dateEnd: buyEnd || buyStart }),
    ...(expireStart && { expireStart, expireEnd: expireEnd || expireStart }),
    ...(packageId && { packageId }),
    ...(cardTypeId && { cardTypeId }),
  };
}

/**
 * A range counts once, by its start. With the usual statuses, a buyStart alone gives 1. An empty
 * choice of statuses sends no status key, so it adds nothing to the count.
 */
export function cardFilterCount(filters: CardFilters, portal: Portal | null): number {
  const { statuses } = filters;
  // Order does not matter, but the lengths are compared, so the statuses must hold no duplicates.
  const isUsual =
    statuses.length === DEFAULT_CARD_STATUSES.length &&
    DEFAULT_CARD_STATUSES.every((status) => statuses.includes(status));
  const uncounted = ['keyword', 'memberId', 'dateEnd', 'expireEnd', 'pendingStates', isUsual && 'status'];
  return Object.keys(cardListQuery(filters, portal)).filter((key) => !uncounted.includes(key)).length;
}

type PackagedItem = Pick<CardItem, 'id' | 'packageId'>;

export const cardTypesOfPackage = <T extends PackagedItem>(items: readonly T[], packageId: number | null) =>
  items.filter((item) => packageId === null || item.packageId === packageId);

/** The chosen card item stays only if the package holds it. */
export function pickCardPackage(
  filters: CardFilters,
  packageId: number | null,
  items: readonly PackagedItem[],
): CardFilters {
  // Looks only among the items that the new package leaves, so a card item from another package is
  // not found and its id becomes null.
  const kept = cardTypesOfPackage(items, packageId).find(({ id }) => id === filters.cardTypeId);
  return { ...filters, packageId, cardTypeId: kept?.id ?? null };
}
