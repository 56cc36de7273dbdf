/*
 * Draws the chip rows that narrow member spending by period, year and minimum amount. It keeps no
 * state: a tap goes to onChange as a change of one field, and the owner passes the merged filters
 * back in.
 */
import { ChipStrip } from '@/components/work/kit';
import {
  MEMBER_SPEND_PERIODS,
  MEMBER_SPEND_THRESHOLDS,
  memberSpendYears,
  type MemberSpendFilters,
} from '@/lib/work/hq/memberSpend';

const PERIODS: { value: MemberSpendFilters['period']; label: string }[] = MEMBER_SPEND_PERIODS.filter(
  ({ key }) => key !== 'custom',
).map(({ key, label }) => ({ value: key, label }));

/**
 * Values are strings, so 500 becomes '500', while 0 becomes '' and stands for no limit.
 */
const THRESHOLDS = MEMBER_SPEND_THRESHOLDS.map(({ yuan, label }) =>
  yuan > 0 ? { value: String(yuan), label } : { value: '', label: '不限金额' },
);

interface SpendFiltersProps {
  filters: MemberSpendFilters;
  today: string;
  onChange: (change: Partial<MemberSpendFilters>) => void;
}

/**
 * With an empty filters.year the year row highlights the first four characters of today, so
 * '2025-03-01' selects 2025 without calling onChange; today must therefore start with the year.
 */
export function SpendFilters({ filters, today, onChange }: SpendFiltersProps) {
  return (
    <>
      <ChipStrip options={PERIODS} value={filters.period} onChange={(period) => onChange({ period })} />
      {filters.period === 'year' && (
        <ChipStrip
          options={memberSpendYears(today).map((year) => ({ value: year, label: `${year} 年` }))}
          value={filters.year || today.slice(0, 4)}
          onChange={(year) => onChange({ year })}
        />
      )}
      <ChipStrip options={THRESHOLDS} value={filters.minYuan} onChange={(minYuan) => onChange({ minYuan })} />
    </>
  );
}
