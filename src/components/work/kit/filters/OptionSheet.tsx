import { PickList } from '@/components/ui';
import { showOptionSearch, type NamedOption, type OptionKey, type OptionKind } from '@/lib/work/kit/options';

interface OptionSheetProps<Key extends OptionKey> {
  visible: boolean;
  title: string;
  options: readonly NamedOption<Key>[];
  /** A list even for a single choice. */
  value: readonly Key[];
  onChange: (ids: Key[]) => void;
  onClose: () => void;
  multiple?: boolean;
  /** Adds a first row that reports the empty list at once. */
  clearLabel?: string;
  loading?: boolean;
  emptyText?: string;
  kind?: OptionKind;
}

export function OptionSheet<Key extends OptionKey>(props: OptionSheetProps<Key>) {
  const { options, value, onChange, multiple, loading, kind, ...rest } = props;
  const sheet = {
    ...rest,
    options: options.map(({ id, name, hint, disabled }) => ({ value: id, label: name, sub: hint, disabled })),
    searchable: showOptionSearch(options, { kind, title: rest.title }),
    ...(loading && { emptyText: '正在加载…', noMatchText: '正在加载…' }),
  };
  return multiple ? (
    <PickList {...sheet} multiple clearable={false} values={value} onConfirm={onChange} />
  ) : (
    <PickList {...sheet} value={value[0]} onPick={(id) => onChange(id === null ? [] : [id])} />
  );
}
