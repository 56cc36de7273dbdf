/*
 * Narrows lessons by class size, price and places left. Each option carries its own test, `keeps`,
 * and the form stores just the option's value. `filterCourseListings` finds the three chosen
 * options again and keeps a lesson that passes all of them.
 */
import type { CourseListing } from '@/lib/course/types';

import { optionsOf, type AIChoiceOption } from './options';

type Judged = Pick<CourseListing, 'price' | 'maxQuota' | 'remainingQuota'>;

interface Wish extends AIChoiceOption<string> {
  keeps(lesson: Judged): boolean;
}

const ANY: Wish = { label: '不限', value: 'all', keeps: () => true };

/**
 * A quota of 0 counts as one-to-one here; a quota of 6 is still a small class, 7 a large one.
 */
export const CLASS_TYPE_OPTIONS: Wish[] = [
  ANY,
  { label: '一对一', value: 'one_to_one', keeps: ({ maxQuota }) => maxQuota <= 1 },
  { label: '小班课', value: 'small_group', keeps: ({ maxQuota }) => maxQuota > 1 && maxQuota <= 6 },
  { label: '大班课', value: 'group', keeps: ({ maxQuota }) => maxQuota > 6 },
];

/**
 * Prices are in hundredths of a yuan. A lesson at exactly 20_000 fits both upper options.
 */
export const COURSE_BUDGET_OPTIONS: Wish[] = [
  ANY,
  { label: '¥100以下', value: 'under100', keeps: ({ price }) => price < 10_000 },
  { label: '¥100-200', value: '100to200', keeps: ({ price }) => price >= 10_000 && price <= 20_000 },
  { label: '¥200以上', value: 'over200', keeps: ({ price }) => price >= 20_000 },
];

export const QUOTA_OPTIONS: Wish[] = [
  ANY,
  { label: '有名额', value: 'available', keeps: ({ remainingQuota: left }) => left > 0 },
  { label: '名额充足', value: 'enough', keeps: ({ remainingQuota: left }) => left >= 3 },
  { label: '小班优先', value: 'small_left', keeps: ({ remainingQuota: left }) => left > 0 && left <= 2 },
];

export const COURSE_SORT_OPTIONS = optionsOf({
  综合: 'default',
  距离: 'distance',
  价格: 'price',
  时间: 'time',
});

export interface CourseMatchForm {
  sport: number | undefined;
  /** Metres; 0 is the whole city. */
  distance: number;
  classType: string;
  budget: string;
  quota: string;
  sortBy: string;
}

/**
 * Starts with `available`, so sold-out lessons are filtered out until the member picks otherwise.
 */
export const NEW_COURSE_FORM: CourseMatchForm = {
  sport: 1,
  distance: 5000,
  classType: 'all',
  budget: 'all',
  quota: 'available',
  sortBy: 'default',
};

/**
 * An unknown value falls back to `ANY`, so it filters nothing rather than emptying the list.
 */
const chosen = (options: Wish[], value: string) => options.find((option) => option.value === value) ?? ANY;

/** Applies the three wishes that the search does not support to each page that it returns. */
export function filterCourseListings<T extends Judged>(
  items: T[],
  { classType, budget, quota }: Pick<CourseMatchForm, 'classType' | 'budget' | 'quota'>,
): T[] {
  const wishes = [
    chosen(CLASS_TYPE_OPTIONS, classType),
    chosen(COURSE_BUDGET_OPTIONS, budget),
    chosen(QUOTA_OPTIONS, quota),
  ];
  return items.filter((lesson) => wishes.every((wish) => wish.keeps(lesson)));
}
