// A choice among some stores. Ids that are not among the options are ignored.
import { toggleOption, type NamedOption } from '@/lib/work/kit/options';

type Options = readonly NamedOption[];
type Ids = readonly number[];

const idsOf = (options: Options) => options.map(({ id }) => id);

const chosenOf = <Store extends NamedOption>(stores: readonly Store[], ids: Ids) =>
  stores.filter(({ id }) => ids.includes(id));

/** Without a list of allowed ids, all are. */
export const accessibleStadiums = <Store extends NamedOption>(stores: readonly Store[], allowedIds?: Ids) =>
  allowedIds ? chosenOf(stores, allowedIds) : stores;

export const normalizeSelection = (options: Options, ids: Ids) => idsOf(chosenOf(options, ids));

export function defaultStadiumSelection(options: Options, preferred?: number | Ids): number[] {
  const ids = normalizeSelection(options, [preferred ?? []].flat());
  return ids.length > 0 ? ids : idsOf(options);
}

export const isAllSelected = (options: Options, ids: Ids) => chosenOf(options, ids).length === options.length;

export const toggleStadium = (options: Options, ids: Ids, id: number) =>
  normalizeSelection(options, toggleOption(ids, id));

export const toggleAllStadiums = (options: Options, ids: Ids) =>
  isAllSelected(options, ids) ? [] : idsOf(options);

/** A query without stores covers all of them, so never send one for an empty selection. */
export function stadiumFilterQuery(
  options: Options,
  ids: Ids,
): { stadiumId?: number; stadiumIds?: number[] } {
  const chosen = normalizeSelection(options, ids);
  if (chosen.length === 0 || chosen.length === options.length) return {};
  return chosen.length === 1 ? { stadiumId: chosen[0] } : { stadiumIds: chosen };
}

export function stadiumSelectionLabel(options: Options, ids: Ids): string {
  const names = chosenOf(options, ids).map(({ name }) => name);
  if (options.length !== 1 && names.length === options.length) return '全部门店';
  if (names.length === 0) return '未选门店';
  return names.join('、') || '已选 1 个门店';
}
