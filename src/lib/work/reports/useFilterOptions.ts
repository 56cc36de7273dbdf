// The filters of reports whose options have to be loaded.
import * as financeReportsApi from '@/lib/work/facades/financeReportsApi';
import { idOptions } from '@/lib/work/kit/options';
import { CARD_CATEGORY_OPTIONS, singleFilter } from '@/lib/work/kit/reportFilters';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

import { EMPTY_CARD_FILTER, type CardFilter } from './filters';

/**
 * An error wins over loading, so a failed load that is being repeated still shows its message.
 * Undefined means there is nothing to tell.
 */
function hintOf({ loading, error }: { loading: boolean; error: string }, failed: string) {
  if (error) return `${failed}${error}`;
  return loading ? '加载中…' : undefined;
}

/**
 * The hook runs even when disabled, because React needs the same hooks on each render; the flag
 * goes to the query instead.
 */
export function useCourseOptions(enabled = true) {
  const courses = useWorkQuery(financeReportsApi.courses, [], { cached: true, enabled });
  return { options: idOptions(courses.data), hint: hintOf(courses, '课程加载失败：') };
}

/**
 * The choices narrow from category to package to card type. Both queries take the category as
 * their argument, while the package only filters card types that are already loaded.
 */
export function useCardFilters(filter: CardFilter, setFilter: (filter: CardFilter) => void) {
  const { category, packageId, cardTypeId } = filter;
  const packages = useWorkQuery(financeReportsApi.cardPackages, [category], { cached: true });
  const types = useWorkQuery(financeReportsApi.cardTypeOptions, [category], { cached: true });
  const typesIn = (id: string) => idOptions(types.data?.filter((type) => String(type.packageId) === id));

  // Starts from the empty filter, since the chosen package and card type may not exist in the new
  // category.
  const pickCategory = (picked: string) => setFilter({ ...EMPTY_CARD_FILTER, category: picked });
  // Also selects the package's first card type, or none if it has no loaded types.
  const pickPackage = (picked: string) =>
    setFilter({ category, packageId: picked, cardTypeId: typesIn(picked)[0]?.value ?? '' });
  const pickType = (picked: string) => setFilter({ ...filter, cardTypeId: picked });

  // Without a package, the types of the whole category are offered.
  const offeredTypes = packageId ? typesIn(packageId) : idOptions(types.data);
  return [
    singleFilter('category', '全部卡类型', CARD_CATEGORY_OPTIONS, category, pickCategory),
    singleFilter('package', '会员卡类型', idOptions(packages.data), packageId, pickPackage, {
      hint: hintOf(packages, '会员卡类型加载失败：'),
    }),
    singleFilter('cardType', '会员卡卡项', offeredTypes, cardTypeId, pickType, {
      hint: hintOf(types, '会员卡卡项加载失败：'),
    }),
  ] as const;
}
