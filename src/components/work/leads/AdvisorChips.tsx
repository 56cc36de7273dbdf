import { ChipOptionGroup, type NamedOption } from '@/components/work/kit';

interface AdvisorChipsProps {
  advisors: readonly NamedOption[];
  value: number | null;
  emptyText?: string;
  onChange: (id: number | null) => void;
}

/** Picks who takes leads over. A second tap takes the choice back. */
export function AdvisorChips({ advisors, value, emptyText, onChange }: AdvisorChipsProps) {
  return (
    <ChipOptionGroup
      kind="staff"
      searchPlaceholder="输入销售姓名搜索"
      emptyText={emptyText}
      options={advisors}
      selected={value ? [value] : []}
      onPress={(id) => onChange(id === value ? null : id)}
    />
  );
}
