// The notification routes spell each field in many ways. These readers take the names in order of preference.

import { firstText, isRecord, record, records, type Raw } from '@/lib/read/fields';

const valuesOf = (raw: Raw, names: readonly string[]) => names.map((name) => raw[name]);

export const firstString = (raw: Raw, names: readonly string[], fallback = '') =>
  firstText(...valuesOf(raw, names), fallback);

/** A text counts by the number that it begins with; 0 is a number and ends the search. */
export const firstNumber = (raw: Raw, names: readonly string[], fallback = 0) =>
  valuesOf(raw, names)
    .map((value) => (typeof value === 'string' ? parseFloat(value) : value))
    .find((value): value is number => Number.isFinite(value)) ?? fallback;

/** The first field that says anything decides, also when it says no. */
export function firstBool(raw: Raw, names: readonly string[]): boolean {
  const value = valuesOf(raw, names).find((said) => ['boolean', 'number', 'string'].includes(typeof said));
  return typeof value === 'number' ? value > 0 : value === true || value === '1' || value === 'true';
}

export const firstObject = (raw: Raw, names: readonly string[]) => valuesOf(raw, names).find(isRecord) ?? {};

const LIST_FIELDS = ['items', 'list', 'notifications', 'rows', 'announcements', 'data'];

export const readArray = (reply: unknown) =>
  records([reply, ...valuesOf(record(reply), LIST_FIELDS)].find(Array.isArray));
