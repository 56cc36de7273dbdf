/*
 * Supplies each filter of the plan list with its texts and its options, and words the current
 * choice. A single table keyed by filter holds the label for no choice, the picker's title and a
 * loader, so a new key must get an entry there before the code compiles. The loaded options are
 * handed back to selectText, which also copes with their not having arrived yet.
 */
import { formatNumber } from '@/lib/format/number';
import * as businessApi from '@/lib/work/facades/businessApi';
import * as scheduleCreateApi from '@/lib/work/facades/scheduleCreateApi';
import type { NamedOption } from '@/lib/work/kit/options';

import type { PlanFilterKey } from './listRules';

interface PlanFilter {
  all: string;
  title: string;
  /** Whether its options depend on the store. */
  byStore: boolean;
  load(stadiumId?: number | null): Promise<NamedOption[]>;
}

export const PLAN_FILTER_TEXT: Record<PlanFilterKey, PlanFilter> = {
  classId: {
    all: '全部班级',
    title: '选择班级',
    byStore: true,
    // The classes of all stores are fetched and narrowed here; without a store the whole list
    // stays.
    load: async (stadiumId) =>
      (await scheduleCreateApi.classes()).filter((fixed) => !stadiumId || fixed.stadiumId === stadiumId),
  },
  courseId: {
    all: '全部课程',
    title: '选择课程',
    byStore: false,
    load: () => scheduleCreateApi.activeCourses(),
  },
  coachId: {
    all: '全部教练',
    title: '选择教练',
    byStore: false,
    // A coach without a name is shown by id, which also keeps selectText from falling back to a
    // number.
    load: async () =>
      (await scheduleCreateApi.coaches()).map(({ id, name }) => ({ id, name: name || `教练 ${id}` })),
  },
  spaceId: {
    all: '全部场地',
    title: '选择场地',
    byStore: true,
    load: (stadiumId) => businessApi.spaces(stadiumId),
  },
};

/** The names of the chosen ones; only their number while any name is unknown. */
export function selectText(
  key: PlanFilterKey,
  ids: readonly number[],
  options: readonly NamedOption[] | null,
): string {
  if (ids.length === 0) return PLAN_FILTER_TEXT[key].all;
  const names = ids.map((id) => options?.find((option) => option.id === id)?.name);
  // An empty name counts as unknown too. With ids 3 and 5 chosen and only 3 found, the text is 已选
  // 2 项, not half a list.
  return names.every(Boolean) ? names.join('、') : `已选 ${formatNumber(ids.length)} 项`;
}
