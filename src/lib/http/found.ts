import { isRecord, type Raw } from '@/lib/read/fields';

import { isRefusal } from './refusal';

/** Whether the backend has answered that there is no such record. */
export const isNotFound = (error: unknown) => isRefusal(error) && error.status === 404;

/** Fails for a reply without a record, whose defaults would look like facts: an amount of 0, an empty wallet. */
export function needRecord(reply: unknown): Raw {
  if (!isRecord(reply)) throw new Error('数据读取失败，请稍后重试');
  return reply;
}

/** The record that `request` reads, or null if the backend has no such record. */
export async function recordIfFound<T>(request: Promise<unknown>, parse: (raw: Raw) => T): Promise<T | null> {
  try {
    return parse(needRecord(await request));
  } catch (error) {
    if (isNotFound(error)) return null;
    throw error;
  }
}
