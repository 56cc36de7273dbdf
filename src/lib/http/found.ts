import { isRecord, type Raw } from '@/lib/read/fields';

import { isRefusal } from './refusal';

/** The backend itself said that there is no such record. Any other failure says nothing about it. */
export const isNotFound = (error: unknown) => isRefusal(error) && error.status === 404;

/** For a reply whose defaults would pass for facts: an amount of 0, an empty wallet. */
export function needRecord(reply: unknown): Raw {
  if (!isRecord(reply)) throw new Error('数据读取失败，请稍后重试');
  return reply;
}

/** The record that `request` reads; null only where the backend knows of none. */
export async function recordIfFound<T>(request: Promise<unknown>, parse: (raw: Raw) => T): Promise<T | null> {
  try {
    return parse(needRecord(await request));
  } catch (error) {
    if (isNotFound(error)) return null;
    throw error;
  }
}
