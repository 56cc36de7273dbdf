// Readers for replies. The backend names one value in several ways and sends numbers as text, and its
// routes differ in what counts as missing: each rule has its own reader.

export type Raw = Record<string, unknown>;

export const isRecord = (value: unknown): value is Raw =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** The object, or an empty one. */
export const record = (value: unknown): Raw => (isRecord(value) ? value : {});

/** The parsed object; null when there is none. */
export const recordOrNull = <T>(value: unknown, parse: (raw: Raw) => T): T | null =>
  isRecord(value) ? parse(value) : null;

/** The list, or an empty one. */
export const list = (value: unknown): unknown[] => (Array.isArray(value) ? value : []);

/** The entries of a list, each as an object. */
export const records = (value: unknown): Raw[] => list(value).map(record);

/** The rows of a reply that is a bare list, or holds one under one of `names`, the first that does. */
export function rows(reply: unknown, ...names: string[]): Raw[] {
  if (Array.isArray(reply)) return records(reply);
  return records(names.map((name) => record(reply)[name]).find(Array.isArray));
}

/** A number, or the number that a text holds; null for anything else, the empty text included. */
export function numberOrNull(value: unknown): number | null {
  const read = typeof value === 'string' && value.trim() !== '' ? Number(value) : value;
  return typeof read === 'number' && Number.isFinite(read) ? read : null;
}

export const num = (value: unknown, fallback = 0): number => numberOrNull(value) ?? fallback;

/** The first value that reads as a number, 0 included; else 0. */
export const firstNumber = (...values: unknown[]): number =>
  values.map(numberOrNull).find((value) => value !== null) ?? 0;

/** The number that a text begins with: "3.5km" is 3.5. */
export const leadingNumber = (value: unknown, fallback = 0): number => num(parseFloat(text(value)), fallback);

/** A text, even an empty one, or a number written out; else the fallback. */
export function text(value: unknown, fallback = ''): string {
  return typeof value === 'string' ? value : typeof value === 'number' ? String(value) : fallback;
}

/** The first value that is a non-empty text; else the empty text. */
export const firstText = (...values: unknown[]): string =>
  values.map((value) => text(value)).find(Boolean) ?? '';

/** The non-empty texts of a list. */
export const texts = (value: unknown): string[] =>
  list(value).filter((entry): entry is string => typeof entry === 'string' && entry !== '');

/** The entries of a list that read as numbers. */
export const numbers = (value: unknown): number[] =>
  list(value)
    .map(numberOrNull)
    .filter((entry) => entry !== null);

/** Set only by the JSON `true`. */
export const strictFlag = (value: unknown): boolean => value === true;

/** Set only by 1, as a number or as text. */
export const oneFlag = (value: unknown): boolean => numberOrNull(value) === 1;

/** A JSON boolean, or undefined when the backend did not say. */
export const optionalFlag = (value: unknown): boolean | undefined =>
  typeof value === 'boolean' ? value : undefined;

/** Set by the JSON `true` and by 1. */
export const trueOrOneFlag = (value: unknown): boolean => strictFlag(value) || oneFlag(value);

/** An id, for which 0 means none as well. */
export const idOrNull = (value: unknown): number | null => numberOrNull(value) || null;

/** Like `idOrNull`, for routes that also say "none" with a negative number. */
export const positiveOrNull = (value: unknown): number | null => (num(value) > 0 ? num(value) : null);

/** A text without the blanks around it; empty for anything else, a number included. */
export const trimmedText = (value: unknown): string => (typeof value === 'string' ? value.trim() : '');

/** The name of a nested object; empty without one. */
export const nestedName = (value: unknown): string => text(record(value).name);

export const parseNamed = (raw: Raw) => ({ id: num(raw.id), name: text(raw.name) });
