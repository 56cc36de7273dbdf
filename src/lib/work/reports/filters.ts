/*
 * Turns the string choices of report filters into query parameters. Form state holds ids as
 * strings, and they become numbers only when cardFilterQuery builds a request.
 */
import type { LabeledOption } from '@/lib/work/kit/options';

/** Each is empty while nothing is chosen. */
export interface CardFilter {
  category: string;
  packageId: string;
  cardTypeId: string;
}

export const EMPTY_CARD_FILTER: CardFilter = { category: '', packageId: '', cardTypeId: '' };

export const PENDING_CARD_STATUS_OPTIONS: readonly LabeledOption[] = [
  { value: '1', label: '等待支付' },
  { value: '2', label: '有效' },
  { value: '3', label: '已使用完' },
  { value: '4', label: '停用' },
  { value: '5', label: '过期' },
  { value: '6', label: '退款中' },
  { value: '-1', label: '取消' },
  { value: '-2', label: '删除' },
];

/** A filter's choice as a query takes it: left out while there is none. */
export const chosenId = (value: string) => (value ? Number(value) : undefined);

/**
 * The form's packageId goes out as cardPackageId. "10" is sent as 10, while an empty choice
 * becomes undefined.
 */
export const cardFilterQuery = ({ category, packageId, cardTypeId }: CardFilter) => ({
  category: chosenId(category),
  cardPackageId: chosenId(packageId),
  cardTypeId: chosenId(cardTypeId),
});

/**
 * Digits alone are taken for a phone number. One other character, as in "138a", makes it a name.
 */
export function memberSearchParams(typed: string): { memberPhone?: string; memberName?: string } {
  const search = typed.trim();
  if (!search) return {};
  return /^\d+$/.test(search) ? { memberPhone: search } : { memberName: search };
}
