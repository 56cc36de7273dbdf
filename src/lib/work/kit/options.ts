import { formatNumber } from '@/lib/format/number';
import { matchesKeyword } from '@/lib/format/text';
import { toggleValue } from '@/lib/format/toggleValue';

/** Compared strictly: the number 1 never equals the text "1". */
export type OptionKey = number | string;

export interface NamedOption<Key extends OptionKey = number> {
  id: Key;
  name: string;
  hint?: string;
  disabled?: boolean;
}

export interface LabeledOption<Value extends OptionKey = string> {
  value: Value;
  label: string;
  sub?: string;
}

export type OptionKind = 'stadium' | 'staff' | 'other';

type Searchable = Partial<Record<'name' | 'label' | 'hint' | 'sub', string | null>>;

/** A list of more choices than this offers a search box, whatever it lists. */
export const OPTION_SEARCH_FROM = 8;

const STORE_WORDS = /门店|校区|场馆|分店/;
const STAFF_WORDS =
  /教练|老师|助教|顾问|客服|员工|人员|同事|跟进人|负责人|经办人|操作人|收款人|邀约人|归属人|审批人|复核人|接手人|加审的人|确认人|接收人|面试官|推荐人|店长|教务|销售(?!渠道|来源|类型|方式|额|价|订单|状态)/;

export function optionKindOf(title: string | null | undefined): OptionKind {
  if (STORE_WORDS.test(title ?? '')) return 'stadium';
  return STAFF_WORDS.test(title ?? '') ? 'staff' : 'other';
}

export function showOptionSearch(
  options: readonly unknown[],
  { kind, title, always = false }: { kind?: OptionKind | null; title?: string; always?: boolean } = {},
): boolean {
  return always || (kind ?? optionKindOf(title)) !== 'other' || options.length > OPTION_SEARCH_FROM;
}

/** Blanks and letter case count on neither side. */
export const filterOptions = <T extends Searchable>(options: readonly T[], keyword: string): T[] =>
  options.filter(({ name, label, hint, sub }) => matchesKeyword(keyword, name, label, hint, sub));

export const toggleOption = toggleValue;

/** A multiple choice as one query value; undefined leaves the parameter out. */
export function idsParam(ids: readonly OptionKey[] | null | undefined): string | undefined {
  const sendable = (ids ?? []).filter((id) => typeof id === 'number' && Number.isSafeInteger(id) && id > 0);
  return [...new Set(sendable)].join(',') || undefined;
}

export function pickedNames<Key extends OptionKey>(
  options: readonly NamedOption<Key>[],
  ids: readonly Key[],
): string[] {
  return ids.flatMap((id) => options.find((option) => option.id === id)?.name || []);
}

export function pickedOptionsText<Key extends OptionKey>(
  options: readonly NamedOption<Key>[],
  ids: readonly Key[],
  emptyText: string,
  unit = '项',
): string {
  if (ids.length === 0) return emptyText;
  return pickedNames(options, ids).join('、') || `已选 ${ids.length} ${unit}`;
}

/** One or two names fit on a line and speak for themselves. */
export const pickedCountText = (count: number, unit = '项') =>
  count > 2 ? `共 ${formatNumber(count)} ${unit}` : '';

export const optionLabel = <Value extends OptionKey>(
  options: readonly LabeledOption<Value>[],
  value: Value | null | undefined,
) => options.find((option) => option.value === value)?.label;

export const hrOptions = (table: Readonly<Record<string, string>>): LabeledOption[] =>
  Object.entries(table).map(([value, label]) => ({ value, label }));

/** The entries of a table of texts as choices, in the order of `codes`. */
export const codeOptions = (texts: Record<number, string>, codes: number[]): LabeledOption<number>[] =>
  codes.map((value) => ({ value, label: texts[value] ?? '' }));

export const labeled = <Key extends OptionKey>(options: readonly NamedOption<Key>[]): LabeledOption<Key>[] =>
  options.map(({ id, name }) => ({ value: id, label: name }));

/** Picks hold an id as text. */
export const idOptions = (rows: readonly NamedOption[] | null | undefined): LabeledOption[] =>
  (rows ?? []).map(({ id, name }) => ({ value: String(id), label: name }));

/** Empty when no option has that id. */
export const optionName = (options: readonly NamedOption[], id: number | null | undefined) =>
  options.find((option) => option.id === id)?.name ?? '';

/** What opens a sheet of filters says how many of them are set. */
export const filterCountText = (count: number) => (count > 0 ? `筛选 ${count}` : '筛选');
