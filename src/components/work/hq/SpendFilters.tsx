import { Chip, ChipRow } from '@/components/ui';
import {
  MEMBER_SPEND_PERIODS,
  MEMBER_SPEND_THRESHOLDS,
  memberSpendYears,
  type MemberSpendFilters,
} from '@/lib/work/hq/memberSpend';

const PERIODS = MEMBER_SPEND_PERIODS.filter(({ key }) => key !== 'custom');

const THRESHOLDS = MEMBER_SPEND_THRESHOLDS.map(({ yuan, label }) =>
  yuan > 0 ? { key: String(yuan), label } : { key: '', label: '不限金额' },
);

interface SpendFiltersProps {
  filters: MemberSpendFilters;
  today: string;
  onChange: (change: Partial<MemberSpendFilters>) => void;
}

export function SpendFilters({ filters, today, onChange }: SpendFiltersProps) {
  return (
    <>
      <Choices options={PERIODS} chosen={filters.period} onChoose={(period) => onChange({ period })} />
      {filters.period === 'year' && (
        <Choices
          options={memberSpendYears(today).map((key) => ({ key, label: `${key} 年` }))}
          chosen={filters.year || today.slice(0, 4)}
          onChoose={(year) => onChange({ year })}
        />
      )}
      <Choices options={THRESHOLDS} chosen={filters.minYuan} onChoose={(minYuan) => onChange({ minYuan })} />
    </>
  );
}

interface ChoicesProps<Key> {
  options: readonly { key: Key; label: string }[];
  chosen: string;
  onChoose: (key: Key) => void;
}

function Choices<Key extends string>({ options, chosen, onChoose }: ChoicesProps<Key>) {
  return (
    <ChipRow>
      {options.map(({ key, label }) => (
        <Chip key={key} size="sm" label={label} selected={key === chosen} onPress={() => onChoose(key)} />
      ))}
    </ChipRow>
  );
}
