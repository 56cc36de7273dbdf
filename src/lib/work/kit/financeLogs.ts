import { joined } from '@/lib/format/text';
import { record, texts } from '@/lib/read/fields';
import { dateTimeText } from '@/lib/work/finance/dateTimeText';

export interface FinanceLogEntry {
  id: string | number;
  createdAt?: string | number | null;
  operatorName?: string | null;
  action: string;
  /** A text, or an object that holds one under one of several names. */
  detail?: unknown;
}

export const logHead = ({ createdAt, operatorName, action }: FinanceLogEntry) =>
  joined([dateTimeText(createdAt), operatorName, action]);

export function logDetail(detail: unknown): string {
  const { content, remark, reason, message } = record(detail);
  return texts([detail, content, remark, reason, message])[0] ?? '';
}
