import { ChipRow, PickList } from '@/components/ui';
import { showOptionSearch } from '@/lib/work/kit/options';
import type { ReportFilterItem } from '@/lib/work/kit/reportFilters';
import { usePending } from '@/lib/work/kit/usePending';

import { FilterEntry } from './FilterEntry';

export function ReportFilterBar({ items }: { items: readonly ReportFilterItem[] }) {
  const opened = usePending('');
  const openItem = items.find((item) => item.key === opened.choice);
  if (items.length === 0) return null;

  return (
    <>
      <ChipRow>
        {items.map((item) => (
          <FilterChip key={item.key} item={item} onPress={() => opened.open(item.key)} />
        ))}
      </ChipRow>
      {openItem && (
        <FilterSheet key={openItem.key} item={openItem} visible={opened.visible} onClose={opened.close} />
      )}
    </>
  );
}

function FilterChip({ item, onPress }: { item: ReportFilterItem; onPress: () => void }) {
  const picked = item.options.filter(({ value }) => item.values.includes(value));
  const text = picked.map(({ label }) => label).join('、') || item.placeholder;
  return (
    <FilterEntry
      text={text}
      accessibilityLabel={`筛选：${text}`}
      active={picked.length > 0}
      count={item.multiple ? picked.length : 0}
      onPress={onPress}
    />
  );
}

function FilterSheet({
  item,
  visible,
  onClose,
}: {
  item: ReportFilterItem;
  visible: boolean;
  onClose: () => void;
}) {
  const { placeholder, options, values, onChange, kind } = item;
  const sheet = {
    visible,
    onClose,
    options,
    title: placeholder,
    note: item.hint,
    maxHeightRatio: 0.85,
    searchable: showOptionSearch(options, { kind, title: placeholder }),
  };
  return item.multiple ? (
    <PickList {...sheet} multiple clearConfirms values={values} onConfirm={onChange} />
  ) : (
    <PickList
      {...sheet}
      value={values[0]}
      clearLabel={item.required ? undefined : placeholder}
      onPick={(value) => onChange(value === null ? [] : [value])}
    />
  );
}
