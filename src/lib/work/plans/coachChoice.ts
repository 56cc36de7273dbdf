// Choosing a plan's coaches among those that the backend ranks.
import { joined } from '@/lib/format/text';
import { colors } from '@/lib/theme/tokens';

import { isNamedLike } from './form';
import type { CoachCandidate, CoachRecommendation, TeachingPlan } from './types';

export type CoachFilter = (typeof COACH_FILTERS)[number]['key'];

export const FATIGUE_LEVELS = {
  normal: { text: '正常', tint: colors.teal },
  orange: { text: '疲劳橙色预警', tint: colors.amber },
  red: { text: '疲劳红色预警', tint: colors.accent },
};

export const COACH_FILTERS = [
  { key: 'all', label: '全部' },
  { key: 'available', label: '时间无冲突' },
  { key: 'selected', label: '已选' },
] as const;

/** That of the coach's worst month. */
export const fatigueOf = ({ months }: CoachCandidate) =>
  (['red', 'orange'] as const).find((level) => months.some((month) => month.level === level)) ?? 'normal';

/**
 * Looks through the candidates, so a chosen coach who is no longer among them is not reported
 * here. `coachesNotOffered` finds those.
 */
export const fatiguedAmong = (candidates: readonly CoachCandidate[], chosen: readonly number[]) =>
  candidates.filter((coach) => chosen.includes(coach.id) && fatigueOf(coach) !== 'normal');

/**
 * Prefers the candidate's current name, then the name stored in the plan, then a text made from
 * the id, so no chosen coach goes unnamed.
 */
export function coachNames(
  ids: readonly number[],
  candidates: readonly CoachCandidate[],
  plan?: Pick<TeachingPlan, 'coachIds' | 'coachName'>,
): string {
  // Names and ids are paired by position: for ids [4, 9] and "A、B", 9 gives "B". An id that the
  // plan does not have is looked up at -1, which gives undefined and lets the next fallback apply.
  const inPlan = (id: number) => plan?.coachName.split(/[、,，]/)[plan.coachIds.indexOf(id)]?.trim();
  return ids
    .map((id) => candidates.find((coach) => coach.id === id)?.name || inPlan(id) || `教练${id}`)
    .join('、');
}

/**
 * Splits the coaches that pass keyword and filter into recommended or chosen ones and the rest,
 * keeping the order of the candidates. A chosen coach who fails the search is in neither list but
 * stays chosen.
 */
export function coachLists(
  { candidates, recommendedIds }: CoachRecommendation,
  chosen: readonly number[],
  keyword: string,
  filter: CoachFilter,
) {
  const found = candidates.filter(
    (coach) =>
      isNamedLike(coach, keyword) &&
      (filter !== 'available' || !coach.conflict) &&
      (filter !== 'selected' || chosen.includes(coach.id)),
  );
  const leads = ({ id }: CoachCandidate) => recommendedIds.includes(id) || chosen.includes(id);
  return { leading: found.filter(leads), others: found.filter((coach) => !leads(coach)) };
}

/** Coaches of the plan who have left or no longer teach at the store. They have to be removed by hand. */
export const coachesNotOffered = ({ candidates }: CoachRecommendation, chosen: readonly number[]) =>
  chosen.filter((id) => !candidates.some((coach) => coach.id === id));

/**
 * Rounds to a tenth of an hour by counting in units of six minutes: 95 minutes are 15.8 units,
 * rounded to 16, so 1.6 hours.
 */
const hours = (minutes: number) => Math.round(minutes / 6) / 10;

export const loadText = ({ month, currentMinutes, projectedMinutes }: CoachCandidate['months'][number]) =>
  `${month}：现有 ${hours(currentMinutes)} 小时 → 排入后 ${hours(projectedMinutes)} 小时`;

export const coachTags = ({ lowLoad, isPreviousCoach, sameCourseCount }: CoachCandidate) =>
  joined([
    lowLoad && '课时偏少',
    isPreviousCoach && '原授课教练',
    sameCourseCount > 0 && `同课程 ${sameCourseCount} 节`,
  ]);

export const thresholdsText = ({ orangeHours, redHours }: CoachRecommendation['thresholds']) =>
  `疲劳预警：正常 < ${orangeHours} 小时，橙色 ${orangeHours}–${redHours} 小时，红色 > ${redHours} 小时。只提示，不限制保存。`;
