import { useState } from 'react';

import {
  CampusChips,
  DateQuick,
  DayRangeFilter,
  DayStrip,
  Hint,
  monthToDateDefault,
  monthToDateRange,
  RangeCalendar,
  RangeShortcuts,
  REPORT_RANGE_KEYS,
  ReportDateRange,
  todayRange,
  useToday,
  ymd,
  type DateRange,
} from '@/components/work/kit';

import { Section, Specimen } from '../../Section';

function Reported({ range }: { range: DateRange | null }) {
  return <Hint>{range ? `${range.key} ${range.start} ${range.end}` : 'null'}</Hint>;
}

export default function Dates() {
  const today = useToday();
  const [quick, setQuick] = useState(todayRange(today));
  const [board, setBoard] = useState(monthToDateRange(today));
  const [report, setReport] = useState<DateRange | null>(monthToDateDefault(today));
  const [day, setDay] = useState<DateRange | null>(null);
  const [days, setDays] = useState({ start: '', end: '' });
  const [storeId, setStoreId] = useState<number | null>(null);
  const store = <CampusChips compact allowAll value={storeId} onChange={setStoreId} />;

  return (
    <Section title="日期筛选">
      <Specimen name="DateQuick">
        <DateQuick custom keys={['today', 'thisWeek', 'month']} value={quick} onChange={setQuick} />
        <DateQuick days={7} value={quick} onChange={setQuick} />
        <Reported range={quick} />
      </Specimen>
      <Specimen name="DateQuick rangeEntry">
        <DateQuick
          custom
          rangeEntry
          leading={store}
          keys={REPORT_RANGE_KEYS}
          maxDate={ymd(today)}
          value={board}
          onChange={setBoard}
        />
        <Reported range={board} />
      </Specimen>
      <Specimen name="ReportDateRange">
        <ReportDateRange allowEmpty label="购买时间" value={report} onChange={setReport} />
        <Reported range={report} />
      </Specimen>
      <Specimen name="DayRangeFilter">
        <DayRangeFilter fromYesterday value={day} onChange={setDay} onClear={() => setDay(null)} />
        <Reported range={day} />
      </Specimen>
      <Specimen name="DayRangeFilter leading">
        <DayRangeFilter leading={store} value={day} onChange={setDay} onClear={() => setDay(null)} />
      </Specimen>
      <Specimen name="DayStrip">
        <DayStrip
          days={30}
          value={days.start}
          onChange={(picked) => setDays({ start: picked, end: picked })}
        />
      </Specimen>
      <Specimen name="RangeShortcuts, RangeCalendar" onCard>
        <RangeShortcuts {...days} onPick={({ start, end }) => setDays({ start, end })} />
        <RangeCalendar {...days} onChange={(start, end) => setDays({ start, end })} />
      </Specimen>
    </Section>
  );
}
