/*
 * Keeps the filter state of a trial list and turns it into a backend query. `firstTrialView`
 * builds the starting view from the link's parameters, and `trialListQuery` translates it for the
 * given mode and portal. Filters that are hidden there are left out, even if the view still holds
 * values for them.
 */
import type { DaySpan } from '@/lib/format/daySpan';
import { idsParam } from '@/lib/work/kit/options';
import type { Portal } from '@/lib/workSession/workspaces';

import type { TrialQuery } from './api';
import { trialDateShortcuts } from './dateRanges';
import { TRIAL_STATUS_OPTIONS } from './labels';

/** Decides on the texts of the rows. The portal decides which staff filters are shown. */
export type TrialListMode = 'coach' | 'sales';

export interface TrialListView {
  range: DaySpan | null;
  states: string[];
  payStates: string[];
  awaitsFeedback: boolean;
  coachIds: number[];
  advisorIds: number[];
  keyword: string;
}

type Params = Partial<Record<'scheduleId' | 'todo' | 'lifecycle', string>>;

/**
 * A link that already narrows the list gets no date range, because today's range could hide the
 * very trials it points to.
 */
export const defaultTrialRange = ({ scheduleId, todo, lifecycle }: Params = {}, now: Date) =>
  scheduleId || todo || lifecycle
    ? null
    : (trialDateShortcuts(now).find(({ key }) => key === 'today') ?? null);

export const firstTrialView = (params: Params, now: Date): TrialListView => ({
  range: defaultTrialRange(params, now),
  states: params.lifecycle ? [params.lifecycle] : [],
  payStates: [],
  awaitsFeedback: params.todo === 'feedback',
  coachIds: [],
  advisorIds: [],
  keyword: '',
});

/** Coaches do not choose among coaches, nor advisors among advisors, neither in filters nor to hand over a trial. */
export const staffShown = (portal: Portal | null) => ({
  coach: portal !== 'coach',
  advisor: portal !== 'sales',
});

/**
 * Picking no state and picking all five both mean no filter. Otherwise the keys follow the option
 * order: canceled, booked is sent as "booked,canceled".
 */
export function lifecycleParam(picked: readonly string[]): string | undefined {
  const keys = TRIAL_STATUS_OPTIONS.map(({ key }) => key).filter((key) => picked.includes(key));
  return keys.length < TRIAL_STATUS_OPTIONS.length ? keys.join(',') || undefined : undefined;
}

/**
 * A single id goes out as `coachId` or `advisorId`, several as a joined list. Pay state and sort
 * depend on the mode, staff filters on the portal.
 */
export function trialListQuery(view: TrialListView, mode: TrialListMode, portal: Portal | null): TrialQuery {
  const { range, coachIds, advisorIds } = view;
  const shown = staffShown(portal);
  return {
    lifecycle: lifecycleParam(view.states),
    payState: (mode !== 'coach' && view.payStates.join(',')) || undefined,
    todo: view.awaitsFeedback ? 'feedback' : undefined,
    dateStart: range?.start,
    dateEnd: range?.end,
    keyword: view.keyword || undefined,
    ...(shown.coach && (coachIds.length === 1 ? { coachId: coachIds[0] } : { coachIds: idsParam(coachIds) })),
    ...(shown.advisor &&
      (advisorIds.length === 1 ? { advisorId: advisorIds[0] } : { advisorIds: idsParam(advisorIds) })),
    sort: mode === 'coach' ? undefined : 'time',
  };
}

/**
 * A keyword takes precedence over the feedback filter in the title, while the hint depends on the
 * date range alone.
 */
export const emptyTrialTexts = ({ keyword, awaitsFeedback, range }: TrialListView) => ({
  emptyTitle: keyword ? '没有匹配的体验记录' : awaitsFeedback ? '没有待反馈的体验' : '暂无体验记录',
  emptyText: range ? '当前只看所选日期，清掉「体验时间」可以看全部' : undefined,
});
