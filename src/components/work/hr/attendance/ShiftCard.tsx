/*
 * Shows one shift of a staff member: its status, planned times, clocked times, any anomaly and
 * resolution, and the history of its handling. It decides nothing itself: the actions come from
 * the caller, and a tap only reports which one was chosen.
 */
import { Text } from 'react-native';

import { Button } from '@/components/ui';
import { EventHistory } from '@/components/work/approvals/EventHistory';
import { blockStyles, FilterRow, HrBadge, HrPanel, humanDateTime } from '@/components/work/kit';
import {
  ATTENDANCE_ACTION_TEXT,
  ATTENDANCE_STATUS_TEXT,
  clockedLine,
  shiftTone,
  type AttendanceAction,
} from '@/lib/work/hr/attendance/rules';
import type { AttendanceRow } from '@/lib/work/hr/attendance/types';
import { codeText } from '@/lib/work/hr/labels';

interface ShiftCardProps {
  row: AttendanceRow;
  /**
   * The current time comes from the caller, so the clocked line moves on only when a new value is
   * passed in.
   */
  now: number;
  /**
   * An empty list removes the whole button row.
   */
  actions: readonly AttendanceAction[];
  onAction: (action: AttendanceAction) => void;
}

/**
 * An empty name falls back to a general word, giving a title such as '员工 · 2025-03-01'.
 */
export function ShiftCard({ row: { name, record }, now, actions, onAction }: ShiftCardProps) {
  // Empty when there is nothing to show, and the line is then left out.
  const clocked = clockedLine(record, now);
  return (
    <HrPanel
      title={`${name || '员工'} · ${record.date}`}
      action={<HrBadge tone={shiftTone(record)}>{codeText(ATTENDANCE_STATUS_TEXT, record.status)}</HrBadge>}
    >
      <Text style={blockStyles.muted}>
        {`班次 ${humanDateTime(record.expectedStart)} — ${humanDateTime(record.expectedEnd)}`}
      </Text>
      {!!clocked && <Text style={blockStyles.body}>{clocked}</Text>}
      {!!record.anomaly && <Text style={blockStyles.body}>{record.anomaly}</Text>}
      {!!record.resolution && <Text style={blockStyles.body}>{record.resolution}</Text>}
      {actions.length > 0 && (
        <FilterRow>
          {actions.map((action) => (
            <Button
              key={action}
              title={ATTENDANCE_ACTION_TEXT[action]}
              variant="outline"
              size="sm"
              onPress={() => onAction(action)}
            />
          ))}
        </FilterRow>
      )}
      <EventHistory title="处理记录" events={record.events} />
    </HrPanel>
  );
}
