/*
 * Shows one month of attendance shifts, either those needing attention or all of them, and opens a
 * sheet to handle one. The switch filters data already loaded, so it sends no request. After a
 * save the month is reloaded, and cards and sheet draw on the new records.
 */
import { useState } from 'react';

import { Segmented } from '@/components/ui';
import { RightsScope } from '@/components/work/core/ScreenGate';
import { HandlingSheet } from '@/components/work/hr/attendance/HandlingSheet';
import { ShiftCard } from '@/components/work/hr/attendance/ShiftCard';
import { HrMonth, QueryState, useMonth, useNow, WorkScreen } from '@/components/work/kit';
import { useOpened } from '@/lib/dialog/useOpened';
import { isMonth } from '@/lib/work/core/workflow';
import { attendanceApi } from '@/lib/work/hr/attendance/api';
import { needsHandling, shiftActions, type AttendanceAction } from '@/lib/work/hr/attendance/rules';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useWorkStore } from '@/lib/workSession/workStore';

const TITLE = '考勤异常';

const VIEWS = [
  { value: false, label: '异常与待复核' },
  { value: true, label: '本月全部班次' },
];

export default function AttendanceScreen() {
  return (
    <RightsScope>
      <Attendance />
    </RightsScope>
  );
}

function Attendance() {
  const access = useWorkStore((s) => s.access);
  // Cards and shiftActions share this time, so what a card shows and what it offers refer to the
  // same moment.
  const now = useNow();
  const [month, setMonth] = useMonth();
  const [showsAll, setShowsAll] = useState(false);
  // Keeps the record's id and the action, not the record itself, which a reload would make stale.
  const [handling, setHandling] = useOpened<{ id: number; action: AttendanceAction } | null>(null);
  // Nothing is requested while the month is not a valid one.
  const query = useWorkQuery(attendanceApi.month, [month], { enabled: isMonth(month), cached: true });
  // Undefined once the loaded month no longer has this record, and the sheet is then not drawn.
  const handled = query.data?.find(({ record }) => record.id === handling?.id)?.record;
  // The empty notice counts these rows, so a month whose shifts are all in order is empty in the
  // exceptions view.
  const rows = (query.data ?? []).filter((row) => showsAll || needsHandling(row));

  return (
    <WorkScreen title={TITLE} onRefresh={query.refresh} refreshing={query.refreshing}>
      <HrMonth value={month} onChange={setMonth} />
      <Segmented options={VIEWS} value={showsAll} onChange={setShowsAll} />
      <QueryState query={query} empty={rows.length === 0} />
      {rows.map((row) => (
        <ShiftCard
          key={row.record.id}
          row={row}
          now={now}
          actions={shiftActions(access, row.record, now)}
          onAction={(action) => setHandling({ id: row.record.id, action })}
        />
      ))}
      {handling && handled && (
        <HandlingSheet
          record={handled}
          action={handling.action}
          onClose={() => setHandling(null)}
          onSaved={query.reload}
        />
      )}
    </WorkScreen>
  );
}
