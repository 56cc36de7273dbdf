import { num, numberOrNull, record, records, text, type Raw } from '@/lib/read/fields';
import { parseEvent } from '@/lib/work/approvals/events';

export type AttendanceRecord = ReturnType<typeof parseShift>;

/** A time that was not clocked is empty. */
const parseShift = (raw: Raw) => ({
  id: num(raw.id),
  staffId: num(raw.staffId),
  date: text(raw.date),
  status: text(raw.status),
  expectedStart: text(raw.expectedStart),
  expectedEnd: text(raw.expectedEnd),
  actualStart: text(raw.actualStart),
  actualEnd: text(raw.actualEnd),
  anomaly: text(raw.anomaly),
  resolution: text(raw.resolution),
  submittedBy: numberOrNull(raw.submittedBy),
  events: records(raw.events).map(parseEvent),
});

export type AttendanceRow = ReturnType<typeof parseAttendanceRow>;

export const parseAttendanceRow = (raw: Raw) => ({
  name: text(raw.name),
  record: parseShift(record(raw.record)),
});
