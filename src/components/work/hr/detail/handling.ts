import type { NameOf } from '@/lib/work/hr/texts';
import type { HrRecordReads } from '@/lib/work/hr/useHrRecord';

/** How the blocks of a record's detail act on it: one change at a time, each with the shared note. */
export interface Handling {
  note: string;
  busy: boolean;
  /** Not busy, and the note is written. */
  ready: boolean;
  /** A success empties the note and reloads the record. */
  run(request: () => Promise<unknown>, after?: () => void): void;
  /** For a block that makes its own requests. */
  reload(): Promise<unknown>;
}

export interface BlockProps<Row> {
  row: Row;
  handling: Handling;
  reads: HrRecordReads;
  nameOf: NameOf;
}
