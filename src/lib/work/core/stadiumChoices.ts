import { filterOptions } from '@/lib/work/kit/options';
import { isStadiumClosed, type WorkStadium } from '@/lib/workSession/types';

/** `notice` is the message for staff without a store. */
export function activeStadiumLabel(
  stadiums: readonly WorkStadium[],
  activeId: number | null,
  notice: string | null,
): string {
  const active = stadiums.find(({ id }) => id === activeId);
  if (active) return active.name;
  if (notice) return '未分配门店';
  return activeId ? `门店 ${activeId}` : '选择门店';
}

/** The rows of the store switcher, and what to say when there are none. */
export function stadiumChoices(
  allowed: readonly WorkStadium[],
  showClosed: boolean,
  keyword: string,
  notice: string | null,
) {
  const shown = showClosed ? allowed : allowed.filter((stadium) => !isStadiumClosed(stadium));
  const noStore = notice ?? '没有可用门店，请联系管理员配置负责门店';
  const noneShown = allowed.length === 0 ? noStore : '没有营业中的门店';
  return {
    matches: filterOptions(shown, keyword),
    emptyText: shown.length === 0 ? noneShown : '没有匹配的选项',
    closedCount: allowed.filter(isStadiumClosed).length,
  };
}
