import { PickList } from '@/components/ui';
import {
  showOptionSearch,
  type LabeledOption,
  type OptionKey,
  type OptionKind,
} from '@/lib/work/kit/options';

interface MemberOptionSheetProps<Value extends OptionKey> {
  visible: boolean;
  title: string;
  options: readonly LabeledOption<Value>[];
  value?: Value | null;
  values?: readonly Value[];
  multiple?: boolean;
  kind?: OptionKind;
  /** Adds a first row that picks null. */
  clearLabel?: string;
  loading?: boolean;
  error?: string;
  emptyText?: string;
  onPick?: (value: Value | null) => void;
  onConfirm?: (values: Value[]) => void;
  onClose: () => void;
}

export function MemberOptionSheet<Value extends OptionKey>(props: MemberOptionSheetProps<Value>) {
  const { multiple, value, values = [], kind, clearLabel, onPick, onConfirm, ...sheet } = props;
  const searchable = showOptionSearch(sheet.options, { kind, title: sheet.title });
  return multiple ? (
    <PickList
      {...sheet}
      multiple
      searchable={searchable}
      values={values}
      onConfirm={(picked) => onConfirm?.(picked)}
    />
  ) : (
    <PickList
      {...sheet}
      searchable={searchable}
      value={value}
      clearLabel={clearLabel}
      onPick={(picked) => onPick?.(picked)}
    />
  );
}
