// The pickers of the long forms: classes, courses, plans.
import { PickList } from '@/components/ui';
import { formatNumber } from '@/lib/format/number';
import {
  showOptionSearch,
  type LabeledOption,
  type OptionKey,
  type OptionKind,
} from '@/lib/work/kit/options';

import type { PickerValue } from './frame/PickerBase';
import { PickRow } from './frame/PickRow';

export const withoutStar = (label: string) => label.replace(/\s*\*\s*$/, '');

/** A label that ends in "*" marks the field as required. */
export function FormPickerField({ label = '', count, ...picker }: PickerValue & { label?: string }) {
  const { value, placeholder = '请选择' } = picker;
  return (
    <PickRow
      {...picker}
      count={count || undefined}
      label={withoutStar(label)}
      required={withoutStar(label) !== label}
      accessibilityLabel={`${label || placeholder}${value ? `，当前${value}` : ''}`}
    />
  );
}

export interface PickerOption<Value extends OptionKey = number> extends LabeledOption<Value> {
  hint?: string;
}

interface OptionSheetProps<Value extends OptionKey> {
  visible: boolean;
  title: string;
  options: readonly PickerOption<Value>[];
  /** A list even for a single choice. */
  selected: readonly Value[];
  multiple?: boolean;
  /** Shows the search box however few the options are. */
  searchable?: boolean;
  kind?: OptionKind;
  clearLabel?: string;
  emptyText?: string;
  onChange: (selected: Value[]) => void;
  onClose: () => void;
}

const doneText = (count: number) => (count > 0 ? `完成（已选 ${formatNumber(count)} 项）` : '完成');

/** Every tap is reported at once. A single choice then closes the sheet. */
export function FormOptionSheet<Value extends OptionKey>(props: OptionSheetProps<Value>) {
  const { options, selected, multiple, searchable, kind, onChange, ...rest } = props;
  const sheet = {
    ...rest,
    options: options.map(({ value, label, hint, sub }) => ({ value, label, sub: hint ?? sub })),
    searchable: showOptionSearch(options, { always: searchable, kind, title: rest.title }),
  };
  return multiple ? (
    <PickList
      {...sheet}
      multiple
      live
      clearable={false}
      values={selected}
      confirmText={doneText}
      onConfirm={onChange}
    />
  ) : (
    <PickList {...sheet} value={selected[0]} onPick={(value) => onChange(value === null ? [] : [value])} />
  );
}
