// Who did what to a record. Each screen that shows a log words the lines in its own way.

import { now } from './clock.ts';
import { Table } from './table.ts';

type Logged =
  | 'memberFile'
  | 'card'
  | 'order'
  | 'payment'
  | 'lesson'
  | 'play'
  | 'enrollment'
  | 'trial'
  | 'contract'
  | 'groupOrder';

export interface LogLine {
  id: number;
  about: Logged;
  recordId: number;
  /** A key such as "play.cancel". */
  action: string;
  /** Null when the member or the system acted. */
  staffId: number | null;
  /** What the action has to add: a `remark`, values `before` and `after`. */
  detail: Record<string, unknown>;
  at: number;
}

const logLines = new Table<LogLine>('操作记录不存在');

const linesOf = logLines.index(({ about, recordId }) => `${about} ${recordId}`);

export function logOperation(
  about: Logged,
  recordId: number,
  action: string,
  { staffId = null, ...detail }: { staffId?: number | null } & LogLine['detail'] = {},
): void {
  logLines.adopt({ id: logLines.nextId, about, recordId, action, staffId, detail, at: now() });
}

/** The newest first. */
export const logOf = (about: Logged, recordId: number) =>
  linesOf(`${about} ${recordId}`).sort((a, b) => b.at - a.at || b.id - a.id);
