import { isRecord } from '@/lib/read/fields';

const MOMENTS = ['dueAt', 'paidAt'];

/** What a change is about when its form opens with the present minute, or counts deadlines from there. */
export function withoutMoments(body: unknown): unknown {
  if (Array.isArray(body)) return body.map(withoutMoments);
  if (!isRecord(body)) return body;
  const lasting = Object.entries(body).filter(([key]) => !MOMENTS.includes(key));
  return Object.fromEntries(lasting.map(([key, value]) => [key, withoutMoments(value)]));
}
