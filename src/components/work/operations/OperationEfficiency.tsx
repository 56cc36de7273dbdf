/*
 * Reads the efficiency figures for a date range and shows them in a card, under a picker for that
 * range. The section owns the range, and the inner component turns it into a query.
 */
import {
  DateQuick,
  REPORT_RANGE_KEYS,
  Section,
  todayRange,
  useToday,
  ymd,
  type DateRange,
} from '@/components/work/kit';
import { daysQuery } from '@/lib/work/core/queries';
import * as storeApi from '@/lib/work/facades/storeApi';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useRange } from '@/lib/work/kit/useRange';

import { OperationEfficiencyCard } from './OperationEfficiencyCard';

interface SectionProps {
  reloadKey: number;
}

interface OperationEfficiencyProps extends SectionProps {
  range: DateRange;
  stadiumId?: number;
  enabled?: boolean;
}

/** Draws nothing when its figures cannot be read, so that a home still shows the rest. */
function OperationEfficiency({ range, reloadKey, stadiumId, enabled = true }: OperationEfficiencyProps) {
  const { data, error } = useWorkQuery(storeApi.operationEfficiency, [{ ...daysQuery(range), stadiumId }], {
    reloadKey,
    enabled,
    cached: true,
  });
  // While the first read is running there is no error, so the card is drawn with null data and
  // shows its own waiting text.
  return enabled && !error ? <OperationEfficiencyCard data={data} /> : null;
}

/**
 * The range starts as today's and cannot be picked past today. It is held outside the component
 * that reads, so the picker stays usable when a failed read removes the card, and another range
 * can be tried.
 */
export function OperationEfficiencySection(props: SectionProps) {
  const today = useToday();
  const [range, setRange] = useRange(todayRange);
  return (
    <Section title="运营效率" hint="当前门店">
      <DateQuick custom keys={REPORT_RANGE_KEYS} maxDate={ymd(today)} value={range} onChange={setRange} />
      <OperationEfficiency range={range} {...props} />
    </Section>
  );
}
